import { clampProgress } from '@/design/components/ringGeometry';

type Parts = { primaryValue: number; additionalValue: number; total: number };

/** Each part's share of the ring, from 0 to 1; together at most 1. */
export function ringShares({ primaryValue, additionalValue, total }: Parts) {
  const whole = total > 0 ? total : 1;
  const primary = clampProgress(primaryValue / whole);
  const additional = clampProgress(Math.min(1 - primary, additionalValue / whole));
  return { primary, additional };
}
