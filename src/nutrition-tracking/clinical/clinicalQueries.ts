import { nutritionKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';
import { useNutritionTrackingApi } from '../nutritionTrackingApi';

export function useLabDocuments() {
  const api = useNutritionTrackingApi();
  return useQuery({ queryKey: nutritionKeys.labs(), queryFn: api.getLabDocuments });
}

export function useLabRequests() {
  const api = useNutritionTrackingApi();
  return useQuery({ queryKey: nutritionKeys.labRequests(), queryFn: api.getLabRequests });
}

export function useSupplementOrders() {
  const api = useNutritionTrackingApi();
  return useQuery({ queryKey: nutritionKeys.supplementOrders(), queryFn: api.getSupplementOrders });
}

export function useSupplementCatalogue() {
  const api = useNutritionTrackingApi();
  return useQuery({ queryKey: nutritionKeys.supplementCatalogue(), queryFn: api.getSupplementCatalogue });
}
