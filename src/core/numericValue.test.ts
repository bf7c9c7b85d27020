/*
 * Checks which typed numbers are accepted, in Latin, Persian and Arabic digits.
 */
import { isAmount, numericValue } from './numericValue';

// `Number` alone would accept "1e3", "0x10" and "Infinity"; the pattern in `numericValue` rejects
// them first.
test.each([
  ['۱۲۰', 120],
  ['١٢٠', 120],
  [' 120 ', 120],
  ['1,200', 1200],
  ['۱٬۲۰۰٬۰۰۰', 1_200_000],
  ['۱٬۲۰۰٫۵', 1200.5],
  ['۱۲٫۵', 12.5],
  ['12,5', NaN],
  ['۱۲٬۵', NaN],
  ['1,2000', NaN],
  ['1.5,000', NaN],
  ['12 g', NaN],
  ['۱٬۲۰', NaN],
  ['-1,200', -1200],
  ['+.5', 0.5],
  ['1.2.3', NaN],
  ['.', NaN],
  ['1e3', NaN],
  ['0x10', NaN],
  ['Infinity', NaN],
  ['', 0],
])('«%s» is %d', (text, value) => {
  expect(numericValue(text)).toBe(value);
});

test('an amount is a finite number above 0', () => {
  expect([0.5, 0, -1, NaN, Infinity].map(isAmount)).toEqual([true, false, false, false, false]);
});
