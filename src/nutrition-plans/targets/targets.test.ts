/*
 * Checks the pure helpers behind the nutrition targets: whether a day has an intake, which text a
 * macronutrient shows, how a ring is split, and which weight rates an estimate holds. The cases
 * call the helpers directly with small literal records, so nothing is rendered or requested. The
 * casts let in shapes that the types forbid, such as null totals or a number given as text.
 */
import { type DailyTrackingRecord } from '@/food-log/dailyTrackingRecords';
import { hasIntake, macroTexts } from './intake';
import { type NutritionEstimate } from './nutritionTargetRecords';
import { ringShares } from './ringShares';
import { firstNumericTarget } from './targetQuantity';
import { weightRates } from './weightRate';

/**
 * Removes the direction isolates and turns no-break spaces into plain ones, so that the expected
 * texts can be typed as they are read.
 */
const bare = (text: string) => text.replace(/[\u2066\u2069]/g, '').replaceAll('\u00a0', ' ');
/**
 * The default day has no intake: its one total is zero, its data insufficient and its entries
 * empty. A case overrides just what should tip the result.
 */
const day = (change: Partial<DailyTrackingRecord> = {}): DailyTrackingRecord => ({
  actual_totals: { energy_kcal: 0 },
  data_status: 'insufficient_data',
  entries: [],
  ...change,
});

test.each([
  ['has no intake if it is empty', day(), false],
  ['has no intake without totals', day({ actual_totals: null as never, data_status: 'sufficient' }), false],
  ['has an intake if its data is sufficient', day({ data_status: 'sufficient' }), true],
  ['has an intake if it has an entry', day({ entries: [{}] as never }), true],
  ['has an intake if it has a total', day({ actual_totals: { protein_g: 2 } }), true],
])('a day %s', (_, record, isKnown) => expect(hasIntake(record)).toBe(isKnown));

test('a nutrient shows the eaten amount, otherwise the preferred target, otherwise the range', () => {
  const targets = {
    protein: { preferred: 90, unit: 'g/day' },
    carbohydrates: { minimum: 50, maximum: 70, unit: 'g/day' },
    fat: { minimum: 50, unit: 'g/day' },
  };
  const texts = (record?: DailyTrackingRecord) => macroTexts({ targets }, record).map(({ value }) => bare(value));
  expect(texts()).toEqual(['۹۰ گرم', '۵۰–۷۰ گرم', 'تعیین نشده']);
  // The eaten 12.34 g is rounded to one decimal. A null total shows as zero, whereas
  // carbohydrates, absent from the totals, fall back to their range.
  const eaten = day({ actual_totals: { protein_g: 12.34, total_fat_g: null } });
  expect(texts(eaten)).toEqual(['۱۲٫۳ گرم', '۵۰–۷۰ گرم', '۰ گرم']);
});

test("a target that isn't a number is skipped", () => {
  // The text '90' isn't converted to a number: asking for 'preferred' alone gives null, and adding
  // 'minimum' moves on to 40.
  const range = { preferred: '90' as never, minimum: 40, unit: 'g/day' };
  expect([firstNumericTarget(range, 'preferred'), firstNumericTarget(range, 'preferred', 'minimum')]).toEqual([
    null,
    40,
  ]);
});

test.each([
  [{ primaryValue: 1600, additionalValue: 800, total: 2400 }, 2 / 3, 1 / 3],
  [{ primaryValue: 2600, additionalValue: 0, total: 2400 }, 1, 0],
  [{ primaryValue: 5, additionalValue: 5, total: 0 }, 1, 0],
  [{ primaryValue: NaN, additionalValue: NaN, total: 2400 }, 0, 0],
])('the ring shares of %j are %d and %d', (parts, primary, additional) => {
  const shares = ringShares(parts);
  expect([shares.primary, shares.additional]).toEqual([expect.closeTo(primary), expect.closeTo(additional)]);
});

const CLAMPED = 'WEIGHT_RATE_CLAMPED_FOR_AUTOMATIC_SAFETY';
const OVERRIDDEN = 'WEIGHT_RATE_USER_OVERRIDE_APPLIED';

test.each([
  ['user_override', [CLAMPED, OVERRIDDEN], { mode: 'user_override', rule: 'clamped' }],
  ['user_override', [], { mode: 'user_override', rule: 'override' }],
  ['safe', [OVERRIDDEN], { mode: 'safe', rule: 'override' }],
  [null, [], { mode: 'safe', rule: 'safe' }],
])('the rate mode %s with the reasons %j gives %j', (weight_rate_mode, confidence_reasons, expected) => {
  // The padded text has to be read as 0.5, and the absent applied rate has to stay null.
  const snapshot = { weight_rate_mode, requested_weight_change_kg_per_week: ' 0.5 ' };
  const rates = weightRates({ confidence_reasons, input_snapshot: snapshot } as NutritionEstimate);
  expect(rates).toMatchObject({ ...expected, requested: 0.5, applied: null });
});

test.each([null, { applied_weight_change_kg_per_week: ' ' }, { applied_weight_change_kg_per_week: 'much' }])(
  'the input snapshot %j has no weight rate',
  (input_snapshot) => expect(weightRates({ confidence_reasons: [], input_snapshot })).toBeNull(),
);
