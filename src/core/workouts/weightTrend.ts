type WeightMeasurement = { measured_at: string; weight_kg: number };

/** The valid weights, oldest first, each with its coordinates in a chart of 100 by 100; `y` counts from the top. */
export function weightTrendPoints<Measurement extends WeightMeasurement>(
  measurements: readonly Measurement[],
): (Measurement & { x: number; y: number })[] {
  const usable = measurements
    .map((measurement) => ({ measurement, time: Date.parse(measurement.measured_at) }))
    .filter(({ measurement, time }) => !Number.isNaN(time) && isWeight(measurement.weight_kg))
    .sort((a, b) => a.time - b.time);
  const placeInTime = scaleBetween(usable.map(({ time }) => time));
  const placeInWeight = scaleBetween(usable.map(({ measurement }) => measurement.weight_kg));
  return usable.map(({ measurement, time }) => ({
    ...measurement,
    x: placeInTime(time) * 100,
    y: 90 - placeInWeight(measurement.weight_kg) * 80,
  }));
}

function isWeight(value: number): boolean {
  return Number.isFinite(value) && value > 0;
}

/** Scales linearly from 0 for the smallest value to 1 for the largest; 0.5 if all are the same. */
function scaleBetween(values: number[]): (value: number) => number {
  const least = Math.min(...values);
  const span = Math.max(...values) - least;
  return (value) => (span > 0 ? (value - least) / span : 0.5);
}
