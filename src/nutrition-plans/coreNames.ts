// The core passes these names on.
export { foodMeasurementBasisLabel } from './foodMeasurementBasis';

// Nothing in the app calls these; others rely on their names.
export { getNutritionPlanStatus } from './plans/nutritionPlanRules';
export { nutritionSafetyPresentation, nutritionTargetRows } from './targets/nutritionTargetRules';
