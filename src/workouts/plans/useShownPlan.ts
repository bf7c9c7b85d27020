import { useState } from 'react';
import { useConnectivityStatus } from '@/shell/connectivity/connectivityMonitor';
import { getMobileViewState, type MobileQueryResult } from '@/shell/connectivity/viewState';
import { shownPlan } from './shownPlan';
import { useActiveWorkoutPlan, useWorkoutPlan, useWorkoutPlanHistory } from './workoutPlanQueries';
import { type WorkoutPlan } from './workoutPlanRecords';
import { findPendingWorkoutPlanId } from './workoutPlanRules';

/** All versions of the member's plan as far as they are loaded, and the one that is shown. */
export function useShownPlan(linkedPlanId: string | null, generated: WorkoutPlan | undefined) {
  const connectivityStatus = useConnectivityStatus();
  const [selection, setSelection] = useState({ linkedPlanId, id: linkedPlanId });
  // A link that arrives while the page is open leads to its plan too.
  if (selection.linkedPlanId !== linkedPlanId) setSelection({ linkedPlanId, id: linkedPlanId });
  const selectedId = selection.id;

  const active = useActiveWorkoutPlan();
  const history = useWorkoutPlanHistory();
  const pendingId = findPendingWorkoutPlanId(history.data ?? []);
  const pending = useWorkoutPlan(pendingId, 'pending');
  const selected = useWorkoutPlan(selectedId, 'selected');
  const shown = shownPlan({
    active: active.data,
    pendingId,
    pending: pendingId ? pending.data : undefined,
    generated,
    selectedId,
    selected: selectedId ? selected.data : undefined,
  });

  const statusOf = (query: MobileQueryResult<unknown>) =>
    getMobileViewState(query, { connectivityStatus, context: 'workout' }).status;
  const isKnown = active.data !== undefined || Boolean(shown.current);
  const isWaitingForPending = selectedId === null && !generated && pendingId !== null && !active.data;
  const isLoading =
    statusOf(active) === 'loading' ||
    (!active.data && statusOf(history) === 'loading') ||
    (isWaitingForPending && statusOf(pending) === 'loading');

  return {
    ...shown,
    active,
    history,
    pending,
    selected,
    pendingId,
    selectedId,
    select: (id: string | null) => setSelection({ linkedPlanId, id: id === shown.currentId ? null : id }),
    /** "unknown" while nothing can be said of a plan, for want of an answer or a connection. */
    standing: isLoading ? ('loading' as const) : isKnown ? ('known' as const) : ('unknown' as const),
  };
}

export type ShownPlan = ReturnType<typeof useShownPlan>;
