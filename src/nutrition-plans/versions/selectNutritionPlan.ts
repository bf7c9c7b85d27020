import { type NutritionPlan } from '../plans/nutritionPlanRecords';

/** The newest revision where there is one, the active plan otherwise; null for one that wasn't loaded. */
export const selectNutritionPlan = (active: NutritionPlan | null, latest: NutritionPlan | null) =>
  latest ? { isLatest: true, plan: latest } : { isLatest: false, plan: active };
