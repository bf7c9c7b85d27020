import { useDownloadingApi } from '@/session/useApi';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';
import { createNutritionPlanApi } from './nutritionPlanApi';

export const useNutritionPlanApi = () => useDownloadingApi(createNutritionPlanApi);

/** The plan that the member follows. */
export function useActivePlan() {
  const api = useNutritionPlanApi();
  return useQuery({ queryKey: nutritionKeys.plan('active'), queryFn: api.getActive });
}

/** The newest version, which may still be waiting for its physician or its start. */
export function useLatestPlan() {
  const api = useNutritionPlanApi();
  return useQuery({ queryKey: nutritionKeys.plan('latest'), queryFn: api.getLatest });
}

export function useLatestBundle() {
  const api = useNutritionPlanApi();
  return useQuery({ queryKey: nutritionKeys.latestBundle(), queryFn: api.getLatestBundle });
}

export function usePlanHistory() {
  const api = useNutritionPlanApi();
  return useQuery({ queryKey: nutritionKeys.plans(), queryFn: api.getHistory });
}

/** Fetches one version; disabled while `planId` is null. */
export function usePlanVersion(planId: string | null) {
  const api = useNutritionPlanApi();
  return useQuery({
    queryKey: nutritionKeys.plan(planId ?? 'selected'),
    queryFn: () => api.get(planId!),
    enabled: planId !== null,
  });
}
