/*
 * Reads the current cycle, its check-in and its completion feedback through the shared query
 * cache. The keys matter beyond this code, because the saves in `cycleWrites` put their results
 * under the same ones.
 */
import { useApi } from '@/session/useApi';
import { workoutKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';
import { createWorkoutCycleApi } from './workoutCycleApi';

export const useCycleApi = () => useApi(createWorkoutCycleApi);

export function useCurrentCycle({ enabled = true } = {}) {
  const api = useCycleApi();
  return useQuery({ queryKey: workoutKeys.currentCycle(), queryFn: api.getCurrent, enabled });
}

/**
 * With the id in the key, each cycle has its own cache entry and a new cycle doesn't show the
 * answers of the previous one.
 */
export function useWeeklyCheckIn(cycleId: string) {
  const api = useCycleApi();
  return useQuery({ queryKey: workoutKeys.weeklyCheckIn(cycleId), queryFn: api.getWeeklyCheckIn });
}

/**
 * Without a cycle the query is disabled, and 'unavailable' only fills the place of the id in the
 * key.
 */
export function useCompletionFeedback(cycleId: string | undefined) {
  const api = useCycleApi();
  return useQuery({
    queryKey: workoutKeys.completionFeedback(cycleId ?? 'unavailable'),
    queryFn: api.getCompletionFeedback,
    enabled: cycleId !== undefined,
  });
}
