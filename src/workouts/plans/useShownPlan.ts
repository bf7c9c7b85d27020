import { useState } from 'react';
import { shownPlan } from './shownPlan';
import { useActiveWorkoutPlan, useWorkoutPlan, useWorkoutPlanHistory } from './workoutPlanQueries';
import { findPendingWorkoutPlanId } from './workoutPlanRules';

type Choice = { linkedPlanId: string | null; selectedId: string | null; generatedId: string | null };

/** The member's workout plans, and the one that the page shows. */
export function useShownPlan(linkedPlanId: string | null) {
  const [choice, setChoice] = useState<Choice>({ linkedPlanId, selectedId: linkedPlanId, generatedId: null });
  // A link that is opened while the page is mounted selects its plan too.
  if (choice.linkedPlanId !== linkedPlanId) setChoice({ ...choice, linkedPlanId, selectedId: linkedPlanId });
  const { selectedId, generatedId } = choice;

  const active = useActiveWorkoutPlan();
  const history = useWorkoutPlanHistory();
  const pending = useWorkoutPlan(findPendingWorkoutPlanId(history.data ?? []), 'pending');
  const selected = useWorkoutPlan(selectedId, 'selected');
  const shown = shownPlan({
    active: active.data,
    versions: history.data,
    pending: pending.data,
    generatedId,
    selectedId,
    selected: selected.data,
  });

  return {
    ...shown,
    active: { ...active, data: shown.active },
    history,
    pending,
    selected,
    selectedId,
    select(id: string | null) {
      // Clears `generatedId` too. Otherwise the page would still show the plan just generated, not the active one.
      if (id !== null && id === shown.active?.id) setChoice({ ...choice, selectedId: null, generatedId: null });
      else setChoice({ ...choice, selectedId: id === shown.currentId ? null : id });
    },
    /** Shows the plan just generated, whichever version was open. */
    showGenerated: (id: string) => setChoice((before) => ({ ...before, selectedId: null, generatedId: id })),
  };
}

export type ShownPlan = ReturnType<typeof useShownPlan>;
