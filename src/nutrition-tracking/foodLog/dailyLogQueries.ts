import { type QueryClient, useQuery } from '@tanstack/react-query';
import { createNutritionCatalogueApi } from '@/profile-onboarding/catalogue/nutritionCatalogueApi';
import { useNutritionTrackingApi } from '@/nutrition-plans/tracking/trackingQueries';
import { useApi } from '@/session/useApi';
import { nutritionKeys } from '@/shell/queries/queryKeys';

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

/** What a new, changed or deleted entry leaves behind: the day first, since the member looks at it. */
export async function refreshDaily(queryClient: QueryClient, date: string): Promise<void> {
  for (const queryKey of [nutritionKeys.tracking(date), nutritionKeys.recentFoods(), adherence, history]) {
    await queryClient.invalidateQueries({ queryKey });
  }
}

/** The same after a write whose answer was the day itself; nobody has to wait for it. */
export async function refreshRanges(queryClient: QueryClient): Promise<void> {
  await queryClient.invalidateQueries({ queryKey: adherence });
  await queryClient.invalidateQueries({ queryKey: history });
}
