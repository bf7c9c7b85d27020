/*
 * Checks which plan supervisedPlan returns for different pairs of latest plan and bundle. The base
 * bundle offers both plans with nothing chosen, and the rows override just the fields their case
 * depends on. The table compares ids only, so a separate test covers which object comes back.
 */
import { type NutritionPlan, type NutritionPlanBundle } from '../plans/nutritionPlanRecords';
import { supervisedPlan } from './supervisedPlan';

const plan = (id: string, revision = 1) => ({ id, revision }) as NutritionPlan;
const [ideal, budget] = [plan('ideal'), plan('budget')];

const bundle = (change: Partial<NutritionPlanBundle> = {}): NutritionPlanBundle => ({
  bundle_id: 'bundle',
  selected_plan_role: null,
  selected_plan_id: null,
  ideal_plan: ideal,
  budget_plan: budget,
  comparison: { show_ideal_plan: true, meaningful_quality_improvement: true },
  ...change,
});
/**
 * Withdraws the offer although both plans are still in the bundle, so the result falls back to the
 * latest plan.
 */
const noChoice = { show_ideal_plan: false, meaningful_quality_improvement: false };

// Where role and id disagree, as with role 'budget' and id 'ideal', the role wins; the id counts
// only while the role is null.
test.each([
  ['the budget plan by default', bundle(), ideal, 'budget'],
  ['the ideal plan if it is chosen', bundle({ selected_plan_role: 'ideal' }), ideal, 'ideal'],
  ['the ideal plan if it is the reference', bundle({ selected_plan_role: 'ideal_reference' }), budget, 'ideal'],
  ['the ideal plan if its id is chosen', bundle({ selected_plan_id: 'ideal' }), ideal, 'ideal'],
  ['the budget plan if chosen', bundle({ selected_plan_role: 'budget', selected_plan_id: 'ideal' }), ideal, 'budget'],
  ['the latest plan if there is no choice', bundle({ comparison: noChoice }), ideal, 'ideal'],
  ['the latest plan if one of the two is missing', bundle({ budget_plan: null }), ideal, 'ideal'],
  ['the latest plan without a bundle', null, ideal, 'ideal'],
  ['the latest plan if it is newer than both', bundle({ selected_plan_role: 'ideal' }), plan('edited', 2), 'edited'],
  ['nothing without any plan', null, null, undefined],
])('returns %s', (_, offered, latest, id) => {
  // The optional chaining turns a null result into undefined, which the last row expects.
  expect(supervisedPlan({ latest, bundle: offered })?.id).toBe(id);
});

test('returns the latest plan itself, not its copy in the bundle', () => {
  // Has the id of the bundle's budget plan but is another object, so toBe fails if the bundle's
  // copy is returned.
  const approved = { ...budget, physician_approved: true } as NutritionPlan;
  expect(supervisedPlan({ latest: approved, bundle: bundle({ selected_plan_role: 'budget' }) })).toBe(approved);
});
