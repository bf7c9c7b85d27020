/*
 * Checks the conversion between typed Toman and stored Rial in both directions, and the rounding
 * of rough amounts.
 */
import { formatTomanInput, irrToRoundedToman, irrToToman, roundToTenThousandToman, tomanToIrr } from './toman';

test.each([
  { typed: '۱۲۳۴۵۶۷', shown: '1,234,567', irr: 12345670 },
  { typed: '1,250,000 تومان', shown: '1,250,000', irr: 12500000 },
  { typed: '۲۵۰٬۰۰۰', shown: '250,000', irr: 2500000 },
  { typed: '0012', shown: '12', irr: 120 },
  { typed: '00', shown: '0', irr: 0 },
  { typed: 'abc', shown: '', irr: 0 },
  { typed: '٢٥٠', shown: '', irr: 0 },
])('"$typed" is shown as "$shown" Toman and saved as $irr Rial', ({ typed, shown, irr }) => {
  expect(formatTomanInput(typed)).toBe(shown);
  expect(tomanToIrr(typed)).toBe(irr);
});

// 125,000 Toman are 12.5 steps of 10,000, which round up to 13. 10 Rial are 1 Toman and get the
// minimum of one step, whereas 9 Rial are floored to 0 Toman before rounding and stay 0.
test.each([
  { irr: 2500000, toman: '250,000', rounded: 250000 },
  { irr: 1250000, toman: '125,000', rounded: 130000 },
  { irr: 1249990, toman: '124,999', rounded: 120000 },
  { irr: 12345, toman: '1,234', rounded: 10000 },
  { irr: 10, toman: '1', rounded: 10000 },
  { irr: 9, toman: '0', rounded: 0 },
])('$irr Rial are $toman Toman, roughly $rounded', ({ irr, toman, rounded }) => {
  expect(irrToToman(irr)).toBe(toman);
  expect(irrToRoundedToman(irr)).toBe(rounded);
});

test('a negative amount rounds to 0', () => {
  expect(roundToTenThousandToman(-5)).toBe(0);
});
