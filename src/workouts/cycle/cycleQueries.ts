import { type QueryClient, useMutation, useQueryClient } from '@tanstack/react-query';
import { writeOnce } from '@/core/errors/lostAnswers';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { useApi } from '@/session/useApi';
import { programTimelineKeys, workoutKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';
import { useWorkoutPlanApi } from '../plans/workoutPlanQueries';
import { type WorkoutPlan } from '../plans/workoutPlanRecords';
import { WorkoutPlanPdfStore } from '../tools/WorkoutPlanPdfStore';
import { createWorkoutCycleApi } from './workoutCycleApi';
import {
  type CompletionFeedbackInput,
  type ExerciseReplacementInput,
  type WeeklyCheckInInput,
  type WorkoutCycleStart,
} from './workoutCycleRecords';

export function useCurrentCycle({ enabled = true } = {}) {
  const api = useApi(createWorkoutCycleApi);
  return useQuery({ queryKey: workoutKeys.currentCycle(), queryFn: api.getCurrent, enabled });
}

/**
 * What a step in the cycle leaves behind: the day first, since the member acts on it; then the cycle, and the questions
 * that its weeks bring.
 */
async function refreshCycle(queryClient: QueryClient) {
  await queryClient.invalidateQueries({ queryKey: programTimelineKeys.all });
  await Promise.all(
    [workoutKeys.currentCycle(), workoutKeys.everyWeeklyCheckIn(), workoutKeys.everyCompletionFeedback()].map(
      (queryKey) => queryClient.invalidateQueries({ queryKey }),
    ),
  );
}

export function useStartCycle() {
  const api = useApi(createWorkoutCycleApi);
  const queryClient = useQueryClient();
  return useMutation({
    mutationFn: (start: WorkoutCycleStart) => api.start(start),
    onSuccess: (cycle) => {
      queryClient.setQueryData(workoutKeys.currentCycle(), cycle);
      return refreshCycle(queryClient);
    },
    // The answer may have got lost after the service had done its work.
    onError: () => void refreshCycle(queryClient),
  });
}

export type SessionAction =
  { kind: 'complete' | 'skip'; sessionId: string } | { kind: 'reschedule'; sessionId: string; date: string };

export function useSessionAction() {
  const api = useApi(createWorkoutCycleApi);
  const queryClient = useQueryClient();
  return useMutation({
    mutationFn: (action: SessionAction) => {
      const { kind, sessionId } = action;
      if (kind === 'reschedule') return api.rescheduleSession(sessionId, { scheduled_date: action.date });
      return kind === 'complete' ? api.completeSession(sessionId) : api.skipSession(sessionId);
    },
    onSuccess: () => refreshCycle(queryClient),
    onError: () => void refreshCycle(queryClient),
  });
}

export function useWeeklyCheckIn(cycleId: string) {
  const api = useApi(createWorkoutCycleApi);
  return useQuery({ queryKey: workoutKeys.weeklyCheckIn(cycleId), queryFn: api.getWeeklyCheckIn });
}

export function useSaveWeeklyCheckIn(cycleId: string) {
  const api = useApi(createWorkoutCycleApi);
  const queryClient = useQueryClient();
  return useMutation({
    mutationFn: (input: WeeklyCheckInInput) => api.saveWeeklyCheckIn(input),
    onSuccess: async (saved) => {
      const queryKey = workoutKeys.weeklyCheckIn(cycleId);
      // A fetch under way may not know of it yet and would take it back.
      await queryClient.cancelQueries({ queryKey });
      queryClient.setQueryData(queryKey, saved);
    },
  });
}

/** Without a cycle there is nothing to ask for. */
export function useCompletionFeedback(cycleId: string | undefined) {
  const api = useApi(createWorkoutCycleApi);
  return useQuery({
    queryKey: workoutKeys.completionFeedback(cycleId ?? 'unavailable'),
    queryFn: api.getCompletionFeedback,
    enabled: cycleId !== undefined,
  });
}

export function useSaveCompletionFeedback(cycleId: string | undefined) {
  const api = useApi(createWorkoutCycleApi);
  const queryClient = useQueryClient();
  return useMutation({
    mutationFn: (input: CompletionFeedbackInput) => api.saveCompletionFeedback(input),
    onSuccess: async (saved) => {
      const queryKey = workoutKeys.completionFeedback(cycleId ?? 'unavailable');
      await queryClient.cancelQueries({ queryKey });
      queryClient.setQueryData(queryKey, saved);
    },
  });
}

const isReplaced = (plan: WorkoutPlan | null, input: ExerciseReplacementInput) =>
  (plan?.days ?? [])
    .flatMap(({ exercises }) => exercises)
    .some(({ id, exercise }) => id === input.workout_plan_exercise_id && exercise.id === input.replacement_exercise_id);

export function useReplaceExercise() {
  const api = useApi(createWorkoutCycleApi);
  const { getActive } = useWorkoutPlanApi();
  const userId = useMobileAuth().user?.id ?? '';
  const queryClient = useQueryClient();
  return useMutation({
    mutationFn: (input: ExerciseReplacementInput) =>
      // Only a lasting one shows in the plan.
      writeOnce(
        () => api.recordReplacement(input),
        getActive,
        (plan) => input.scope === 'persistent' && isReplaced(plan, input),
      ),
    onSuccess: (_, { scope }) => {
      if (scope !== 'persistent') return;
      // It has changed the plan, and the pages on the phone are those of the plan before.
      const planId = queryClient.getQueryData<WorkoutPlan>(workoutKeys.plan('active'))?.id;
      if (planId) new WorkoutPlanPdfStore(userId).remove(planId).catch(() => undefined);
      void queryClient.invalidateQueries({ queryKey: workoutKeys.everyPlan() });
    },
  });
}
