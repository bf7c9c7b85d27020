import { useState } from 'react';
import { localIsoDate, resolvedIanaTimeZone } from '@/core/calendar/tehranTime';
import { type PlanStart } from './NutritionPlanExecutionCard';
import { type NutritionPlan } from './nutritionPlanRecords';
import { nutritionPlanErrorMessage } from './nutritionPlanRules';
import { useStartPlan } from './planQueries';

/** The start of whichever plan is shown, from the service's today on unless the member chooses another day. */
export function usePlanStart(today: string | undefined): (plan: NutritionPlan) => PlanStart {
  const [timezone] = useState(resolvedIanaTimeZone);
  const [chosen, setChosen] = useState<{ today: string | undefined; date: string } | null>(null);
  const date = chosen && chosen.today === today ? chosen.date : (today ?? localIsoDate());
  const { mutate, isPending, error, variables } = useStartPlan();
  return (plan) => ({
    date,
    onChangeDate: (newDate) => setChosen({ today, date: newDate }),
    onStart: () => isPending || mutate({ planId: plan.id, start_date: date, timezone }),
    isPending,
    error: error && variables?.planId === plan.id ? nutritionPlanErrorMessage(error) : null,
  });
}
