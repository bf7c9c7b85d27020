/*
 * Checks which version markedRole marks and when offersChoice accepts a bundle. Both tables start
 * from one bundle that offers a choice and has no selection.
 */
import { type NutritionPlan, type NutritionPlanBundle } from '../plans/nutritionPlanRecords';
import { markedRole, offersChoice } from './bundleRules';

/**
 * The cast is needed because a change may put null into a field that markedRole's parameter type
 * requires.
 */
const bundle = (change: Partial<NutritionPlanBundle> = {}) =>
  ({
    bundle_id: 'bundle',
    selected_plan_role: null,
    selected_plan_id: null,
    ideal_plan: { id: 'ideal' } as NutritionPlan,
    budget_plan: { id: 'budget' } as NutritionPlan,
    comparison: { show_ideal_plan: true, meaningful_quality_improvement: false },
    ...change,
  }) as Parameters<typeof markedRole>[0];

// Role 'budget' with the active plan 'ideal' marks the ideal version: the ideal checks come first.
// 'ideal_reference' marks nothing by itself.
test.each<[Partial<NutritionPlanBundle>, string | undefined, string | null]>([
  [{}, undefined, null],
  [{ selected_plan_role: 'ideal' }, 'budget', 'ideal'],
  [{ selected_plan_role: 'budget' }, undefined, 'budget'],
  [{ selected_plan_role: 'budget' }, 'ideal', 'ideal'],
  [{ selected_plan_role: 'ideal_reference' }, undefined, null],
  [{ selected_plan_role: 'ideal_reference', selected_plan_id: 'ideal' }, undefined, 'ideal'],
  [{}, 'budget', 'budget'],
])('a bundle with %j and the active plan %s marks the version %s', (change, activePlanId, role) => {
  expect(markedRole(bundle(change), activePlanId)).toBe(role);
});

test.each<Partial<NutritionPlanBundle>>([
  { bundle_id: null },
  { ideal_plan: null },
  { comparison: null },
  { comparison: { show_ideal_plan: false, meaningful_quality_improvement: true } },
])('a bundle with %j offers no choice', (change) => {
  // Checking the unchanged bundle too proves that the changed field is what withdraws the choice.
  expect([offersChoice(bundle()), offersChoice(bundle(change))]).toEqual([true, false]);
});
