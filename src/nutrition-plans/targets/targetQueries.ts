import { useMutation, useQueryClient } from '@tanstack/react-query';
import { useApi } from '@/session/useApi';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';
import { createNutritionApi } from './nutritionApi';

export function useNutritionSafety() {
  const api = useApi(createNutritionApi);
  return useQuery({ queryKey: nutritionKeys.safety(), queryFn: api.getSafety });
}

export function useNutritionEstimate() {
  const api = useApi(createNutritionApi);
  return useQuery({ queryKey: nutritionKeys.estimate(), queryFn: api.getCurrentEstimate });
}

export function useGenerateEstimate() {
  const api = useApi(createNutritionApi);
  const queryClient = useQueryClient();
  return useMutation({
    mutationFn: api.generateEstimate,
    onSuccess: (estimate) => queryClient.setQueryData(nutritionKeys.estimate(), estimate),
  });
}

export type WeightRateMode = 'safe' | 'user_override';

export function useNutritionProfile() {
  const api = useApi(createNutritionApi);
  return useQuery({ queryKey: nutritionKeys.profile(), queryFn: api.getNutritionProfile });
}

/** Writes the mode into the profile as it is stored now, and has the targets worked out again. */
export function useSwitchWeightRate() {
  const api = useApi(createNutritionApi);
  const queryClient = useQueryClient();
  return useMutation({
    mutationFn: async (weight_rate_mode: WeightRateMode) => {
      const profile = await api.getNutritionProfile();
      const saved = profile && (await api.saveNutritionProfile({ ...profile, weight_rate_mode }));
      queryClient.setQueryData(nutritionKeys.profile(), saved);
      return saved && api.generateEstimate();
    },
    onSuccess: () => queryClient.invalidateQueries({ queryKey: nutritionKeys.estimate() }),
  });
}
