import { useQueryClient } from '@tanstack/react-query';
import { InvalidReplyError } from '@/core/checkedReply';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { useWrite } from '@/shell/queries/useWrite';
import { useLatestPlan, useNutritionPlanApi } from '../plans/planQueries';
import { NUTRITION_PLAN } from '../plans/planWrites';

/** Generates a new version from the current profile. */
export function useGeneratePlan(onMade: () => void) {
  const api = useNutritionPlanApi();
  const queryClient = useQueryClient();
  const latestId = useLatestPlan().data?.id;
  return useWrite((_: null) => {
    let failure: unknown;
    return {
      async send() {
        // After an invalid response, a retry would get a new idempotency key and make a second plan.
        if (failure instanceof InvalidReplyError) throw failure;
        return api.generate(latestId).catch((error: unknown) => {
          failure = error;
          throw error;
        });
      },
      isRepeatable: true,
      onDone({ outcome }) {
        onMade();
        if (outcome !== 'success') return;
        // Removes the cached null. Otherwise the page would say "no plan" until the new plan has been fetched.
        const predicate = ({ state }: { state: { data: unknown } }) => state.data === null;
        void queryClient.resetQueries({ queryKey: nutritionKeys.plan('latest'), predicate });
      },
    };
  }, NUTRITION_PLAN);
}
