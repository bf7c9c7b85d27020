/*
 * Tests how prices and unit codes are converted and what a price lookup returns when it has no
 * usable price. `found` is a valid lookup result, and the last table changes it so that each row
 * fails for one reason.
 */
import { type CatalogueFoodPrice, type PriceResearchResult } from '@/food-catalogue/catalogueRecords';
import { appliedPrice, canonicalUnitForOverride, tomanAmount } from './foodPrice';

/**
 * The cast lets a row give only the two amounts that `tomanAmount` reads.
 */
const price = (amounts: Partial<CatalogueFoodPrice>) => amounts as CatalogueFoodPrice;

// 125,000 rial are 12,500 toman. A toman amount wins over a rial one, and an unreadable toman
// amount gives null without falling back to the rial.
test.each([
  [null, null],
  [price({ reference_price_toman: null, reference_price_irr: 125_000 }), 12_500],
  [price({ reference_price_toman: '9800.5', reference_price_irr: 1 }), 9800.5],
  [price({ reference_price_toman: 'soon', reference_price_irr: 125_000 }), null],
])('the price %j is %j Toman', (given, toman) => {
  expect(tomanAmount(given)).toBe(toman);
});

const now = new Date('2026-12-24T12:00:00Z');
/**
 * The blanks around the amount check that it's trimmed.
 */
const found: PriceResearchResult = {
  status: 'success',
  candidate_reference_price_toman: ' 42000 ',
  canonical_unit: 'TOMAN_PER_LITER',
};

test('price units convert between IRR and TOMAN codes, and an unknown one becomes TOMAN_PER_KG', () => {
  expect(appliedPrice(found, now)).toMatchObject({ reference_price_toman: '42000', reference_unit: 'IRR_PER_LITER' });
  expect([canonicalUnitForOverride('IRR_PER_UNIT'), canonicalUnitForOverride('a sack')]).toEqual([
    'TOMAN_PER_UNIT',
    'TOMAN_PER_KG',
  ]);
});

// The blank message in the third row must give way to the default text, and the padded one in the
// last row must come back trimmed.
test.each<[string, Partial<PriceResearchResult>, RegExp]>([
  ['an unknown unit', { canonical_unit: 'TOMAN_PER_SACK' }, /^قیمت معتبر/],
  ['no price', { candidate_reference_price_toman: '' }, /^قیمت معتبر/],
  ['no offers', { status: 'no_quotes', message: '  ' }, /^قیمتی در فروشگاه/],
  ['a failure', { status: 'failed', message: ' بسته است ' }, /^بسته است$/],
])('a price lookup with %s returns an error message', (_, result, message) => {
  expect(appliedPrice({ ...found, ...result }, now)).toMatch(message);
});
