import { type WorkoutPlan } from './workoutPlanRecords';

type LoadedPlans = {
  /** Null for none, undefined while unknown; so for all of them. */
  active: WorkoutPlan | null | undefined;
  pendingId: string | null;
  pending: WorkoutPlan | undefined;
  /** Just built, and shown from then on. */
  generated: WorkoutPlan | undefined;
  selectedId: string | null;
  selected: WorkoutPlan | undefined;
};

/** Which version the page is about: the one that the member chose, else the newest that counts. */
export function shownPlan({ active, pendingId, pending, generated, selectedId, selected }: LoadedPlans) {
  const fetched = active ?? (pendingId ? pending : active);
  // What has been fetched of the new plan since is newer than the answer that brought it.
  const current = generated ? ([active, pending].find((plan) => plan?.id === generated.id) ?? generated) : fetched;
  const currentId = current?.id ?? pendingId;
  const isOlder = selectedId !== null && ![currentId, active?.id, pendingId].includes(selectedId);
  return {
    current,
    currentId,
    plan: selectedId === null ? current : selected,
    /** An older version, only to look at. */
    historical: isOlder,
  };
}
