// Re-exported by `core`.
export { foodMeasurementBasisLabel } from './foodMeasurementBasis';

// Not used by the app itself; kept for others that import them from `core`.
export { getNutritionPlanStatus } from './plans/planStatus';
export { nutritionSafetyPresentation } from './targets/nutritionSafety';
export { nutritionTargetRows } from './targets/nutritionTargetRows';
