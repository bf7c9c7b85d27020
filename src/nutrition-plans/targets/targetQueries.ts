import { type QueryClient, useQueryClient } from '@tanstack/react-query';
import { InvalidReplyError } from '@/core/checkedReply';
import { type NutritionProfile } from '@/core/profile/profileRecords';
import { useApi } from '@/session/useApi';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';
import { useWrite } from '@/shell/queries/useWrite';
import { createNutritionApi } from './nutritionApi';
import { type NutritionEstimate } from './nutritionTargetRecords';

const NUTRITION_TARGETS = { subject: 'nutrition targets' };

export function useNutritionSafety() {
  const api = useApi(createNutritionApi);
  return useQuery({ queryKey: nutritionKeys.safety(), queryFn: api.getSafety });
}

export function useNutritionEstimate() {
  const api = useApi(createNutritionApi);
  return useQuery({ queryKey: nutritionKeys.estimate(), queryFn: api.getCurrentEstimate });
}

/** Recalculates the targets from the profile. */
export const useGenerateEstimate = () => useNewEstimate('generateEstimate');

/** Fetches the targets again: the service returns outdated targets once, and recalculates them for the next request. */
export const useRefreshEstimate = () => useNewEstimate('getCurrentEstimate');

function useNewEstimate(operation: 'generateEstimate' | 'getCurrentEstimate') {
  const api = useApi(createNutritionApi);
  const queryClient = useQueryClient();
  return useWrite<null, NutritionEstimate | null>(
    () => ({ send: api[operation], isRepeatable: true, onDone: (estimate) => showEstimate(queryClient, estimate) }),
    { ...NUTRITION_TARGETS, failsQuietly: operation === 'getCurrentEstimate' },
  );
}

export type WeightRateMode = 'safe' | 'user_override';

export function useNutritionProfile() {
  const api = useApi(createNutritionApi);
  return useQuery({ queryKey: nutritionKeys.profile(), queryFn: api.getNutritionProfile });
}

/** Saves the chosen `WeightRateMode` in a freshly fetched profile, then recalculates the targets. */
export function useSwitchWeightRate() {
  const api = useApi(createNutritionApi);
  const queryClient = useQueryClient();

  /** Fetches the profile. If another write starts meanwhile, fetches it again to include that write's changes. */
  async function storedProfile(): Promise<NutritionProfile | null> {
    const lastWrite = () => queryClient.getMutationCache().getAll().at(-1);
    const writeBefore = lastWrite();
    const profile = await api.getNutritionProfile();
    return lastWrite() === writeBefore ? profile : storedProfile();
  }

  // Not `isRepeatable`: a retry could overwrite newer changes to the profile.
  return useWrite(
    (weight_rate_mode: WeightRateMode) => ({
      before: storedProfile,
      async send(profile: NutritionProfile | null) {
        if (!profile) return null;
        await api.saveNutritionProfile({ ...profile, weight_rate_mode });
        return api.generateEstimate().catch((error: unknown) => {
          // Only the response is invalid: the service has calculated the targets, and the refetch returns them.
          if (error instanceof InvalidReplyError) return null;
          throw error;
        });
      },
      onDone: (estimate) => showEstimate(queryClient, estimate),
    }),
    NUTRITION_TARGETS,
  );
}

function showEstimate(queryClient: QueryClient, estimate: NutritionEstimate | null) {
  if (estimate) queryClient.setQueryData(nutritionKeys.estimate(), estimate);
}
