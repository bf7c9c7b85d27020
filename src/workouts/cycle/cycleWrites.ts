/*
 * Sends the member's check-in, feedback and exercise replacements. Each hook gives `useWrite` a
 * function that turns an input into a request and the work to do once it has succeeded. The two
 * saves put the service's answer into the query cache, so the page shows it without another
 * request.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { workoutKeys } from '@/shell/queries/queryKeys';
import { useWrite } from '@/shell/queries/useWrite';
import { type WorkoutPlan } from '../plans/workoutPlanRecords';
import { WorkoutPlanPdfStore } from '../tools/WorkoutPlanPdfStore';
import { useCycleApi } from './cycleQueries';
import {
  type CompletionFeedbackInput,
  type ExerciseReplacementInput,
  type WeeklyCheckInInput,
} from './workoutCycleRecords';

export function useSaveWeeklyCheckIn(cycleId: string, onSaved: () => void) {
  const api = useCycleApi();
  const queryClient = useQueryClient();
  return useWrite((input: WeeklyCheckInInput) => ({
    send: () => api.saveWeeklyCheckIn(input),
    isRepeatable: true,
    onDone(saved) {
      // The cache is filled before `onSaved` runs, so the caller already finds the new answers
      // there when it closes its form.
      queryClient.setQueryData(workoutKeys.weeklyCheckIn(cycleId), saved);
      onSaved();
    },
  }));
}

export function useSaveCompletionFeedback(cycleId: string | undefined, onSaved: () => void) {
  const api = useCycleApi();
  const queryClient = useQueryClient();
  return useWrite((input: CompletionFeedbackInput) => ({
    send: () => api.saveCompletionFeedback(input),
    isRepeatable: true,
    onDone(saved) {
      // The fallback has to match the one in `useCompletionFeedback`, or the answer would end up
      // under a key that nobody reads.
      queryClient.setQueryData(workoutKeys.completionFeedback(cycleId ?? 'unavailable'), saved);
      onSaved();
    },
  }));
}

export function useReplaceExercise() {
  const api = useCycleApi();
  const userId = useMobileAuth().user?.id ?? '';
  const queryClient = useQueryClient();
  return useWrite((input: ExerciseReplacementInput) => ({
    send: () => api.recordReplacement(input),
    isRepeatable: true,
    onDone() {
      // A replacement for this time only leaves the plan as it is, so the stored PDF stays valid.
      if (input.scope !== 'persistent') return;
      // A persistent replacement changes the plan, so the PDF stored on the phone is outdated.
      const planId = queryClient.getQueryData<WorkoutPlan>(workoutKeys.plan('active'))?.id;
      if (planId) new WorkoutPlanPdfStore(userId).remove(planId).catch(() => undefined);
    },
  }));
}
