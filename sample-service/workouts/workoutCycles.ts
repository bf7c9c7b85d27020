/*
 * Keeps the workout cycles: the dated run of a plan with its sessions, check-ins, feedback and
 * temporary replacements. All methods share one list of cycles in memory, which is filled from the
 * sample lives when the service opens and extended by `start`. Most methods find their cycle
 * through the member's active plan, so a cycle drops out of reach when its plan is no longer
 * active, except for the history in `sessions` and `checkIns`. Status, current week and due
 * feedback are derived from the sessions and the clock on each call.
 */
import { korvantaWeekdayFromIsoDate } from '@/core/calendar/tehranTime';
import { getPrimaryTrainingWeekdayPreset, preferredWeekdays } from '@/core/profile/profileOptions';
import {
  type CompletionFeedbackContext,
  type CompletionFeedbackInput,
  type ExerciseReplacementInput,
  type WeeklyCheckIn,
  type WeeklyCheckInInput,
  type WorkoutCycle,
  type WorkoutCycleStart,
} from '@/workouts/cycle/workoutCycleRecords';
import { type WorkoutPlan, type WorkoutPlanExercise } from '@/workouts/plans/workoutPlanRecords';
import { type ProgramTimelineSession } from '@/workouts/timeline/programTimelineRecords';
import { addDays, dateAt, DAY, daysBetween, HOME_TIME_ZONE } from '../days';
import { lives } from '../lives/lives';
import { planIds } from '../lives/planIds';
import { conflict, invalidFields, notFound } from '../problem';
import { openProfiles } from '../profile-onboarding/profiles';
import { sampleId } from '../sampleId';
import { type ServiceContext } from '../serviceContext';
import { openExercises } from './exercises';
import { withExercise } from './programs';
import { openWorkoutPlans } from './workoutPlans';

export type CycleSession = ProgramTimelineSession & {
  state: 'open' | 'completed' | 'skipped';
  /**
   * Null as long as the session is open; set together with the state.
   */
  finished_at: string | null;
  /** Whether the member has rescheduled the session. */
  isMoved: boolean;
};

export type Cycle = {
  id: string;
  memberId: string;
  planId: string;
  startDate: string;
  /**
   * Decides when a new day begins for this cycle, whatever timezone a later request comes from.
   */
  timeZone: string;
  weeks: number;
  /** In the order of the plan, even if rescheduled. */
  sessions: CycleSession[];
  /**
   * By week number, with at most one for each week.
   */
  checkIns: Map<number, WeeklyCheckIn>;
  feedback: CompletionFeedbackInput | null;
  /** For one session only: the id of the replacement by the id of the planned exercise. */
  replacements: Map<string, string>;
};

/**
 * The days of a week with a session, counted from the start date: the weekdays that the member chose, or else the
 * recommended ones, and others only if the plan has more days.
 */
function sessionOffsets(count: number, startDate: string, weekdays: readonly number[] | null): number[] {
  const first = korvantaWeekdayFromIsoDate(startDate);
  const recommended = getPrimaryTrainingWeekdayPreset(count);
  // Turns weekdays into days after the start. If the cycle starts on weekday 2, the weekdays 0, 2
  // and 4 become 5, 0 and 2, sorted 0, 2, 5. Sorting without a comparison function works because
  // these are single digits.
  const chosen = (weekdays ?? recommended ?? []).map((weekday) => (weekday - first + 7) % 7).toSorted();
  // The others follow the same pattern, but from the start date on.
  return [...new Set([...chosen, ...(recommended ?? preferredWeekdays)])].slice(0, count).toSorted();
}

function datedSessions(cycleId: string, plan: WorkoutPlan, startDate: string, weekdays: readonly number[] | null) {
  // Gives one offset for each day of the plan, and the same offsets apply in every week.
  const offsets = sessionOffsets(plan.days.length, startDate, weekdays);
  // With the offsets 0, 2 and 5, the third session of the second week is 7 + 5 = 12 days after the
  // start. Session numbers begin at 1 again each week.
  return Array.from({ length: plan.plan_duration_weeks }, (_, week) =>
    plan.days.map((day, index): CycleSession => ({
      id: sampleId('session', cycleId, week, index),
      week_number: week + 1,
      session_number: index + 1,
      title_fa: day.title_fa,
      title_en: day.title_en,
      scheduled_date: addDays(startDate, week * 7 + offsets[index]!),
      workout_day_id: day.id,
      state: 'open',
      finished_at: null,
      isMoved: false,
    })),
  ).flat();
}

const usualCheckIn: WeeklyCheckInInput = {
  sessions_completed: 0,
  perceived_difficulty: 'appropriate',
  recovery_rating: 'good',
  has_pain_or_limitation: false,
  pain_follow_up: null,
  note_optional: null,
};

/**
 * All former sample cycles share this object. `saveFeedback` puts a new object in its place and
 * must not change this one.
 */
const usualFeedback: CompletionFeedbackInput = {
  overall_difficulty: 'appropriate',
  overall_recovery: 'good',
  overall_satisfaction: 'satisfied',
  strength_progress: 'improved',
  muscle_progress: 'improved',
  endurance_progress: 'unchanged',
  energy_progress: 'improved',
  performance_changes: null,
  pain_or_limitation_feedback: null,
  note_optional: null,
};

/**
 * Removes the fields that only the service uses. A new internal field of `CycleSession` has to be
 * removed here too, or it will appear in responses.
 */
export const sessionRecord = ({
  state: _,
  finished_at: __,
  isMoved: ___,
  ...session
}: CycleSession): ProgramTimelineSession => session;

/** The cycles of everyone's active and former plans. */
export function openWorkoutCycles(context: ServiceContext) {
  const { now } = context;
  const plans = context.shared(openWorkoutPlans);
  const profiles = context.shared(openProfiles);
  const exercises = context.shared(openExercises);
  // Sample start dates are counted back from this moment. They stay fixed afterwards, while
  // `today` moves on with the clock.
  const openedAt = now();

  // This and `weekOf` have to be defined above the list of cycles, because filling the list calls
  // them at once through `lived`. `newCycle` and `lived` are function declarations and may follow
  // later.
  const today = ({ timeZone }: Cycle) => dateAt(now(), timeZone);

  /** The current week: 1 before the start, and the last one after the end. */
  const weekOf = (cycle: Cycle) =>
    Math.min(cycle.weeks, Math.max(1, Math.floor(daysBetween(cycle.startDate, today(cycle)) / 7) + 1));

  /** Oldest first for each member. */
  const cycles = lives.flatMap(({ person, workoutPlans }) =>
    workoutPlans.flatMap(({ startedDaysAgo }, index) => {
      const plan = plans.byId(planIds('workout', person.id, index).planId);
      // A plan that was never started has no cycle until the member calls `start`.
      if (!plan || startedDaysAgo === null) return [];
      const startDate = dateAt(openedAt - startedDaysAgo * DAY);
      return lived(newCycle(person.id, plan, startDate, HOME_TIME_ZONE), plan.is_active);
    }),
  );

  // The id comes from the plan's id, so a plan can have one cycle only; `start` refuses a second
  // one.
  function newCycle(memberId: string, plan: WorkoutPlan, startDate: string, timeZone: string): Cycle {
    const id = sampleId('cycle', plan.id);
    // Read once, at creation. Weekdays that the member changes later don't move existing sessions.
    const weekdays = profiles.byId(memberId).training?.preferred_weekdays ?? null;
    return {
      id,
      memberId,
      planId: plan.id,
      startDate,
      timeZone,
      weeks: plan.plan_duration_weeks,
      sessions: datedSessions(id, plan, startDate, weekdays),
      checkIns: new Map(),
      feedback: null,
      replacements: new Map(),
    };
  }

  /** Fills in the past of a sample cycle: its sessions (about every ninth was skipped), check-ins and feedback. */
  function lived(cycle: Cycle, isCurrent: boolean): Cycle {
    const date = today(cycle);
    cycle.sessions.forEach((session, index) => {
      // Today's session stays open, so the member still has something to do.
      if (session.scheduled_date >= date) return;
      // Skips the indexes 6, 15, 24 and so on.
      session.state = index % 9 === 6 ? 'skipped' : 'completed';
      session.finished_at = `${session.scheduled_date}T15:30:00.000Z`;
    });
    // Stops before the current week, so that its check-in is still to be made. The sessions must
    // be filled in first, because their completed ones are counted here.
    for (let week = 1; week < weekOf(cycle); week += 1) {
      const done = cycle.sessions.filter(({ week_number, state }) => week_number === week && state === 'completed');
      // The varied ratings make weeks differ: week 3 is hard with average recovery, week 4
      // appropriate with good recovery, and week 6 hard with good recovery.
      cycle.checkIns.set(week, {
        ...usualCheckIn,
        week_number: week,
        sessions_completed: done.length,
        perceived_difficulty: week % 3 === 0 ? 'hard' : 'appropriate',
        recovery_rating: week % 4 === 3 ? 'average' : 'good',
      });
    }
    // The current cycle has no feedback yet, so the member can still give it.
    if (!isCurrent) cycle.feedback = usualFeedback;
    return cycle;
  }

  // Skipped sessions count as done with, so a cycle can finish without every session being
  // trained.
  const isFinished = ({ sessions }: Cycle) => sessions.every(({ state }) => state !== 'open');
  // Feedback is also due once the time is over, even with open sessions: for 4 weeks, from 28 days
  // after the start.
  const isFeedbackDue = (cycle: Cycle) =>
    isFinished(cycle) || daysBetween(cycle.startDate, today(cycle)) >= cycle.weeks * 7;

  /** The cycle of the active plan. */
  function currentCycle(memberId: string): Cycle | undefined {
    // Undefined without an active plan, which matches no cycle.
    const planId = plans.active(memberId)?.id;
    return cycles.find((cycle) => cycle.memberId === memberId && cycle.planId === planId);
  }

  // For methods that can't work without a cycle; `current` returns null instead.
  function requireCycle(memberId: string): Cycle {
    const cycle = currentCycle(memberId);
    if (!cycle) throw notFound('The cycle', 'WORKOUT_ACTIVE_CYCLE_NOT_FOUND');
    return cycle;
  }

  // The start is given as midnight at the offset +03:30, which is 20:30 UTC on the day before.
  const record = (cycle: Cycle): WorkoutCycle => ({
    cycle_id: cycle.id,
    workout_plan_id: cycle.planId,
    status: isFinished(cycle) ? 'completed' : 'active',
    current_week: weekOf(cycle),
    duration_weeks: cycle.weeks,
    started_at: new Date(`${cycle.startDate}T00:00:00+03:30`).toISOString(),
  });

  // Searches the current cycle only, so sessions of other members or former plans are not found.
  // The returned objects are the stored ones, and callers change them directly.
  function openSession(memberId: string, sessionId: string) {
    const cycle = requireCycle(memberId);
    const session = cycle.sessions.find(({ id }) => id === sessionId);
    if (!session) throw notFound('The session', 'WORKOUT_SESSION_NOT_FOUND');
    if (session.state !== 'open') throw conflict('The session is finished.', 'WORKOUT_SESSION_ALREADY_FINISHED');
    return { cycle, session };
  }

  function feedbackContext(cycle: Cycle): CompletionFeedbackContext {
    return {
      is_due: isFeedbackDue(cycle),
      feedback: cycle.feedback,
      duration_weeks: cycle.weeks,
      current_week: weekOf(cycle),
    };
  }

  return {
    currentCycle,
    isFinished,
    current(memberId: string): WorkoutCycle | null {
      const cycle = currentCycle(memberId);
      return cycle ? record(cycle) : null;
    },
    /** Of all cycles, oldest first. */
    sessions: (memberId: string): CycleSession[] =>
      cycles.filter((cycle) => cycle.memberId === memberId).flatMap((cycle) => cycle.sessions),
    // Saving a week again keeps its place, because a map retains the position of an existing key.
    checkIns: (memberId: string): WeeklyCheckIn[] =>
      cycles.filter((cycle) => cycle.memberId === memberId).flatMap((cycle) => [...cycle.checkIns.values()]),

    start(memberId: string, { workout_plan_id, start_date, timezone }: WorkoutCycleStart): WorkoutCycle {
      const plan = plans.active(memberId);
      // Also refuses members without an active plan, since undefined never equals the requested
      // id.
      if (plan?.id !== workout_plan_id) throw conflict('The plan is not active.', 'WORKOUT_PLAN_NOT_EXECUTABLE');
      if (currentCycle(memberId)) throw conflict('The plan has started.', 'WORKOUT_CYCLE_ALREADY_STARTED');
      // Counted from today in the timezone of the request, which the cycle then keeps. Both 0
      // (today) and 365 are accepted.
      const distance = daysBetween(dateAt(now(), timezone), start_date);
      if (distance < 0 || distance > 365) {
        const message = 'A day from today on, within a year, expected';
        throw invalidFields([{ field: 'start_date', code: 'range', message }], 'WORKOUT_CYCLE_INPUT_INVALID');
      }
      const cycle = newCycle(memberId, plan, start_date, timezone);
      // Added at the end, which keeps each member's cycles in order from oldest to newest.
      cycles.push(cycle);
      return record(cycle);
    },

    finish(memberId: string, sessionId: string, state: 'completed' | 'skipped') {
      const { cycle, session } = openSession(memberId, sessionId);
      // Today's and overdue sessions may be finished. To train earlier, the member first has to
      // move the session to today.
      if (session.scheduled_date > today(cycle)) {
        throw conflict('The day of this session has not come.', 'WORKOUT_SESSION_NOT_ACTIONABLE');
      }
      Object.assign(session, { state, finished_at: new Date(now()).toISOString() });
      // A replacement for one time ends with the session that contains the exercise, even if that
      // session was skipped. Other days keep theirs.
      const trained = plans.active(memberId)?.days.find(({ id }) => id === session.workout_day_id);
      trained?.exercises.forEach(({ id }) => cycle.replacements.delete(id));
    },

    reschedule(memberId: string, sessionId: string, date: string) {
      const { cycle, session } = openSession(memberId, sessionId);
      // Must come before the other checks: an overdue session would fail the next one with its own
      // date, and an open one would conflict with itself.
      if (session.scheduled_date === date) return;
      if (date < today(cycle)) {
        throw invalidFields(
          [{ field: 'scheduled_date', code: 'range', message: 'A day from today on expected' }],
          'WORKOUT_CYCLE_INPUT_INVALID',
        );
      }
      // A skipped session leaves its day free, but a completed one still occupies it.
      if (cycle.sessions.some(({ scheduled_date, state }) => scheduled_date === date && state !== 'skipped')) {
        throw conflict('Another session is on this day.', 'WORKOUT_SESSION_DATE_CONFLICT');
      }
      // The session keeps its week number and its place in the list, so readers that need date
      // order must sort.
      Object.assign(session, { scheduled_date: date, isMoved: true });
    },

    checkIn(memberId: string): WeeklyCheckIn {
      const cycle = requireCycle(memberId);
      // Before the start this looks at week 1, and after the end at the last week.
      const saved = cycle.checkIns.get(weekOf(cycle));
      if (!saved) throw notFound('The check-in of this week', 'WORKOUT_WEEKLY_CHECKIN_NOT_FOUND');
      return saved;
    },
    saveCheckIn(memberId: string, input: WeeklyCheckInInput): WeeklyCheckIn {
      const cycle = requireCycle(memberId);
      // Only builds the error. The callers throw it, which lets TypeScript see that the code ends
      // there.
      const refuse = (field: string, message: string) =>
        invalidFields([{ field, code: 'invalid', message }], 'WORKOUT_CHECKIN_INVALID');
      const days = plans.active(memberId)?.days ?? [];
      const exerciseId = input.pain_follow_up?.workout_plan_exercise_id;
      // Without this check the answer would be saved under week 1, because `weekOf` never goes
      // below it.
      if (cycle.startDate > today(cycle)) throw refuse('week_number', 'The cycle has not begun');
      if (input.sessions_completed > days.length) throw refuse('sessions_completed', 'More than a week has');
      // Both must be present or both absent: pain without details is refused, and so are details
      // without pain.
      if (input.has_pain_or_limitation !== (input.pain_follow_up !== null)) {
        throw refuse('pain_follow_up', 'Goes with pain or a limitation');
      }
      if (exerciseId && !days.some(({ exercises }) => exercises.some(({ id }) => id === exerciseId))) {
        throw refuse('pain_follow_up.workout_plan_exercise_id', 'Not in the plan');
      }
      // The week comes from the clock and not from the input. A second check-in in the same week
      // overwrites the first.
      const saved = { ...input, week_number: weekOf(cycle) };
      cycle.checkIns.set(saved.week_number, saved);
      return saved;
    },

    feedback: (memberId: string) => feedbackContext(requireCycle(memberId)),
    saveFeedback(memberId: string, input: CompletionFeedbackInput): CompletionFeedbackContext {
      const cycle = requireCycle(memberId);
      if (!isFeedbackDue(cycle)) throw conflict('The cycle is not complete.', 'WORKOUT_CYCLE_NOT_COMPLETE');
      // Replaces earlier feedback as a whole, so it can be sent again.
      cycle.feedback = input;
      return feedbackContext(cycle);
    },

    replace(memberId: string, { workout_plan_exercise_id, replacement_exercise_id, scope }: ExerciseReplacementInput) {
      const cycle = requireCycle(memberId);
      // Searches all days of the active plan. Ids belong to the place in the plan, so they still
      // match after an exercise was replaced.
      const planned = plans
        .active(memberId)
        ?.days.flatMap(({ exercises }) => exercises)
        .find(({ id }) => id === workout_plan_exercise_id);
      if (!planned) throw notFound('The exercise', 'WORKOUT_CYCLE_EXERCISE_NOT_FOUND');
      // The planned exercise is allowed too: it may be chosen back, and a retried permanent replacement sends it again.
      if (![planned, ...planned.alternatives].some(({ exercise }) => exercise.id === replacement_exercise_id)) {
        throw conflict('Only an alternative of the plan may take its place.', 'WORKOUT_REPLACEMENT_NOT_ALLOWED');
      }
      // The plan itself stays unchanged, and `withReplacements` applies the entry when the plan is
      // read.
      if (scope === 'this_time') {
        cycle.replacements.set(planned.id, replacement_exercise_id);
      } else {
        // A temporary replacement left in place would hide the permanent one until the next
        // session.
        cycle.replacements.delete(planned.id);
        plans.replaceExercise(memberId, planned.id, replacement_exercise_id);
      }
    },
    /** The plan with the exercises that are replaced for the next session only. */
    withReplacements(plan: WorkoutPlan): WorkoutPlan {
      // Former plans match no cycle here and are returned with their own exercises.
      const cycle = cycles.find(({ planId }) => plan.is_active && planId === plan.id);
      const replaced = (planned: WorkoutPlanExercise) => {
        const replacement = exercises.byId(cycle?.replacements.get(planned.id) ?? '');
        return replacement ? withExercise(planned, replacement) : planned;
      };
      // Builds new days and leaves the stored plan alone, so the planned exercise returns as soon
      // as `finish` deletes the replacement.
      return { ...plan, days: plan.days.map((day) => ({ ...day, exercises: day.exercises.map(replaced) })) };
    },
  };
}
