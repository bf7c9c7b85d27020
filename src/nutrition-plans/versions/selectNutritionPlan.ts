import { type NutritionPlan } from '../plans/nutritionPlanRecords';

/** The newest revision if there is one, otherwise the active plan. Pass null for one that hasn't loaded. */
export const selectNutritionPlan = (active: NutritionPlan | null, latest: NutritionPlan | null) =>
  latest ? { isLatest: true, plan: latest } : { isLatest: false, plan: active };
