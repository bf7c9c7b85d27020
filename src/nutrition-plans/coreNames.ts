// The core passes these names on.
export { foodMeasurementBasisLabel } from './foodMeasurementBasis';

// Nothing in the app calls these; others rely on their names.
export { getNutritionPlanStatus } from './plans/planStatus';
export { nutritionSafetyPresentation } from './targets/nutritionSafety';
export { nutritionTargetRows } from './targets/nutritionTargetRows';
