import { useState } from 'react';
import { createCorrelationId } from '@/core/errors/apiError';
import { useWrite } from '@/shell/queries/useWrite';
import { useNutritionPlanApi } from '../plans/planQueries';
import { NUTRITION_PLAN } from '../plans/planWrites';

/** Has a new version made from the profile as it is now. */
export function useGeneratePlan(onMade: () => void) {
  const api = useNutritionPlanApi();
  const [key, setKey] = useState(createCorrelationId);
  return useWrite(
    (_: null) => ({
      send: () => api.generate(key),
      isRepeatable: true,
      onDone() {
        setKey(createCorrelationId());
        onMade();
      },
    }),
    NUTRITION_PLAN,
  );
}
