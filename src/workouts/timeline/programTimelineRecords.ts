export type ProgramTimelineSession = {
  id: string;
  week_number: number;
  session_number: number;
  title_fa: string;
  title_en: string;
  /** YYYY-MM-DD. */
  scheduled_date: string;
  workout_day_id: string;
};

export type ProgramTimelineWorkoutState =
  | 'no_plan'
  | 'ready_to_start'
  | 'scheduled_start'
  | 'workout_today'
  | 'overdue'
  | 'rest_day'
  | 'legacy_cycle'
  | 'completed_today'
  | 'cycle_completed';

export type ProgramTimelineWorkout = {
  /** The service may send states that the app doesn't know yet. */
  state: ProgramTimelineWorkoutState | (string & {});
  workout_plan_id?: string | null;
  start_date?: string | null;
  today_session?: ProgramTimelineSession | null;
  overdue_session?: ProgramTimelineSession | null;
  next_session?: ProgramTimelineSession | null;
};

export type NutrientTotals = Record<string, number>;

export type ProgramTimelineNutrition = {
  state: 'no_plan' | 'pending_review' | 'ready_to_start' | 'scheduled_start' | 'active' | (string & {});
  plan_id?: string | null;
  /** Counted from the start of the plan. */
  absolute_day_number?: number | null;
  day_id?: string | null;
  /** The day's index in the repeating week. */
  pattern_day_index?: number | null;
  nutrient_totals?: NutrientTotals | null;
  effective_today?: {
    nutrient_totals?: NutrientTotals | null;
    absolute_day_number?: number | null;
    pattern_day_index?: number | null;
  } | null;
};

/** Today's state of the member's plans. */
export type ProgramTimelineToday = {
  /** The date in the member's time zone, which the screens use as today. */
  local_date: string;
  timezone: string;
  workout?: ProgramTimelineWorkout | null;
  nutrition?: ProgramTimelineNutrition | null;
};
