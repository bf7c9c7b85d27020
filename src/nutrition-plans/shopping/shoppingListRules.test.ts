/*
 * Pins the rules for when prices show, how quantities read and what the public list omits.
 */
import { type NutritionShoppingListRecord } from '../plans/nutritionPlanRecords';
import { approvedShoppingPriceVisibility, formatShoppingQuantity, toPublicShoppingList } from './shoppingListRules';

// The last row fixes the order of the checks: missing approval is reported even if the plan isn't
// executable either.
test.each([
  ['approved', true, 'approved'],
  ['approved', false, 'not_executable'],
  ['pending_review', true, 'not_approved'],
  ['pending_review', false, 'not_approved'],
])('the price visibility for the status %s and executable=%s is %s', (approval_status, executable, visibility) => {
  expect(approvedShoppingPriceVisibility({ approval_status }, executable)).toBe(visibility);
});

// Covers rounding to one decimal, grouping, and the dash for null and NaN.
test.each([
  [1.25, '۱٫۳'],
  [1200, '۱٬۲۰۰'],
  [null, '—'],
  [NaN, '—'],
])('the quantity %s reads %s', (quantity, text) => expect(formatShoppingQuantity(quantity)).toBe(text));

test('the public shopping list leaves out the price snapshots', () => {
  const list = {
    approval_status: 'approved',
    items: [{ food_id: 'rice', cost_irr: 10, price_snapshot: { shop: 'x' } }],
  } as unknown as NutritionShoppingListRecord;
  expect(toPublicShoppingList(list).items).toEqual([{ food_id: 'rice', cost_irr: 10 }]);
  // The caller's list must keep its snapshots, so the function has to copy the items and not
  // delete from them.
  expect(list.items[0]).toHaveProperty('price_snapshot');
});
