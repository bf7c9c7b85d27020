// The core passes these names on.
export { createNutritionProgressApi } from './progressReview/nutritionProgressApi';
export { nutritionProgressCopy } from './progressReview/nutritionProgressCopy';
