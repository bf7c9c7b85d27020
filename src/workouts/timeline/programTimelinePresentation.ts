/*
 * Turns the service's timeline records into the values that screens show. Two maps translate the
 * service's state names, and a missing plan or the state `no_plan` gives a shared constant with
 * the state `none`. Optional fields that are absent become null, or an empty object for the
 * nutrient totals, so that screens have one empty case to handle.
 */
import {
  type NutrientTotals,
  type ProgramTimelineNutrition,
  type ProgramTimelineSession,
  type ProgramTimelineToday,
  type ProgramTimelineWorkout,
} from './programTimelineRecords';

export type ProgramTimelineWorkoutPresentation = {
  /** Undefined for a state that the app doesn't know. */
  state?: 'none' | 'ready' | 'scheduled' | 'today' | 'overdue' | 'rest' | 'legacy' | 'completed';
  /** Today's session, or an overdue one. */
  focusedSession: ProgramTimelineSession | null;
  nextSession: ProgramTimelineSession | null;
};

export type ProgramTimelineNutritionPresentation = {
  /**
   * Undefined for an unknown state, while the other fields keep their values.
   */
  state?: 'none' | 'pending_review' | 'ready' | 'scheduled' | 'active';
  absoluteDayNumber: number | null;
  dayId: string | null;
  nutrientTotals: NutrientTotals;
  selectedDayIndex: number | null;
};

type WorkoutState = ProgramTimelineWorkoutPresentation['state'];
type FocusedSession = 'today_session' | 'overdue_session';

/**
 * The second item names the workout field that holds the focused session. `completed_today` and
 * `cycle_completed` both give `completed`, but just the first has a session to focus on.
 */
const workoutStates = new Map<string, [state: WorkoutState, focused?: FocusedSession]>([
  ['ready_to_start', ['ready']],
  ['scheduled_start', ['scheduled']],
  ['workout_today', ['today', 'today_session']],
  ['overdue', ['overdue', 'overdue_session']],
  ['rest_day', ['rest']],
  ['legacy_cycle', ['legacy']],
  ['completed_today', ['completed', 'today_session']],
  ['cycle_completed', ['completed']],
]);

const nutritionStates = new Map<string, ProgramTimelineNutritionPresentation['state']>([
  ['pending_review', 'pending_review'],
  ['ready_to_start', 'ready'],
  ['scheduled_start', 'scheduled'],
  ['active', 'active'],
]);

const noWorkout: ProgramTimelineWorkoutPresentation = Object.freeze({
  state: 'none',
  focusedSession: null,
  nextSession: null,
});

/**
 * `Object.freeze` is shallow, so the totals inside need their own freeze. Callers share this
 * object.
 */
const noNutrition: ProgramTimelineNutritionPresentation = Object.freeze({
  state: 'none',
  absoluteDayNumber: null,
  dayId: null,
  nutrientTotals: Object.freeze({}),
  selectedDayIndex: null,
});

export function programTimelineWorkoutPresentation(
  workout: ProgramTimelineWorkout | null | undefined,
): ProgramTimelineWorkoutPresentation {
  if (!workout || workout.state === 'no_plan') return noWorkout;
  // An unknown state finds no entry, so both variables are undefined: `focusedSession` becomes
  // null, but `next_session` is still passed on.
  const [state, focused] = workoutStates.get(workout.state) ?? [];
  return {
    state,
    focusedSession: (focused && workout[focused]) ?? null,
    nextSession: workout.next_session ?? null,
  };
}

export function programTimelineNutritionPresentation(
  nutrition: ProgramTimelineNutrition | null | undefined,
): ProgramTimelineNutritionPresentation {
  if (!nutrition || nutrition.state === 'no_plan') return noNutrition;
  // `??` keeps zeros, so a `pattern_day_index` of 0 stays 0 and doesn't become null.
  return {
    state: nutritionStates.get(nutrition.state),
    absoluteDayNumber: nutrition.absolute_day_number ?? null,
    dayId: nutrition.day_id ?? null,
    nutrientTotals: nutrition.nutrient_totals ?? {},
    selectedDayIndex: nutrition.pattern_day_index ?? null,
  };
}

export const programTimelinePresentation = (today: ProgramTimelineToday | null | undefined) => ({
  localDate: today?.local_date ?? null,
  timezone: today?.timezone ?? null,
  workout: programTimelineWorkoutPresentation(today?.workout),
  nutrition: programTimelineNutritionPresentation(today?.nutrition),
});

/** An alias for the workout screens. */
export const workoutTimelinePresentation = programTimelineWorkoutPresentation;
