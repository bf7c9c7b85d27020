import { type QueryClient, useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { createCorrelationId } from '@/core/errors/apiError';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { useWrite } from '@/shell/queries/useWrite';
import { type NutritionPlanStart } from './nutritionPlanApi';
import { type NutritionPlan, type NutritionPlanRole } from './nutritionPlanRecords';
import { holdsEdit, type PlanEdit } from '../meals/planEdits';
import { useNutritionPlanApi } from './planQueries';

/** What changes the plan waits for whatever else does: an edit has to name the revision that the one before has made. */
export const NUTRITION_PLAN = { subject: 'nutrition plan' };

/** Shows the reply at once, also where nothing more can be loaded. */
function showPlan(queryClient: QueryClient, plan: NutritionPlan) {
  queryClient.setQueryData(nutritionKeys.plan('latest'), plan);
  if (plan.lifecycle_status === 'active') queryClient.setQueryData(nutritionKeys.plan('active'), plan);
}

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

export function useSelectBundle(onSelected: () => void) {
  const api = useNutritionPlanApi();
  const queryClient = useQueryClient();
  return useWrite(
    ({ bundleId, role }: { bundleId: string; role: NutritionPlanRole }) => ({
      send: () => api.selectBundle(bundleId, { selected_plan_role: role }),
      isRepeatable: true,
      onDone({ plan }) {
        showPlan(queryClient, plan);
        onSelected();
      },
    }),
    NUTRITION_PLAN,
  );
}

export function useStartPlan() {
  const api = useNutritionPlanApi();
  const queryClient = useQueryClient();
  return useWrite(({ planId, ...start }: NutritionPlanStart & { planId: string }) => {
    const send = () => api.startPlan(planId, start);
    return {
      send,
      async proof() {
        const now = await api.get(planId);
        // A plan starts only once.
        if (now.lifecycle_status === 'ready_to_start') return send();
        return now.start_date === start.start_date ? now : null;
      },
      onDone: (plan) => showPlan(queryClient, plan),
    };
  }, NUTRITION_PLAN);
}

type PlannedEdit = { plan: NutritionPlan; edit: PlanEdit; send: () => Promise<NutritionPlan> };

/** Changes the meals of a plan; the reply is the revision that holds the change. */
export function useEditPlan(onEdited?: (revision: NutritionPlan, edit: PlanEdit) => void) {
  const api = useNutritionPlanApi();
  const queryClient = useQueryClient();
  return useWrite(
    ({ plan, edit, send }: PlannedEdit) => ({
      send,
      async proof() {
        const revisions = await Promise.all([api.getLatest(), api.getActive()]);
        const edited = revisions.find((now) => now && now.id !== plan.id && holdsEdit(plan, now, edit));
        // As long as the plan is what it was, it takes the edit, and takes it only once.
        return edited ?? (revisions.some((now) => now?.id === plan.id) ? send() : null);
      },
      onDone(edited) {
        showPlan(queryClient, edited);
        onEdited?.(edited, edit);
      },
    }),
    NUTRITION_PLAN,
  );
}
