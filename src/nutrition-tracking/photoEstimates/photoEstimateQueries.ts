/*
 * Keeps the member's photo estimates in one cached list and follows a running estimate until it is
 * done. The list query, the two cache writers and the progress poll share `listKey`, so a polled
 * answer also reaches whoever displays the list. Polling has its own key per estimate and copies
 * each answer into the list.
 */
import { useQueryClient } from '@tanstack/react-query';
import { ApiError } from '@/core/errors/apiError';
import { isRetryableStatus } from '@/core/errors/retryableStatus';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';
import { useNutritionTrackingApi } from '../nutritionTrackingApi';
import { type FoodPhotoEstimate } from './foodPhotoRecords';
import { isPhotoEstimateRunning } from './photoEstimatePresentation';

/**
 * In milliseconds, so a running estimate is asked about every 2.5 seconds.
 */
const POLL_INTERVAL = 2500;
const listKey = nutritionKeys.photoEstimates();

/** The member's latest estimates, newest first. */
export function usePhotoEstimates() {
  const api = useNutritionTrackingApi();
  return useQuery({ queryKey: listKey, queryFn: () => api.listPhotoEstimates() });
}

/** Updates an estimate in the cached list, or adds a new one at its top. */
export function useCacheEstimate() {
  const queryClient = useQueryClient();
  // A list that isn't loaded yet counts as empty, so the estimate becomes its first entry. A known
  // id keeps its position, which preserves the order.
  return (estimate: FoodPhotoEstimate) =>
    queryClient.setQueryData<FoodPhotoEstimate[]>(listKey, (shown = []) =>
      shown.some(({ id }) => id === estimate.id)
        ? shown.map((known) => (known.id === estimate.id ? estimate : known))
        : [estimate, ...shown],
    );
}

/** Removes a deleted estimate from the cached list. */
export function useUncacheEstimate() {
  const queryClient = useQueryClient();
  // With no cached list the updater returns undefined, and React Query then leaves the cache as it
  // is.
  return (estimateId: string) =>
    queryClient.setQueryData<FoodPhotoEstimate[]>(listKey, (shown) => shown?.filter(({ id }) => id !== estimateId));
}

/**
 * A final answer from the service. A lost connection or a retryable status is not one, so polling
 * goes on after those.
 */
const isRefusal = (error: unknown) => error instanceof ApiError && !isRetryableStatus(error.status);

/** Polls an estimate until the service has finished it. */
export function useEstimateProgress(estimate: FoodPhotoEstimate) {
  const api = useNutritionTrackingApi();
  const keep = useCacheEstimate();
  return useQuery({
    queryKey: nutritionKeys.photoEstimate(estimate.id),
    async queryFn() {
      const latest = await api.getPhotoEstimate(estimate.id);
      // Without this the list would keep the old status, and an estimate passed in from it would
      // stay "running" and keep the query enabled.
      keep(latest);
      return latest;
    },
    enabled: isPhotoEstimateRunning(estimate),
    // `false` switches the interval off; otherwise the expression yields the 2500.
    refetchInterval: ({ state }) => !isRefusal(state.error) && POLL_INTERVAL,
  });
}
