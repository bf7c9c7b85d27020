import { useQueryClient } from '@tanstack/react-query';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { workoutKeys } from '@/shell/queries/queryKeys';
import { type Deed, useWrite } from '@/shell/queries/useWrite';
import { type WorkoutPlan } from '../plans/workoutPlanRecords';
import { WorkoutPlanPdfStore } from '../tools/WorkoutPlanPdfStore';
import { useCycleApi } from './cycleQueries';
import {
  type CompletionFeedbackInput,
  type ExerciseReplacementInput,
  type WeeklyCheckInInput,
} from './workoutCycleRecords';

/** The service counts these once, however often they come: the second reply tells what the lost one would have told. */
const repeatable = <Reply>(send: () => Promise<Reply>): Pick<Deed<Reply>, 'send' | 'proof'> => ({ send, proof: send });

export function useSaveWeeklyCheckIn(cycleId: string, onSaved: () => void) {
  const api = useCycleApi();
  const queryClient = useQueryClient();
  return useWrite((input: WeeklyCheckInInput) => ({
    ...repeatable(() => api.saveWeeklyCheckIn(input)),
    onDone(saved) {
      queryClient.setQueryData(workoutKeys.weeklyCheckIn(cycleId), saved);
      onSaved();
    },
  }));
}

export function useSaveCompletionFeedback(cycleId: string | undefined, onSaved: () => void) {
  const api = useCycleApi();
  const queryClient = useQueryClient();
  return useWrite((input: CompletionFeedbackInput) => ({
    ...repeatable(() => api.saveCompletionFeedback(input)),
    onDone(saved) {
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
    ...repeatable(async () => {
      await api.recordReplacement(input);
      return input;
    }),
    onDone() {
      if (input.scope !== 'persistent') return;
      // It has changed the plan, and the pages on the phone are those of the plan before.
      const planId = queryClient.getQueryData<WorkoutPlan>(workoutKeys.plan('active'))?.id;
      if (planId) new WorkoutPlanPdfStore(userId).remove(planId).catch(() => undefined);
    },
  }));
}
