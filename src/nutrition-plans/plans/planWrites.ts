import { type QueryClient } from '@tanstack/react-query';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { type NutritionPlan } from './nutritionPlanRecords';

/** What changes the plan waits for whatever else does: an edit has to name the revision that the one before has made. */
export const NUTRITION_PLAN = { subject: 'nutrition plan' };

/** Shows the reply at once, also where nothing more can be loaded. */
export function showPlan(queryClient: QueryClient, plan: NutritionPlan) {
  queryClient.setQueryData(nutritionKeys.plan(plan.id), plan);
  queryClient.setQueryData(nutritionKeys.plan('latest'), plan);
  if (plan.lifecycle_status === 'active') queryClient.setQueryData(nutritionKeys.plan('active'), plan);
}
