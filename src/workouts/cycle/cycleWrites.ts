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
  type WorkoutCycleStart,
} from './workoutCycleRecords';

/** The service counts these once, however often they come: the second reply tells what the lost one would have told. */
const repeatable = <Reply>(send: () => Promise<Reply>): Pick<Deed<Reply>, 'send' | 'proof'> => ({ send, proof: send });

export function useStartCycle() {
  const api = useCycleApi();
  return useWrite((start: WorkoutCycleStart) => ({
    send: () => api.start(start),
    async proof() {
      const cycle = await api.getCurrent();
      return cycle?.workout_plan_id === start.workout_plan_id ? cycle : null;
    },
  }));
}

export type SessionAction =
  { kind: 'complete' | 'skip'; sessionId: string } | { kind: 'reschedule'; sessionId: string; date: string };

/** With the label of the button that was pressed. */
type PressedAction = SessionAction & { label: string };

export function useSessionAction() {
  const api = useCycleApi();
  return useWrite((action: PressedAction) =>
    repeatable(async () => {
      const { sessionId } = action;
      if (action.kind === 'reschedule') await api.rescheduleSession(sessionId, { scheduled_date: action.date });
      else if (action.kind === 'complete') await api.completeSession(sessionId);
      else await api.skipSession(sessionId);
      return action;
    }),
  );
}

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
