import { useState } from 'react';
import { localIsoDate, resolvedIanaTimeZone } from '@/core/calendar/tehranTime';
import { type NutritionPlan } from './nutritionPlanRecords';
import { useStartPlan } from './planWrites';

/** The start of whichever plan is shown, from the service's today on unless the member chooses another day. */
export function usePlanStart(today = localIsoDate()) {
  const [timezone] = useState(resolvedIanaTimeZone);
  const [chosen, setChosen] = useState<{ today: string; date: string } | null>(null);
  const date = chosen?.today === today ? chosen.date : today;
  const { run, running, isBusy, outcome } = useStartPlan();
  return (plan: NutritionPlan) => ({
    today,
    date,
    chooseDate: (newDate: string) => setChosen({ today, date: newDate }),
    start: () => run({ planId: plan.id, start_date: date, timezone }),
    isRunning: running !== undefined,
    isBusy,
    outcome: outcome?.input.planId === plan.id ? outcome : null,
  });
}

/** The member's way into a plan: from which day on, and what came of the last try. */
export type PlanStart = ReturnType<ReturnType<typeof usePlanStart>>;
