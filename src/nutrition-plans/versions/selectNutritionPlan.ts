/*
 * Prefers the latest plan; without one, plan may be null too.
 */
import { type NutritionPlan } from '../plans/nutritionPlanRecords';

export const selectNutritionPlan = (active: NutritionPlan | null, latest: NutritionPlan | null) =>
  latest ? { isLatest: true, plan: latest } : { isLatest: false, plan: active };
