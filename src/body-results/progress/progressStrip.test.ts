/*
 * Checks which scans reach the strip, where their body fat comes from and how the change is
 * rounded. Small timeline items are built by `scan` and passed newest first, the order that
 * `progressStripPoints` relies on.
 */
import { type BodyProgressTimelineItem } from '@/body-capture/session/bodyPhotoRecords';
import { progressStripChange, progressStripPoints } from './progressStrip';

/**
 * Gives an estimate of 64 - 20 * 180 / 90 = 24 percent.
 */
const male = {
  sex: 'male',
  height_cm: 180,
  waist_circumference_cm: 90,
  weight_kg: 80,
  shoulder_circumference_cm: 110,
  hip_circumference_cm: 100,
};

type Scan = { id: string; fat?: number; snapshot?: Partial<typeof male> | null; submitted?: string | null };

/**
 * Without `fat` the item has no analysis, which forces the estimate from the measurements. A null
 * `snapshot` stays null instead of being filled from `male`.
 */
const scan = ({ id, fat, snapshot = {}, submitted = '2026-01-01T09:00:00Z' }: Scan) =>
  ({
    session: { id, submitted_at: submitted },
    snapshot: snapshot && { ...male, ...snapshot },
    analysis:
      fat === undefined ? null : { experience_result: { body_composition: { estimated_body_fat_percent: fat } } },
  }) as BodyProgressTimelineItem;

// The two unusable scans come first, so they would take up two of the four places if the limit
// were applied before the filter.
test('the strip shows the latest four measured scans, oldest first, and marks the current one', () => {
  const items = ['e', 'd', 'c', 'b', 'a'].map((id) => scan({ id }));
  const others = [scan({ id: 'unfinished', submitted: null }), scan({ id: 'unmeasured', fat: 20, snapshot: null })];
  const points = progressStripPoints([...others, ...items], 'd');
  expect(points.map(({ id }) => id)).toEqual(['b', 'c', 'd', 'e']);
  expect(points.filter(({ isCurrent }) => isCurrent).map(({ id }) => id)).toEqual(['d']);
});

// The woman's estimate is 76 - 20 * 150 / 100 = 46. A waist of 58 gives 64 - 3600 / 58, about 1.9,
// which is below the accepted range. A measured value is passed on unrounded.
test.each([
  { body: 'a man', snapshot: {}, bodyFat: 24 },
  { body: 'a woman', snapshot: { sex: 'female', height_cm: 150, waist_circumference_cm: 100 }, bodyFat: 46 },
  { body: 'a man with too small a waist', snapshot: { waist_circumference_cm: 58 }, bodyFat: null },
  { body: 'a man without a height', snapshot: { height_cm: 0 }, bodyFat: null },
  { body: 'an analysed man', snapshot: {}, fat: 22.34, bodyFat: 22.34 },
])('the body fat of $body is $bodyFat', ({ snapshot, fat, bodyFat }) => {
  expect(progressStripPoints([scan({ id: 'a', fat, snapshot })])[0]!.bodyFat).toBe(bodyFat);
});

// From 22.5 to 22.25 is -0.25; `Math.round(-2.5)` is -2, as halves round up, hence -0.2.
test.each([
  { first: 22.34, last: 22.36, change: 0 },
  { first: 22.5, last: 22.25, change: -0.2 },
  { first: 20, last: 23, change: 3 },
])('the body fat change from $first to $last is $change', ({ first, last, change }) => {
  const points = progressStripPoints([scan({ id: 'b', fat: last }), scan({ id: 'a', fat: first })]);
  // Adding 0 turns -0 into 0.
  expect(progressStripChange(points, 'bodyFat')! + 0).toBe(change);
});
