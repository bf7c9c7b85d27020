/*
 * Loads one day's food log as a query, with the key built from the same date that is fetched.
 */
import { useApi } from '@/session/useApi';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';
import { createFoodLogApi } from './foodLogApi';

export function useDailyTracking(date: string) {
  const api = useApi(createFoodLogApi);
  return useQuery({ queryKey: nutritionKeys.tracking(date), queryFn: () => api.getDailyTracking(date) });
}
