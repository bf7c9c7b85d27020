import { type QueryClient } from '@tanstack/react-query';
import { createNutritionCatalogueApi } from '@/profile-onboarding/catalogue/nutritionCatalogueApi';
import { useApi } from '@/session/useApi';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';
import { useNutritionTrackingApi } from '../nutritionTrackingApi';

const RECENT_FOODS = 20;
const KNOWN_FOODS = { query: '', category: '', page: 1, pageSize: 40 };

export function useRecentFoods() {
  const api = useNutritionTrackingApi();
  return useQuery({ queryKey: nutritionKeys.recentFoods(), queryFn: () => api.getRecentFoods(RECENT_FOODS) });
}

/** The first foods of the catalogue: one of them stands in the entry field before anything is chosen. */
export function useKnownFoods() {
  const api = useApi(createNutritionCatalogueApi);
  return useQuery({
    queryKey: nutritionKeys.foodCatalogue(KNOWN_FOODS),
    queryFn: () => api.getFoodCatalogue(KNOWN_FOODS),
  });
}

/** Of whatever range. */
const adherence = nutritionKeys.adherence('', '').slice(0, 2);
const history = nutritionKeys.trackingHistory('', '').slice(0, 2);

/** After a write whose answer was the day itself. */
export async function refreshRanges(queryClient: QueryClient): Promise<void> {
  await queryClient.invalidateQueries({ queryKey: adherence });
  await queryClient.invalidateQueries({ queryKey: history });
}

/**
 * What a new, changed or deleted entry leaves behind. The next entry starts from the day, so that is waited for; the rest
 * follows by itself, one after the other.
 */
export async function refreshDaily(queryClient: QueryClient, date: string): Promise<void> {
  await queryClient.invalidateQueries({ queryKey: nutritionKeys.tracking(date) });
  void queryClient.invalidateQueries({ queryKey: nutritionKeys.recentFoods() }).then(() => refreshRanges(queryClient));
}
