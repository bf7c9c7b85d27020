import { useQueryClient } from '@tanstack/react-query';
import { InvalidReplyError } from '@/core/checkedReply';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { useWrite } from '@/shell/queries/useWrite';
import { useLatestPlan, useNutritionPlanApi } from '../plans/planQueries';
import { NUTRITION_PLAN } from '../plans/planWrites';

/** Has a new version made from the profile as it is now. */
export function useGeneratePlan(onMade: () => void) {
  const api = useNutritionPlanApi();
  const queryClient = useQueryClient();
  const latestId = useLatestPlan().data?.id;
  return useWrite((_: null) => {
    let failure: unknown;
    return {
      async send() {
        // The transport's key makes it repeatable, and has ended with any whole reply: also with one of another shape.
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
        // That there is none holds no longer, and reading the new one can take long or fail.
        const predicate = ({ state }: { state: { data: unknown } }) => state.data === null;
        void queryClient.resetQueries({ queryKey: nutritionKeys.plan('latest'), predicate });
      },
    };
  }, NUTRITION_PLAN);
}
