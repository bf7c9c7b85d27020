import { useState } from 'react';
import { shownPlan } from './shownPlan';
import { useActiveWorkoutPlan, useWorkoutPlan, useWorkoutPlanHistory } from './workoutPlanQueries';
import { findPendingWorkoutPlanId } from './workoutPlanRules';

type Choice = { linkedPlanId: string | null; selectedId: string | null; madeId: string | null };

/** All versions of the member's plan as far as they are loaded, and the one that is shown. */
export function useShownPlan(linkedPlanId: string | null) {
  const [choice, setChoice] = useState<Choice>({ linkedPlanId, selectedId: linkedPlanId, madeId: null });
  // A link that arrives while the page is open leads to its plan too.
  if (choice.linkedPlanId !== linkedPlanId) setChoice({ ...choice, linkedPlanId, selectedId: linkedPlanId });
  const { selectedId, madeId } = choice;

  const active = useActiveWorkoutPlan();
  const history = useWorkoutPlanHistory();
  const pending = useWorkoutPlan(findPendingWorkoutPlanId(history.data ?? []), 'pending');
  const selected = useWorkoutPlan(selectedId, 'selected');
  const shown = shownPlan({
    active: active.data,
    versions: history.data,
    pending: pending.data,
    madeId,
    selectedId,
    selected: selected.data,
  });

  return {
    ...shown,
    active,
    history,
    pending,
    selected,
    selectedId,
    select(id: string | null) {
      // Whoever goes on with the active plan has done with the one just made, until its coach has answered.
      if (id !== null && id === active.data?.id) setChoice({ ...choice, selectedId: null, madeId: null });
      else setChoice({ ...choice, selectedId: id === shown.currentId ? null : id });
    },
    /** Shows the plan that was just made, whatever was open before. */
    showMade: (id: string) => setChoice((before) => ({ ...before, selectedId: null, madeId: id })),
  };
}

export type ShownPlan = ReturnType<typeof useShownPlan>;
