/*
 * Converts the check-in and the completion feedback between the service's records and the forms
 * that members fill in. Forms have no nulls: a missing choice gets a default and a missing text is
 * empty, so inputs always have a value to show. On the way back, blank texts become null again. A
 * saved record read into a form and sent unchanged therefore keeps its answers, apart from trimmed
 * spaces and details that no longer apply.
 */
import {
  type CompletionFeedback,
  type CompletionFeedbackInput,
  type PerceivedDifficulty,
  type ProgressRating,
  type RecoveryRating,
  type Satisfaction,
  type WeeklyCheckIn,
  type WeeklyCheckInInput,
} from './workoutCycleRecords';

export type WeeklyCheckInForm = {
  sessionsCompleted: number;
  perceivedDifficulty: PerceivedDifficulty;
  recoveryRating: RecoveryRating;
  hasPainOrLimitation: boolean;
  /** Id of the planned exercise that hurt; empty for none. */
  affectedExerciseId: string;
  /**
   * Kept in the form even when the member switches the pain answer to no, so that switching back
   * doesn't lose the text. It just isn't sent then.
   */
  painNote: string;
};

export type CompletionFeedbackForm = {
  overallDifficulty: PerceivedDifficulty;
  overallRecovery: RecoveryRating;
  overallSatisfaction: Satisfaction;
  strengthProgress: ProgressRating;
  muscleProgress: ProgressRating;
  enduranceProgress: ProgressRating;
  energyProgress: ProgressRating;
  performanceChanges: string;
  painFeedback: string;
  note: string;
};

/**
 * The choices begin with valid answers, so a member can save without touching them. The exercise
 * is the exception: it has no default and is needed once pain is reported.
 */
export const emptyWeeklyCheckInForm: Readonly<WeeklyCheckInForm> = {
  sessionsCompleted: 0,
  perceivedDifficulty: 'appropriate',
  recoveryRating: 'good',
  hasPainOrLimitation: false,
  affectedExerciseId: '',
  painNote: '',
};

export const emptyCompletionFeedbackForm: Readonly<CompletionFeedbackForm> = {
  overallDifficulty: 'appropriate',
  overallRecovery: 'good',
  overallSatisfaction: 'neutral',
  strengthProgress: 'unchanged',
  muscleProgress: 'unchanged',
  enduranceProgress: 'unchanged',
  energyProgress: 'unchanged',
  performanceChanges: '',
  painFeedback: '',
  note: '',
};

/**
 * `||` and not `??`, because the trimmed text is never null but may be empty: '  ' gives null, '
 * کمر ' gives 'کمر'.
 */
const textOrNull = (text: string): string | null => text.trim() || null;

export function weeklyCheckInFormFromResponse(saved: WeeklyCheckIn | null): WeeklyCheckInForm {
  // Returns the shared constant and not a copy, so a changed form has to be a new object. Writing
  // into this one would change the defaults for everybody.
  if (!saved) return emptyWeeklyCheckInForm;
  return {
    sessionsCompleted: saved.sessions_completed,
    perceivedDifficulty: saved.perceived_difficulty,
    recoveryRating: saved.recovery_rating,
    hasPainOrLimitation: saved.has_pain_or_limitation,
    affectedExerciseId: saved.pain_follow_up?.workout_plan_exercise_id ?? '',
    painNote: saved.pain_follow_up?.note_optional ?? '',
  };
}

/**
 * The pain details are sent only with pain. An empty exercise id is passed on as it is, so the
 * caller has to make sure that one was chosen. The form has no general note, so the outer
 * `note_optional` is always null; the member's note goes into `pain_follow_up`.
 */
export const toWeeklyCheckInInput = (form: WeeklyCheckInForm): WeeklyCheckInInput => ({
  has_pain_or_limitation: form.hasPainOrLimitation,
  note_optional: null,
  pain_follow_up: form.hasPainOrLimitation
    ? { note_optional: textOrNull(form.painNote), workout_plan_exercise_id: form.affectedExerciseId }
    : null,
  perceived_difficulty: form.perceivedDifficulty,
  recovery_rating: form.recoveryRating,
  sessions_completed: form.sessionsCompleted,
});

/**
 * Falls back field by field, since saved feedback can lack some answers: with only
 * `strength_progress: 'improved'` saved, the other fields get their defaults. Without any saved
 * feedback the result equals the empty form.
 */
export function completionFeedbackFormFromResponse(saved: CompletionFeedback | null): CompletionFeedbackForm {
  const empty = emptyCompletionFeedbackForm;
  return {
    overallDifficulty: saved?.overall_difficulty ?? empty.overallDifficulty,
    overallRecovery: saved?.overall_recovery ?? empty.overallRecovery,
    overallSatisfaction: saved?.overall_satisfaction ?? empty.overallSatisfaction,
    strengthProgress: saved?.strength_progress ?? empty.strengthProgress,
    muscleProgress: saved?.muscle_progress ?? empty.muscleProgress,
    enduranceProgress: saved?.endurance_progress ?? empty.enduranceProgress,
    energyProgress: saved?.energy_progress ?? empty.energyProgress,
    performanceChanges: saved?.performance_changes ?? '',
    painFeedback: saved?.pain_or_limitation_feedback ?? '',
    note: saved?.note_optional ?? '',
  };
}

export const toCompletionFeedbackInput = (form: CompletionFeedbackForm): CompletionFeedbackInput => ({
  energy_progress: form.energyProgress,
  endurance_progress: form.enduranceProgress,
  muscle_progress: form.muscleProgress,
  note_optional: textOrNull(form.note),
  overall_difficulty: form.overallDifficulty,
  overall_recovery: form.overallRecovery,
  overall_satisfaction: form.overallSatisfaction,
  pain_or_limitation_feedback: textOrNull(form.painFeedback),
  performance_changes: textOrNull(form.performanceChanges),
  strength_progress: form.strengthProgress,
});
