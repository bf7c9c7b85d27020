/*
 * Pins down the plan rules as pure functions, without service or screen. The records are partial
 * objects cast to their types, so they hold just the fields that a rule reads. Tables cover the
 * rules with several cases, and the remaining tests check one behaviour each.
 */
import { type NutritionPlan, type NutritionPlanFood, type NutritionShoppingListRecord } from './nutritionPlanRecords';
import {
  canEditNutritionPlan,
  classifyNutritionGenerationOutcome,
  formatNutritionPlanMoney,
  isNutritionPlanExecutable,
  nutritionPlanPdfFilename,
  preparedRecipePresentation,
  selectNutritionPlan,
  toPublicShoppingList,
} from './nutritionPlanRules';

/**
 * The base is an approved, active, visible plan that may be followed. Each row changes as little
 * as it needs, so a false result can be traced to that change.
 */
const plan = (change: Partial<NutritionPlan> = {}) =>
  ({
    is_user_visible: true,
    lifecycle_status: 'active',
    physician_review_required: true,
    physician_approved: true,
    review_status: 'approved',
    ...change,
  }) as NutritionPlan;

test.each([
  ['approved', plan(), true],
  ['approved, then back in review', plan({ review_status: 'pending' }), false],
  ['not approved', plan({ physician_approved: false }), false],
  ['without need for a physician', plan({ physician_review_required: false, review_status: 'pending' }), true],
  ['hidden', plan({ is_user_visible: false }), false],
  ['not started', plan({ lifecycle_status: 'ready_to_start' }), false],
])('a plan that is %s may be followed: %#', (_, shown, isExecutable) => {
  expect(isNutritionPlanExecutable(shown)).toBe(isExecutable);
  // An undefined historical flag must count as false, just like the missing argument in the line
  // above.
  expect(canEditNutritionPlan(shown, undefined, false)).toBe(isExecutable);
  // Being historical or offline is enough to refuse any row, even one that is otherwise allowed.
  expect([isNutritionPlanExecutable(shown, true), canEditNutritionPlan(shown, false, true)]).toEqual([false, false]);
});

test('the newest revision is shown where there is one', () => {
  const [active, latest] = [plan(), plan({ revision: 2 })];
  expect(selectNutritionPlan(active, latest)).toEqual({ isLatest: true, plan: latest });
  expect(selectNutritionPlan(active, null)).toEqual({ isLatest: false, plan: active });
});

// The last row uses the name of a result kind as an outcome. It isn't a known outcome, so it falls
// back to "failed".
test.each([
  ['target_infeasible', 'infeasible'],
  ['live_price_unavailable', 'price_unavailable'],
  ['price_unavailable', 'failed'],
])('the outcome %s counts as %s', (outcome, kind) => {
  expect(classifyNutritionGenerationOutcome(outcome)).toBe(kind);
});

// Ten Rial are one toman. 150,000 Rial are 15,000 toman and shown as 20,000; 49,999 Rial are
// 4,999.9 toman and shown as 10,000, not as 0. A negative amount is shown as 0.
test.each([
  [49_999, '۱۰٬۰۰۰ تومان'],
  [150_000, '۲۰٬۰۰۰ تومان'],
  [-1, '۰ تومان'],
])('%d Rial are shown as %s', (irr, text) => {
  expect(formatNutritionPlanMoney(irr)).toBe(text);
});

test('no screen gets the snapshot of a price', () => {
  const list = {
    approval_status: 'approved',
    items: [{ food_id: 'rice', cost_irr: 10, price_snapshot: { shop: 'x' } }],
  } as unknown as NutritionShoppingListRecord;
  expect(toPublicShoppingList(list).items).toEqual([{ food_id: 'rice', cost_irr: 10 }]);
  // The list passed in must keep its snapshot: the rule returns copies and leaves the original
  // alone.
  expect(list.items[0]).toHaveProperty('price_snapshot');
});

// Both foods carry the same recipe, so item_kind alone decides. The missing status and cost get
// their defaults, and the code "other" is left out because it isn't among the nutrients shown.
test('only a prepared recipe is shown as one, with the nutrients that it has', () => {
  const food = (item_kind: string) =>
    ({
      item_kind,
      prepared_recipe: { nutrients_per_100g: { protein_g: 4, other: 1 } },
    }) as unknown as NutritionPlanFood;
  expect(preparedRecipePresentation(food('food'))).toBeNull();
  expect(preparedRecipePresentation(food('prepared_recipe'))).toEqual({
    status: 'estimated',
    costIrrPer100g: null,
    nutrients: [{ code: 'protein_g', value: 4 }],
  });
});

test('a PDF is named after its plan', () => {
  expect(nutritionPlanPdfFilename('a/b c')).toBe('korvanta-nutrition-plan-a-b-c.pdf');
});
