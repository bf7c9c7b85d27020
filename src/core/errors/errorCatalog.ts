/*
 * Merges the error texts of the separate areas into one table, looked up by error code.
 * `Object.assign` copies the groups in the order listed, so if two groups hold the same code, the
 * later one silently wins. Lookups are case-sensitive, and a code outside the table gives
 * undefined, which callers must handle.
 */
import { accountErrors } from './catalog/account';
import { aiServiceErrors } from './catalog/aiService';
import { bodyAnalysisErrors } from './catalog/bodyAnalysis';
import { clinicalCareErrors } from './catalog/clinicalCare';
import { foodCatalogueErrors } from './catalog/foodCatalogue';
import { foodLogErrors } from './catalog/foodLog';
import { nutritionLimitErrors } from './catalog/nutritionLimits';
import { nutritionPlanErrors } from './catalog/nutritionPlans';
import { profileErrors } from './catalog/profile';
import { requestErrors } from './catalog/requests';
import { reviewErrors } from './catalog/reviews';
import { trainingLibraryErrors } from './catalog/trainingLibrary';
import { workoutErrors } from './catalog/workouts';
import { type ErrorCatalogEntry } from './ErrorCatalogEntry';

/** User-facing texts by error code. Has no prototype, so that a code like "constructor" finds nothing. */
export const ERROR_CATALOG: Readonly<Record<string, ErrorCatalogEntry>> = Object.assign(
  Object.create(null),
  accountErrors,
  profileErrors,
  trainingLibraryErrors,
  workoutErrors,
  nutritionPlanErrors,
  nutritionLimitErrors,
  foodLogErrors,
  foodCatalogueErrors,
  clinicalCareErrors,
  bodyAnalysisErrors,
  reviewErrors,
  aiServiceErrors,
  requestErrors,
);

/**
 * The same object under a second name, not a copy.
 */
export { ERROR_CATALOG as RUNTIME_ERROR_CATALOG };
