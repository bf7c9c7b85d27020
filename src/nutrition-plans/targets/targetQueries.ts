import { type NutritionProfile } from '@/core/profile/profileRecords';
import { useApi } from '@/session/useApi';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';
import { useWrite } from '@/shell/queries/useWrite';
import { createNutritionApi } from './nutritionApi';

const NUTRITION_TARGETS = { subject: 'nutrition targets' };

export function useNutritionSafety() {
  const api = useApi(createNutritionApi);
  return useQuery({ queryKey: nutritionKeys.safety(), queryFn: api.getSafety });
}

export function useNutritionEstimate() {
  const api = useApi(createNutritionApi);
  return useQuery({ queryKey: nutritionKeys.estimate(), queryFn: api.getCurrentEstimate });
}

/** Works the targets out anew from the profile. */
export function useGenerateEstimate() {
  const api = useApi(createNutritionApi);
  return useWrite((_: null) => ({ send: api.generateEstimate, isRepeatable: true }), NUTRITION_TARGETS);
}

/** Asks for the targets anew. The service works out those that are out of date by the next time that somebody asks. */
export function useRefreshEstimate() {
  const api = useApi(createNutritionApi);
  return useWrite((_: null) => ({ send: api.getCurrentEstimate, isRepeatable: true }), NUTRITION_TARGETS);
}

export type WeightRateMode = 'safe' | 'user_override';

export function useNutritionProfile() {
  const api = useApi(createNutritionApi);
  return useQuery({ queryKey: nutritionKeys.profile(), queryFn: api.getNutritionProfile });
}

/** Writes the mode into the profile as it is stored now, and has the targets worked out again. */
export function useSwitchWeightRate() {
  const api = useApi(createNutritionApi);
  return useWrite(
    (weight_rate_mode: WeightRateMode) => ({
      before: api.getNutritionProfile,
      async send(profile: NutritionProfile | null) {
        if (!profile) return null;
        await api.saveNutritionProfile({ ...profile, weight_rate_mode });
        return api.generateEstimate();
      },
      isRepeatable: true,
    }),
    NUTRITION_TARGETS,
  );
}
