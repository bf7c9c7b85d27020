import { useNavigation } from 'expo-router';
import { useEffect, useState } from 'react';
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
  const navigation = useNavigation();
  // What was chosen from the history ends when another tab opens. A page above this one changes nothing in the tabs.
  useEffect(
    () =>
      navigation.addListener('state', () => {
        if (navigation.isFocused()) return;
        setChoice((before) =>
          before.selectedId === before.linkedPlanId ? before : { ...before, selectedId: null, madeId: null },
        );
      }),
    [navigation],
  );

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
    select: (id: string | null) => setChoice({ ...choice, selectedId: id === shown.currentId ? null : id }),
    /** Shows the plan that was just made, whatever was open before. */
    showMade: (id: string) => setChoice((before) => ({ ...before, selectedId: null, madeId: id })),
  };
}

export type ShownPlan = ReturnType<typeof useShownPlan>;
