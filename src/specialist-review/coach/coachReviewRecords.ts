import { type ReviewProfileSummary } from '@/core/profile/reviewProfileSummaryRecords';
import { type WorkoutPlan } from '@/workouts/plans/workoutPlanRecords';
import { type WorkoutReviewStatus } from '@/workouts/review/workoutReviewRecords';

export type CoachQueueView = 'pending' | 'mine' | 'approved';

export type WorkoutReviewQueueItem = {
  id: string;
  status: WorkoutReviewStatus;
  member_display_name: string | null;
  fitness_goal: string | null;
  experience_level: string | null;
  created_at: string | null;
  approved_at: string | null;
};

/** An exercise that the coach may use in the case. */
export type ReviewExerciseOption = {
  id: string;
  name_fa: string;
  name_en: string;
  prescription_mode: 'reps' | 'duration';
  duration_min_seconds: number | null;
  duration_max_seconds: number | null;
};

/** Why the plan's template was chosen. */
export type TemplateSelection = {
  explanation_fa: string;
  selected_template: string;
  score: Record<'priority' | 'body_analysis' | 'goal' | 'sex' | 'fallback' | 'total', number>;
};

/** A `hard_validation_status` other than "VALID" or "VALID_WITH_CONSTRAINTS" means that the plan needs a review. */
export type CoachQualityMetrics = { hard_validation_status: string };

export type WorkoutReviewDraftExercise = {
  exercise_id: string;
  /** From 1. */
  order_index: number;
  prescription_mode: 'reps' | 'duration';
  sets: number;
  reps_min: number | null;
  reps_max: number | null;
  rir: number | null;
  rest_seconds: number;
  duration_min_seconds: number | null;
  duration_max_seconds: number | null;
  notes_fa: string | null;
  notes_en: string | null;
};

export type WorkoutReviewDraftDay = {
  /** From 1. */
  day_number: number;
  title_fa: string | null;
  title_en: string | null;
  exercises: WorkoutReviewDraftExercise[];
};

/** The coach's working copy. Edits must keep the fields that this type lacks, such as ids. */
export type WorkoutReviewDraft = {
  coach_note: string | null;
  days: WorkoutReviewDraftDay[];
  /** The revision on which the draft is based. */
  expected_revision: number;
};

export type CoachWorkoutReview = {
  id: string;
  status: WorkoutReviewStatus;
  draft_revision: number;
  coach_note: string | null;
  draft: { days: WorkoutReviewDraftDay[] } | null;
  member_display_name: string | null;
  fitness_goal: string | null;
  experience_level: string | null;
  /** As generated; the coach doesn't change it. */
  source_plan: WorkoutPlan;
  profile_summary: ReviewProfileSummary | null;
  template_selection: TemplateSelection | null;
  coach_quality_metrics: CoachQualityMetrics | null;
  /** New days and exercises start with the first option. */
  exercise_options: ReviewExerciseOption[];
  lease_expires_at: string | null;
};
