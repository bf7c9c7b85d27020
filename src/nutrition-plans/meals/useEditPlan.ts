/*
 * Provides the write that changes a plan's meals. Each run brings the plan as it was, the edit and
 * the request to send; the resulting plan is shown first, and then passed to the caller.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useWrite } from '@/shell/queries/useWrite';
import { type NutritionPlan } from '../plans/nutritionPlanRecords';
import { useNutritionPlanApi } from '../plans/planQueries';
import { NUTRITION_PLAN, showPlan } from '../plans/planWrites';
import { holdsEdit, type PlanEdit } from './planEdits';

type PlannedEdit = { plan: NutritionPlan; edit: PlanEdit; send: () => Promise<NutritionPlan> };

/** Changes the meals of a plan; the response is the new revision. */
export function useEditPlan(onEdited?: (revision: NutritionPlan, edit: PlanEdit) => void) {
  const api = useNutritionPlanApi();
  const queryClient = useQueryClient();
  return useWrite(
    ({ plan, edit, send }: PlannedEdit) => ({
      send,
      // Looks for the edit in the latest and the active plan. A plan counts only if its id is new
      // and this edit is its sole difference; if neither qualifies, the result is undefined.
      async proof() {
        const revisions = await Promise.all([api.getLatest(), api.getActive()]);
        return revisions.find((now) => now && now.id !== plan.id && holdsEdit(plan, now, edit));
      },
      onDone(edited) {
        showPlan(queryClient, edited);
        onEdited?.(edited, edit);
      },
    }),
    NUTRITION_PLAN,
  );
}
