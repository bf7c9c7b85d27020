/*
 * Sends the member's choice between a bundle's versions and brings the cached plan and bundle in
 * line with the reply.
 */
import { useQueryClient } from '@tanstack/react-query';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { useWrite } from '@/shell/queries/useWrite';
import { type NutritionPlanBundle, type NutritionPlanRole } from '../plans/nutritionPlanRecords';
import { useNutritionPlanApi } from '../plans/planQueries';
import { NUTRITION_PLAN, showPlan } from '../plans/planWrites';

export function useSelectBundle(onSelected: () => void) {
  const api = useNutritionPlanApi();
  const queryClient = useQueryClient();
  return useWrite(
    ({ bundleId, role }: { bundleId: string; role: NutritionPlanRole }) => ({
      send: () => api.selectBundle(bundleId, { selected_plan_role: role }),
      isRepeatable: true,
      onDone({ plan }) {
        showPlan(queryClient, plan);
        // Returning undefined leaves the cache as it is, so a reply for one bundle can't mark a
        // version in another that has since replaced it.
        queryClient.setQueryData<NutritionPlanBundle | null>(nutritionKeys.latestBundle(), (bundle) =>
          bundle?.bundle_id === bundleId
            ? { ...bundle, selected_plan_role: role, selected_plan_id: plan.id }
            : undefined,
        );
        // Comes last, so the caller finds the caches already updated.
        onSelected();
      },
    }),
    NUTRITION_PLAN,
  );
}
