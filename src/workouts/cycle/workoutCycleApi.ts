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
  /** One record of the running cycle, read or written. */
  async function send<Reply>(name: string, path: string, method = 'GET', body?: object): Promise<Reply> {
    return checkedRecord<Reply>(name, await request({ path, method, body }));
  }
  const act = (sessionId: string, action: string, body?: object) =>
    request({ path: `${CURRENT}/sessions/${pathId(sessionId)}/${action}`, method: 'POST', body });

  return {
    getCurrent: () => optionalRead(send<WorkoutCycle>('workout cycle', CURRENT)),
    start: (body: WorkoutCycleStart) =>
      send<WorkoutCycle>('workout cycle', '/api/v1/workout-cycles/start', 'POST', body),
    completeSession: (sessionId: string) => act(sessionId, 'complete'),
    skipSession: (sessionId: string) => act(sessionId, 'skip'),
    rescheduleSession: (sessionId: string, body: { scheduled_date: string }) => act(sessionId, 'reschedule', body),
    getWeeklyCheckIn: () => optionalRead(send<WeeklyCheckIn>('weekly check-in', `${CURRENT}/weekly-check-in`)),
    saveWeeklyCheckIn: (input: WeeklyCheckInInput) =>
      send<WeeklyCheckIn>('weekly check-in', `${CURRENT}/weekly-check-in`, 'PUT', input),
    getCompletionFeedback: () =>
      optionalRead(send<CompletionFeedbackContext>('completion feedback', `${CURRENT}/completion-feedback`)),
    saveCompletionFeedback: (input: CompletionFeedbackInput) =>
      send<CompletionFeedbackContext>('completion feedback', `${CURRENT}/completion-feedback`, 'PUT', input),
    recordReplacement: (input: ExerciseReplacementInput) =>
      request({ path: `${CURRENT}/replacements`, method: 'POST', body: input }),
  };
}

export const workoutCycleWeekDisplay = ({ current_week, duration_weeks }: WorkoutCycle) => ({
  currentWeek: current_week,
  durationWeeks: duration_weeks,
  isAtEnd: current_week >= duration_weeks,
});
