import { useQueryClient } from '@tanstack/react-query';
import { useCallback, useEffect, useEffectEvent } from 'react';
import { ApiError } from '@/core/errors/apiError';
import { isRetryableStatus } from '@/core/errors/retryableStatus';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';
import { useNutritionTrackingApi } from '../nutritionTrackingApi';
import { type FoodPhotoEstimate } from './foodPhotoRecords';
import { isPhotoEstimateRunning } from './photoEstimatePresentation';

const POLL_INTERVAL = 2500;
const queryKey = nutritionKeys.photoEstimates();

/** The member's last estimates, the newest first. */
export function usePhotoHistory() {
  const api = useNutritionTrackingApi();
  const queryClient = useQueryClient();
  const { data: estimates = [] } = useQuery({ queryKey, queryFn: () => api.listPhotoEstimates() });

  const change = useCallback(
    async (changed: (shown: FoodPhotoEstimate[]) => FoodPhotoEstimate[]) => {
      // A fetch under way may not know of it yet and would take it back.
      await queryClient.cancelQueries({ queryKey });
      const shown = queryClient.getQueryData<FoodPhotoEstimate[]>(queryKey);
      queryClient.setQueryData(queryKey, changed(shown ?? []));
      if (!shown) void queryClient.invalidateQueries({ queryKey });
    },
    [queryClient],
  );

  /** In its own place, or first when it is new. */
  const keep = useCallback(
    (estimate: FoodPhotoEstimate) =>
      change((shown) =>
        shown.some(({ id }) => id === estimate.id)
          ? shown.map((known) => (known.id === estimate.id ? estimate : known))
          : [estimate, ...shown],
      ),
    [change],
  );

  const remove = (estimateId: string) => change((shown) => shown.filter(({ id }) => id !== estimateId));

  /** The newest estimate that was not there before: the upload whose answer got lost has then arrived. */
  async function findArrived(): Promise<FoodPhotoEstimate | undefined> {
    const known = new Set(estimates.map(({ id }) => id));
    const now = await queryClient
      .fetchQuery({ queryKey, queryFn: () => api.listPhotoEstimates(), retry: false })
      .catch(() => []);
    return now.find(({ id }) => !known.has(id));
  }

  return { estimates, keep, remove, findArrived };
}

/** Follows an estimate until the service has finished with it. */
export function usePhotoPolling(
  estimate: FoodPhotoEstimate | undefined,
  { onUpdate, onRefused }: { onUpdate: (latest: FoodPhotoEstimate) => void; onRefused: (error: ApiError) => void },
) {
  const api = useNutritionTrackingApi();
  const update = useEffectEvent(onUpdate);
  const refuse = useEffectEvent(onRefused);
  const runningId = estimate && isPhotoEstimateRunning(estimate) ? estimate.id : null;
  const status = estimate?.status;

  useEffect(() => {
    if (runningId === null) return;
    let isOver = false;
    const stop = () => {
      isOver = true;
      clearInterval(timer);
    };
    const timer = setInterval(() => {
      api.getPhotoEstimate(runningId).then(
        (latest) => isOver || update(latest),
        (error: unknown) => {
          // A lost answer is made good by the next one.
          if (isOver || !(error instanceof ApiError) || isRetryableStatus(error.status)) return;
          stop();
          refuse(error);
        },
      );
    }, POLL_INTERVAL);
    return stop;
  }, [api, runningId, status]);
}
