import { useWrite } from '@/shell/queries/useWrite';
import { useLatestPlan, useNutritionPlanApi } from '../plans/planQueries';
import { NUTRITION_PLAN } from '../plans/planWrites';

/** Has a new version made from the profile as it is now. */
export function useGeneratePlan(onMade: () => void) {
  const api = useNutritionPlanApi();
  const latestId = useLatestPlan().data?.id;
  return useWrite(
    (_: null) => ({
      send: () => api.generate(latestId),
      // By the transport's key.
      isRepeatable: true,
      onDone: onMade,
    }),
    NUTRITION_PLAN,
  );
}
