// Re-exported by `@/core`.
export { createNutritionProgressApi } from './progressReview/nutritionProgressApi';
export { nutritionProgressCopy } from './progressReview/nutritionProgressCopy';
