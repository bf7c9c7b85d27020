/*
 * Works out what a member's programme asks of them today. The entry function turns the current
 * time into a date in the caller's timezone and passes it to a workout half and a nutrition half.
 * The workout half reads the active plan and its cycle, sorts the open sessions around that date
 * and derives one state from them. Nothing is stored here, so the answer follows the cycle's
 * sessions as they are finished or moved.
 */
import {
  type ProgramTimelineNutrition,
  type ProgramTimelineToday,
  type ProgramTimelineWorkout,
} from '@/workouts/timeline/programTimelineRecords';
import { dateAt } from '../days';
import { type ServiceContext } from '../serviceContext';
import { type CycleSession, openWorkoutCycles, sessionRecord } from './workoutCycles';
import { openWorkoutPlans } from './workoutPlans';

type NutritionToday = (memberId: string, date: string) => ProgramTimelineNutrition;

/** The timeline's nutrition part, set by `nutrition-plans/paths.ts`: this folder can't import from there. */
export const openTimelineParts = (): { nutrition: NutritionToday } => ({ nutrition: () => ({ state: 'no_plan' }) });

function workoutToday(context: ServiceContext, memberId: string, date: string): ProgramTimelineWorkout {
  const plan = context.shared(openWorkoutPlans).active(memberId);
  const cycles = context.shared(openWorkoutCycles);
  const cycle = cycles.currentCycle(memberId);
  if (!plan) return { state: 'no_plan' };
  if (!cycle) return { state: 'ready_to_start', workout_plan_id: plan.id };

  // Rescheduled sessions keep their place in the plan, so the list must be sorted before each
  // `find` below can return the earliest match. ISO dates sort correctly as text.
  const open = cycle.sessions
    .filter(({ state }) => state === 'open')
    .toSorted((one, other) => one.scheduled_date.localeCompare(other.scheduled_date));
  const overdue = open.find(({ scheduled_date }) => scheduled_date < date);
  const dueToday = open.find(({ scheduled_date }) => scheduled_date === date);
  const doneToday = cycle.sessions.find(
    ({ state, scheduled_date }) => state === 'completed' && scheduled_date === date,
  );
  const next = open.find(({ scheduled_date }) => scheduled_date > date);
  const record = (session?: CycleSession) => (session ? sessionRecord(session) : null);

  const state = () => {
    // The order of these checks decides the state. When the last open session is completed today,
    // the answer is `cycle_completed`, not `completed_today`.
    if (cycle.startDate > date) return 'scheduled_start';
    if (cycles.isFinished(cycle)) return 'cycle_completed';
    // Today's session comes first. An overdue one waits for a rest day, because there is only one session a day.
    if (dueToday) return 'workout_today';
    if (doneToday) return 'completed_today';
    return overdue ? 'overdue' : 'rest_day';
  };
  return {
    state: state(),
    workout_plan_id: plan.id,
    start_date: cycle.startDate,
    today_session: record(dueToday ?? doneToday),
    overdue_session: record(overdue),
    next_session: record(next),
  };
}

/** The state of the member's workout and nutrition plans today, computed on every request. */
export function programTimeline(context: ServiceContext, memberId: string, timezone: string): ProgramTimelineToday {
  // Taken once, so that both halves describe the same day even if midnight passes in between.
  const local_date = dateAt(context.now(), timezone);
  return {
    local_date,
    timezone,
    workout: workoutToday(context, memberId, local_date),
    nutrition: context.shared(openTimelineParts).nutrition(memberId, local_date),
  };
}
