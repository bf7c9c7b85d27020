/*
 * Reads two lists of foods through the shared query cache: those the member had recently, and the
 * opening page of the catalogue. Each hook takes an API for the session and joins a cache key to
 * the request that fills it.
 */
import { createNutritionCatalogueApi } from '@/food-catalogue/nutritionCatalogueApi';
import { useApi } from '@/session/useApi';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';
import { useNutritionTrackingApi } from '../nutritionTrackingApi';

const RECENT_FOODS = 20;
/**
 * One object makes both the cache key and the request, so a changed filter cannot leave an answer
 * under the old key.
 */
const KNOWN_FOODS = { query: '', category: '', page: 1, pageSize: 40 };

export function useRecentFoods() {
  const api = useNutritionTrackingApi();
  return useQuery({ queryKey: nutritionKeys.recentFoods(), queryFn: () => api.getRecentFoods(RECENT_FOODS) });
}

/** The first page of the catalogue. Its first food is preselected for a new entry. */
export function useKnownFoods() {
  const api = useApi(createNutritionCatalogueApi);
  return useQuery({
    queryKey: nutritionKeys.foodCatalogue(KNOWN_FOODS),
    queryFn: () => api.getFoodCatalogue(KNOWN_FOODS),
    staleTime: 'static',
  });
}
