// Re-exported by `@/core`.
export { createProgressApi } from './progress/progressApi';
export { chartGeometry } from './progress/chartGeometry';
export {
  difficultyLabels,
  progressCopy,
  progressPresentationCopy,
  recoveryLabels,
  selfReportedProgressLabels,
} from './progress/progressCopy';
export {
  calorieSeries,
  overviewCards,
  progressTabLabel,
  progressTabs,
  recoverySeries,
} from './progress/progressPresentation';
export { progressMetrics } from './progress/progressRecords';
export {
  analysisStatus,
  progressCount,
  progressDate,
  progressNumber,
  progressQuantity,
} from './progress/progressTexts';
export {
  clampNutritionProgress,
  nutritionIntakeToTargetRatio,
  nutritionProgressTone,
  nutritionTargetToExpenditureRatio,
} from './home/nutritionRatios';
