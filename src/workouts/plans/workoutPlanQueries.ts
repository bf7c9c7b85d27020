/*
 * Binds the plan and profile reads to cached queries. Writes elsewhere update the same
 * `workoutKeys` entries, so a generated or deleted plan shows here without another request.
 */
import { useApi, useDownloadingApi } from '@/session/useApi';
import { profileKeys, workoutKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';
import { createProfileApi } from '@/shell/profile/profileApi';
import { createWorkoutPlanApi } from './workoutPlanApi';

export const useWorkoutPlanApi = () => useDownloadingApi(createWorkoutPlanApi);

export function useActiveWorkoutPlan() {
  const api = useWorkoutPlanApi();
  return useQuery({ queryKey: workoutKeys.plan('active'), queryFn: api.getActive });
}

export function useWorkoutPlanHistory({ enabled = true } = {}) {
  const api = useWorkoutPlanApi();
  // The key doesn't depend on `enabled`, so a disabled caller still gets a history that is already
  // cached.
  return useQuery({ queryKey: workoutKeys.plans(), queryFn: api.getHistory, enabled });
}

/** While `planId` is null, nothing is loaded and the query key contains `keyWithoutId`. */
export function useWorkoutPlan(planId: string | null, keyWithoutId: 'pending' | 'selected') {
  const api = useWorkoutPlanApi();
  return useQuery({
    queryKey: workoutKeys.plan(planId ?? keyWithoutId),
    // The empty string is there for the type: while `planId` is null, `enabled` keeps the query
    // from running by itself.
    queryFn: () => api.get(planId ?? ''),
    enabled: planId !== null,
  });
}

export function useTrainingProfile() {
  const api = useApi(createProfileApi);
  return useQuery({ queryKey: profileKeys.current(), queryFn: api.getProfile });
}
