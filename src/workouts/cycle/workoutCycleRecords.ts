/**
 * Describes the data exchanged with the workout-cycle service: the cycle itself, the weekly
 * check-in, the feedback at the end and exercise replacements. The `Input` types are what the app
 * sends, while `WeeklyCheckIn` and `CompletionFeedbackContext` are what it reads back. Field names
 * are in snake case because the API module passes these objects on without mapping them.
 */
export type WorkoutCycle = {
  cycle_id: string;
  workout_plan_id: string;
  /** "active"; any other value means finished. */
  status: string;
  current_week: number;
  duration_weeks: number;
  started_at: string;
};

export type WorkoutCycleStart = {
  /** YYYY-MM-DD. */
  start_date: string;
  timezone: string;
  workout_plan_id: string;
};

export type PerceivedDifficulty = 'too_easy' | 'easy' | 'appropriate' | 'hard' | 'too_hard';
export type RecoveryRating = 'good' | 'average' | 'poor';
export type Satisfaction = 'very_dissatisfied' | 'dissatisfied' | 'neutral' | 'satisfied' | 'very_satisfied';
export type ProgressRating = 'declined' | 'unchanged' | 'improved';

type PainFollowUp = { workout_plan_exercise_id: string; note_optional: string | null };

export type WeeklyCheckInInput = {
  sessions_completed: number;
  perceived_difficulty: PerceivedDifficulty;
  recovery_rating: RecoveryRating;
  has_pain_or_limitation: boolean;
  pain_follow_up: PainFollowUp | null;
  /**
   * The type allows no text here: a weekly check-in is sent with a null note.
   */
  note_optional: null;
};

/**
 * Derived from the input, so a field added there is expected in the reply too, unless it is also
 * omitted here.
 */
export type WeeklyCheckIn = Omit<WeeklyCheckInInput, 'note_optional'> & { week_number: number };

export type CompletionFeedbackInput = {
  overall_difficulty: PerceivedDifficulty;
  overall_recovery: RecoveryRating;
  overall_satisfaction: Satisfaction;
  strength_progress: ProgressRating;
  muscle_progress: ProgressRating;
  endurance_progress: ProgressRating;
  energy_progress: ProgressRating;
  performance_changes: string | null;
  pain_or_limitation_feedback: string | null;
  note_optional: string | null;
};

/** The saved answers, any of which may be missing. */
export type CompletionFeedback = { [Answer in keyof CompletionFeedbackInput]?: CompletionFeedbackInput[Answer] | null };

export type CompletionFeedbackContext = {
  /** Whether the feedback can be given now. */
  is_due: boolean;
  /**
   * Null means no saved answers. Otherwise the feedback counts as completed, unless the form has
   * unsaved edits.
   */
  feedback: CompletionFeedback | null;
  duration_weeks: number;
  current_week: number;
};

export type ExerciseReplacementReason =
  'equipment_unavailable' | 'uncomfortable' | 'pain_or_discomfort' | 'temporary_unavailable' | 'dislike' | 'other';

export type ExerciseReplacementInput = {
  workout_plan_exercise_id: string;
  replacement_exercise_id: string;
  reason: ExerciseReplacementReason;
  scope: 'this_time' | 'persistent';
};
