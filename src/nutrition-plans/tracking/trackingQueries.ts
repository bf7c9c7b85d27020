/*
 * Gives components the tracking API of their session and a cached query for one day's food log.
 */
import { type SessionDownload, type SessionRequest, type SessionUpload } from '@/session/transport/nativeTransport';
import { useApi } from '@/session/useApi';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';
import { createNutritionTrackingApi } from './nutritionTrackingApi';

/**
 * Adapts the factory to the argument order used here, where upload comes second and isn't needed.
 */
const createTracking = (request: SessionRequest, _upload: SessionUpload, download: SessionDownload) =>
  createNutritionTrackingApi(request, download);

export const useNutritionTrackingApi = () => useApi(createTracking);

/**
 * The date is part of the query key, so each day is cached separately.
 */
export function useDailyTracking(date: string, { enabled = true } = {}) {
  const api = useNutritionTrackingApi();
  return useQuery({ queryKey: nutritionKeys.tracking(date), queryFn: () => api.getDailyTracking(date), enabled });
}
