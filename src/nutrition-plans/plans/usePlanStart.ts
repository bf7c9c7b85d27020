import { useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { resolvedIanaTimeZone } from '@/core/calendar/tehranTime';
import { type NutritionPlan } from './nutritionPlanRecords';
import { type NutritionPlanStart } from './nutritionPlanApi';
import { useNutritionPlanApi } from './planQueries';
import { NUTRITION_PLAN, showPlan } from './planWrites';
import { useWrite } from '@/shell/queries/useWrite';

/** The start of whichever plan is shown, from the service's today on unless the member chooses another day. */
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

/** The member's way into a plan: from which day on, and what came of the last try. */
export type PlanStart = ReturnType<ReturnType<typeof usePlanStart>>;

function useStartPlan() {
  const api = useNutritionPlanApi();
  const queryClient = useQueryClient();
  return useWrite(
    ({ planId, ...start }: NutritionPlanStart & { planId: string }) => ({
      send: () => api.startPlan(planId, start),
      async proof() {
        const now = await api.get(planId);
        // A plan starts only once.
        return now.lifecycle_status !== 'ready_to_start' && now.start_date === start.start_date ? now : null;
      },
      onDone: (plan) => showPlan(queryClient, plan),
    }),
    NUTRITION_PLAN,
  );
}
