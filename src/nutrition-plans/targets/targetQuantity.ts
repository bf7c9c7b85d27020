import { figureText } from '@/design/text/figureText';
import { type NutritionTargetRange } from './nutritionTargetRecords';

type Bound = 'minimum' | 'preferred' | 'preferred_maximum' | 'maximum';

/** The first of these bounds that is a number; null if none is. */
export function firstNumericTarget(range: NutritionTargetRange | undefined, ...bounds: Bound[]): number | null {
  const bound = bounds.find((name) => Number.isFinite(range?.[name]));
  return bound ? range![bound]! : null;
}

const unitWords = new Map([
  ['kcal/day', 'کیلوکالری'],
  ['g/day', 'گرم'],
  ['mg/day', 'میلی‌گرم'],
]);

/** Formats an amount, or the text of a range, with its unit in words. */
export function formatTargetQuantity(value: number | string, unit?: string | null): string {
  const word = unitWords.get(unit ?? '') ?? unit?.trim();
  return figureText(value, { maximumFractionDigits: 1, unit: word || undefined });
}

export const UNSET_TARGET = 'تعیین نشده';

export function targetText(range: NutritionTargetRange | undefined, bound: Bound): string {
  const value = range?.[bound];
  return value === undefined || value === null ? UNSET_TARGET : formatTargetQuantity(value, range?.unit);
}
