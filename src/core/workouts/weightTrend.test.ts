/*
 * Checks how weights are placed in the chart: their order, their coordinates and which
 * measurements are dropped.
 */
import { weightTrendPoints } from './weightTrend';

const weighed = (measured_at: string, weight_kg: number) => ({ measured_at, weight_kg });

test('weights run from the oldest at the left to the newest at the right, the heaviest on top', () => {
  // Given out of order on purpose, so that the result proves the sorting by time.
  const points = weightTrendPoints([
    weighed('2026-03-11T08:00:00Z', 78),
    weighed('2026-03-01T08:00:00Z', 80),
    weighed('2026-03-06T08:00:00Z', 79),
  ]);
  // 6 March is five of the ten days in, hence `x` 50. The weights span 2 kg, so 79 lies halfway:
  // 90 − 0.5 × 80 = 50. The heaviest gets 10 and the lightest 90, which leaves a margin of 10
  // above and below.
  expect(points).toEqual([
    { ...weighed('2026-03-01T08:00:00Z', 80), x: 0, y: 10 },
    { ...weighed('2026-03-06T08:00:00Z', 79), x: 50, y: 50 },
    { ...weighed('2026-03-11T08:00:00Z', 78), x: 100, y: 90 },
  ]);
});

test('a single weight stands in the middle, and unusable ones are left out', () => {
  const single = weighed('2026-03-01T08:00:00Z', 80);
  // Dropped are a weight of 0, a date that can't be parsed and a weight that isn't a number. One
  // remaining point has no span in time or weight, so both scales give 0.5: `x` is 50 and `y` is
  // 90 − 40 = 50.
  expect(
    weightTrendPoints([weighed('2026-03-02T08:00:00Z', 0), weighed('soon', 80), weighed('2026-03-03', NaN), single]),
  ).toEqual([{ ...single, x: 50, y: 50 }]);
  expect(weightTrendPoints([])).toEqual([]);
});
