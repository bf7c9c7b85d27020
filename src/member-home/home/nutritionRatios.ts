/** Not clamped: above 1 once the target is exceeded. */
export function nutritionIntakeToTargetRatio(intake: number | null, target: number | null): number {
  return isPositive(intake) && isPositive(target) ? intake / target : 0;
}

export const nutritionTargetToExpenditureRatio = nutritionIntakeToTargetRatio;

export const clampNutritionProgress = (progress: number): number =>
  Number.isFinite(progress) ? Math.min(1, Math.max(0, progress)) : 0;

/** Turns red at 90% of the target, as a warning that little is left. */
export function nutritionProgressTone(progress: number): 'green' | 'blue' | 'red' {
  const ratio = Number.isFinite(progress) ? progress : 0;
  if (ratio < 0.6) return 'green';
  return ratio < 0.9 ? 'blue' : 'red';
}

const isPositive = (value: number | null): value is number => Number.isFinite(value) && value! > 0;
