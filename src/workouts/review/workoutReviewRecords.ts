import { type WorkoutPlan } from '../plans/workoutPlanRecords';

export type WorkoutReviewStatus =
  | 'pending'
  | 'claimed'
  | 'awaiting_member_acceptance'
  | 'member_changes_requested'
  | 'approved'
  | 'rejected'
  | 'superseded';

export type WorkoutPlanChangeType =
  | 'day_added'
  | 'day_removed'
  | 'day_title_changed'
  | 'exercise_added'
  | 'exercise_changed'
  | 'exercise_reordered'
  | 'exercise_removed'
  | 'notes_changed'
  | 'prescription_changed'
  | 'reps_range_changed'
  | 'rest_changed'
  | 'rir_changed'
  | 'sets_changed';

/** A value before or after a coach's change, such as a number or an exercise id. */
export type WorkoutPlanDifferenceValue =
  | number
  | string
  | null
  | {
      min?: number | null;
      max?: number | null;
      fa?: string | null;
      exercise_id?: string;
      title_fa?: string | null;
      mode?: string;
    };

export type WorkoutPlanDifference = {
  change_type: WorkoutPlanChangeType;
  day_number: number;
  order_index: number;
  /** The value before the change. */
  generated: WorkoutPlanDifferenceValue;
  /** The value after the change. */
  approved: WorkoutPlanDifferenceValue;
};

/** A coach's proposal, as the member sees it. */
export type WorkoutReview = {
  id: string;
  /** Sent with the answer as `expected_revision`. */
  draft_revision: number;
  status: WorkoutReviewStatus;
  coach_display_name: string | null;
  coach_note: string | null;
  source_plan: WorkoutPlan;
  proposed_plan: WorkoutPlan | null;
  difference_summary: WorkoutPlanDifference[];
  /** What the member wrote when asking for corrections. */
  member_rejection_note: string | null;
};
