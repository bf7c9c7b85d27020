import { type WorkoutPlan } from './workoutPlanRecords';
import { findPendingWorkoutPlanId } from './workoutPlanRules';

type LoadedPlans = {
  /** Null for none, undefined while unknown; so for all of them. */
  active: WorkoutPlan | null | undefined;
  versions: readonly WorkoutPlan[] | undefined;
  pending: WorkoutPlan | undefined;
  /** The plan that was just made: it shows although an earlier one is active, for as long as it waits for the coach. */
  madeId: string | null;
  selectedId: string | null;
  selected: WorkoutPlan | undefined;
};

/** Which version the page is about: the one that the member chose, else the newest that counts. */
export function shownPlan({ versions, pending, madeId, selectedId, selected, ...loaded }: LoadedPlans) {
  // An active plan only ever gives way to another: beside an active version "none" is the older answer of the two.
  const activeVersion = versions?.find(({ status }) => status === 'active');
  const active = loaded.active === null ? (activeVersion ?? null) : loaded.active;
  const pendingId = findPendingWorkoutPlanId(versions ?? []);
  const isPendingShown = pendingId !== null && (active === null || pendingId === madeId);
  // Without an active plan nothing is known before the others are: one of them may wait for the coach.
  const current = isPendingShown ? pending : active === null && !versions ? undefined : active;
  const isOlder = selected && selected.status !== 'active' && selected.status !== 'pending_review';
  return {
    pendingId,
    isPendingShown,
    current,
    currentId: isPendingShown ? pendingId : (active?.id ?? null),
    plan: selectedId === null ? current : selected,
    /** An older version, only to look at. */
    historical: selectedId !== null && isOlder === true,
  };
}
