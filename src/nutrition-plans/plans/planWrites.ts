import { type QueryClient } from '@tanstack/react-query';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { type NutritionPlan } from './nutritionPlanRecords';

/** Makes `useWrite` send changes to the plan one at a time. Otherwise an edit could name an outdated revision. */
export const NUTRITION_PLAN = { subject: 'nutrition plan' };

/** Puts the response into the cache, so that it shows even if the refetch fails. */
export function showPlan(queryClient: QueryClient, plan: NutritionPlan) {
  queryClient.setQueryData(nutritionKeys.plan(plan.id), plan);
  queryClient.setQueryData(nutritionKeys.plan('latest'), plan);
  if (plan.lifecycle_status === 'active') queryClient.setQueryData(nutritionKeys.plan('active'), plan);
}
