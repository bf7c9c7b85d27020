/*
 * Deletes one plan on the server and, when that is done, clears what the phone holds of it: the
 * PDF, its entry in the cached history and its own cached query. The caller hears of it through
 * `onDeleted` last, when the caches no longer contain the plan.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { workoutKeys } from '@/shell/queries/queryKeys';
import { useWrite } from '@/shell/queries/useWrite';
import { WorkoutPlanPdfStore } from '../tools/WorkoutPlanPdfStore';
import { useWorkoutPlanApi } from './workoutPlanQueries';
import { type WorkoutPlan } from './workoutPlanRecords';

/** Deletes an old version, with its PDF on the phone. */
export function useDeletePlan(onDeleted: (plan: WorkoutPlan) => void) {
  const api = useWorkoutPlanApi();
  const queryClient = useQueryClient();
  const userId = useMobileAuth().user?.id ?? '';
  return useWrite((plan: WorkoutPlan) => ({
    send: () => api.deletePlan(plan.id),
    removes: true,
    onDone() {
      // A PDF that can't be deleted now is deleted at sign-out.
      new WorkoutPlanPdfStore(userId).remove(plan.id).catch(() => undefined);
      // Without a cached history, `plans` is undefined and so is the result, which leaves the
      // cache untouched.
      queryClient.setQueryData<WorkoutPlan[]>(workoutKeys.plans(), (plans) =>
        plans?.filter(({ id }) => id !== plan.id),
      );
      // Without `exact`, longer keys that start with this one would be removed too.
      queryClient.removeQueries({ queryKey: workoutKeys.plan(plan.id), exact: true });
      onDeleted(plan);
    },
  }));
}
