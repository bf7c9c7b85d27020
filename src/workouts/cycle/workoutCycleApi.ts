/*
 * Maps operations on the current workout cycle to HTTP requests sent through the `request`
 * function it is given. The cycle, the check-in and the feedback pass through `cycleRecord`, which
 * checks the reply for a few named fields; session actions and replacements return the reply as it
 * comes. The week display is a separate calculation on a loaded cycle.
 */
import { checkedRecord } from '@/core/checkedReply';
import { pathId } from '@/core/pathId';
import { optionalRead } from '@/session/optionalRead';
import { type SessionRequest } from '@/session/transport/nativeTransport';
import {
  type CompletionFeedbackContext,
  type CompletionFeedbackInput,
  type ExerciseReplacementInput,
  type WeeklyCheckIn,
  type WeeklyCheckInInput,
  type WorkoutCycle,
  type WorkoutCycleStart,
} from './workoutCycleRecords';

const CURRENT = '/api/v1/workout-cycles/current';

export function createWorkoutCycleApi(request: SessionRequest) {
  /** Creates a function that sends a request and checks that the response has the `needed` fields. */
  const cycleRecord =
    <Reply>(name: string, needed: readonly (keyof Reply)[]) =>
    async (path: string, method = 'GET', body?: object) =>
      checkedRecord<Reply>(name, await request({ path, method, body }), needed);
  const cycle = cycleRecord<WorkoutCycle>('workout cycle', ['cycle_id', 'workout_plan_id']);
  const checkIn = cycleRecord<WeeklyCheckIn>('weekly check-in', ['week_number']);
  const feedback = cycleRecord<CompletionFeedbackContext>('completion feedback', ['is_due']);
  // The session id goes through `pathId` before it becomes a path segment. Completing and skipping
  // send no body; rescheduling sends the new date.
  const act = (sessionId: string, action: string, body?: object) =>
    request({ path: `${CURRENT}/sessions/${pathId(sessionId)}/${action}`, method: 'POST', body });

  return {
    // `optionalRead` is given the promise, not an awaited result, so a failed request reaches it
    // as a rejection.
    getCurrent: () => optionalRead(cycle(CURRENT)),
    start: (body: WorkoutCycleStart) => cycle('/api/v1/workout-cycles/start', 'POST', body),
    completeSession: (sessionId: string) => act(sessionId, 'complete'),
    skipSession: (sessionId: string) => act(sessionId, 'skip'),
    rescheduleSession: (sessionId: string, body: { scheduled_date: string }) => act(sessionId, 'reschedule', body),
    getWeeklyCheckIn: () => optionalRead(checkIn(`${CURRENT}/weekly-check-in`)),
    saveWeeklyCheckIn: (input: WeeklyCheckInInput) => checkIn(`${CURRENT}/weekly-check-in`, 'PUT', input),
    getCompletionFeedback: () => optionalRead(feedback(`${CURRENT}/completion-feedback`)),
    saveCompletionFeedback: (input: CompletionFeedbackInput) =>
      feedback(`${CURRENT}/completion-feedback`, 'PUT', input),
    recordReplacement: (input: ExerciseReplacementInput) =>
      request({ path: `${CURRENT}/replacements`, method: 'POST', body: input }),
  };
}

/**
 * The last week already counts as the end: week 8 of 8 gives `isAtEnd` true, week 7 of 8 gives
 * false.
 */
export const workoutCycleWeekDisplay = ({ current_week, duration_weeks }: WorkoutCycle) => ({
  currentWeek: current_week,
  durationWeeks: duration_weeks,
  isAtEnd: current_week >= duration_weeks,
});
