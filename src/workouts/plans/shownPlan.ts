import { type WorkoutPlan } from './workoutPlanRecords';
import { findPendingWorkoutPlanId } from './workoutPlanRules';

type LoadedPlans = {
  /** Null if there is none. Here and below, undefined means not loaded. */
  active: WorkoutPlan | null | undefined;
  versions: readonly WorkoutPlan[] | undefined;
  pending: WorkoutPlan | undefined;
  /** The plan that was just generated. It shows instead of the active one. */
  generatedId: string | null;
  selectedId: string | null;
  selected: WorkoutPlan | undefined;
};

/** Selects the version that the page shows: the member's choice, or else the current plan. */
export function shownPlan({ versions, pending, generatedId, selectedId, selected, ...loaded }: LoadedPlans) {
  // An active plan can only be replaced, not removed. So if the history contains one, an `active` of null is outdated.
  // A plan that has ended keeps the status "active", but not `is_active`.
  const newlyActive =
    loaded.active === null ? versions?.find(({ is_active, status }) => is_active && status === 'active') : undefined;
  // The history may list its plans without their days; such a plan isn't loaded yet.
  const active = newlyActive ? (newlyActive.days.length > 0 ? newlyActive : undefined) : loaded.active;
  const pendingId = findPendingWorkoutPlanId(versions ?? []);
  const isPendingShown = pendingId !== null && (active === null || pendingId === generatedId);
  // Without an active plan, `current` is undefined until `versions` has loaded, because they may include a pending
  // plan.
  const current = isPendingShown ? pending : active === null && !versions ? undefined : active;
  const isOlder = selected && selected.status !== 'active' && selected.status !== 'pending_review';
  return {
    active,
    pendingId,
    isPendingShown,
    current,
    currentId: isPendingShown ? pendingId : ((active ?? newlyActive)?.id ?? null),
    plan: selectedId === null ? current : selected,
    /** An older version, shown read-only. */
    historical: selectedId !== null && isOlder === true,
  };
}
