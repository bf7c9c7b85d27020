/*
 * Checks the two rules behind a comparison: which transition is the biggest change, and which
 * measurements can be compared at all.
 */
import { biggestChange, isAvailableMeasurement } from './comparisonFacts';

const seen = (body_area: string, state: string, change_confidence: number) => ({ body_area, state, change_confidence });

test.each([
  {
    name: 'the most certain one, for better or worse',
    seen: [seen('arms', 'improved', 0.5), seen('chest', 'declined_or_less_balanced', 0.9)],
    biggest: 'chest',
  },
  {
    name: 'the first of equally certain ones',
    seen: [seen('arms', 'improved', 0.5), seen('chest', 'improved', 0.5)],
    biggest: 'arms',
  },
  {
    name: 'undefined if no area has changed for certain',
    seen: [seen('arms', 'unchanged', 0.9), seen('chest', 'unclear', 0.9)],
    biggest: undefined,
  },
])('the biggest change is $name', ({ seen, biggest }) => {
  // The optional chaining turns a null result into undefined, which is what the last case expects.
  expect(biggestChange(seen)?.body_area).toBe(biggest);
});

test('a measurement is compared only if it is exact and known for both sessions', () => {
  // The previous value is 0 on purpose of the rule: a truthiness check instead of a type check
  // would reject this delta and fail the test.
  const delta = { measurement: 'weight_kg', unit: 'kg', previous: 0, current: 80, availability: 'exact' } as const;
  const deltas = [delta, { ...delta, availability: 'estimated' }, { ...delta, previous: null }];
  expect(deltas.map(isAvailableMeasurement)).toEqual([true, false, false]);
});
