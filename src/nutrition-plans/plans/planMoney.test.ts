/*
 * Checks the rounded Toman text, including a negative amount shown as zero.
 */
import { formatNutritionPlanMoney } from './planMoney';

test.each([
  [49_999, '۱۰٬۰۰۰ تومان'],
  [150_000, '۲۰٬۰۰۰ تومان'],
  [-1, '۰ تومان'],
])('%d Rial are shown as %s', (irr, text) => {
  expect(formatNutritionPlanMoney(irr)).toBe(text);
});
