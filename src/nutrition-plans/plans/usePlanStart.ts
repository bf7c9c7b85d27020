import { useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { resolvedIanaTimeZone } from '@/core/calendar/tehranTime';
import { useWrite } from '@/shell/queries/useWrite';
import { type NutritionPlan } from './nutritionPlanRecords';
import { type NutritionPlanStart } from './nutritionPlanApi';
import { useNutritionPlanApi } from './planQueries';
import { NUTRITION_PLAN, showPlan } from './planWrites';

/** Starts the plan today, unless the member chooses a later day. */
export function usePlanStart(today: string) {
  const [chosen, chooseDate] = useState<string | null>(null);
  const date = chosen !== null && chosen > today ? chosen : today;
  const { run, running, isBusy, outcome } = useStartPlan();
  return (plan: NutritionPlan) => ({
    today,
    date,
    chooseDate,
    start: () => run({ planId: plan.id, start_date: date, timezone: resolvedIanaTimeZone() }),
    isRunning: running !== undefined,
    isBusy,
    outcome: outcome?.input.planId === plan.id ? outcome : null,
  });
}

/** The start date of a plan, the write that starts it, and the last outcome. */
export type PlanStart = ReturnType<ReturnType<typeof usePlanStart>>;

function useStartPlan() {
  const api = useNutritionPlanApi();
  const queryClient = useQueryClient();
  return useWrite(
    ({ planId, ...start }: NutritionPlanStart & { planId: string }) => ({
      send: () => api.startPlan(planId, start),
      async proof() {
        const now = await api.get(planId);
        // If the plan now has this start date, the write has succeeded: a plan can be started only once.
        return now.lifecycle_status !== 'ready_to_start' && now.start_date === start.start_date ? now : null;
      },
      onDone: (plan) => showPlan(queryClient, plan),
    }),
    NUTRITION_PLAN,
  );
}
