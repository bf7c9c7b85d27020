// Re-exported by `@/core`.
export { foodMeasurementBasisLabel } from './foodMeasurementBasis';

// The app doesn't use these names. Keep them, because code outside the app imports them from `core`.
export { getNutritionPlanStatus } from './plans/planStatus';
export { nutritionSafetyPresentation } from './targets/nutritionSafety';
export { nutritionTargetRows } from './targets/nutritionTargetRows';
