import { clampProgress } from '@/design/components/ringGeometry';

type Parts = { primaryValue: number; additionalValue: number; total: number };

/** How much of the ring each part takes; together never more than all of it. */
export function ringShares({ primaryValue, additionalValue, total }: Parts) {
  const whole = total > 0 ? total : 1;
  const primary = clampProgress(primaryValue / whole);
  const additional = clampProgress(Math.min(1 - primary, additionalValue / whole));
  return { primary, additional };
}
