/*
 * Turns series of dated values into pixel positions for a line chart. All series share one time
 * axis and one value axis, so both ranges are worked out over the flattened points before any
 * point is placed. Each line is then split into segments wherever a point can't be drawn.
 */
import { type ProgressSeriesPoint } from './progressPresentation';

export type ProgressChartPoint = {
  /** The index among all entries of the series, even those without a value. */
  index: number;
  date: string;
  value: number;
  x: number;
  y: number;
};

const padding = { left: 48, right: 14, top: 18, bottom: 32 };

const isValue = (value: number | null): value is number => value !== null && Number.isFinite(value);

/**
 * Without numbers the range is 0 to 1, because `Math.min()` of nothing is Infinity.
 */
const bounds = (numbers: readonly number[]): [lowest: number, highest: number] =>
  numbers.length === 0 ? [0, 1] : [Math.min(...numbers), Math.max(...numbers)];

/** The coordinates of the points in a chart of this size. A missing value leaves a gap in its line. */
export function chartGeometry(
  series: readonly (readonly ProgressSeriesPoint[])[],
  width: number,
  height: number,
  range?: readonly [low: number, high: number],
) {
  const points = series.flat();
  // Dates of points without a value count too, so a gap at either end still takes up width.
  const times = points.map(({ date }) => Date.parse(date)).filter((time) => !Number.isNaN(time));
  const [minX, maxX] = bounds(times);
  const [lowest, highest] = bounds(points.map(({ value }) => value).filter(isValue));
  // At least 1, so that equal values never give an axis of height 0 to divide by. For 70 and 72 it
  // is 1.44, the largest of 0.3, 1.44 and 1.
  const space = Math.max(0.15 * (highest - lowest), 0.02 * highest, 1);
  const [minY, maxY] = range ?? [Math.max(0, lowest - space), highest + space];

  const pointOf = ({ date, value }: ProgressSeriesPoint, index: number): ProgressChartPoint | null => {
    const time = Date.parse(date);
    if (!isValue(value) || Number.isNaN(time)) return null;
    // A single date would give 0 / 0, so it goes to the middle.
    const share = minX === maxX ? 0.5 : (time - minX) / (maxX - minX);
    return {
      index,
      date,
      value,
      x: padding.left + share * (width - padding.left - padding.right),
      y: padding.top + ((maxY - value) / (maxY - minY)) * (height - padding.top - padding.bottom),
    };
  };

  const lines = series.map((line) => {
    const segments: ProgressChartPoint[][] = [[]];
    for (const point of line.map(pointOf)) {
      if (point) segments.at(-1)!.push(point);
      else segments.push([]);
    }
    // Gaps at an end or next to each other leave empty segments behind.
    const drawn = segments.filter((segment) => segment.length > 0);
    return { points: drawn.flat(), segments: drawn };
  });
  return { lines, minX, maxX, minY, maxY, padding, width, height };
}

export type ProgressChartGeometry = ReturnType<typeof chartGeometry>;
