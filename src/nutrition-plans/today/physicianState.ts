/*
 * Reduces a plan's review fields to the single state that the physician's card shows. The checks
 * run from the strongest signal to the weakest, and the first match decides.
 */
import { type NutritionPlan } from '../plans/nutritionPlanRecords';

type ReviewedPlan = Pick<
  NutritionPlan,
  'physician_review_required' | 'physician_approved' | 'review_status' | 'lifecycle_status'
>;

export type PhysicianState = 'no_plan' | 'not_required' | 'waiting' | 'approved' | 'rejected' | 'open';

/**
 * Checked against both review_status and lifecycle_status.
 */
const waitingStatuses = [
  'pending',
  'pending_physician_review',
  'physician_review_in_progress',
  'awaiting_lab_information',
];

/** The state of the physician's review. An active plan isn't automatically "approved". */
export function physicianState(plan: ReviewedPlan | null): PhysicianState {
  if (!plan) return 'no_plan';
  const { physician_review_required, physician_approved, review_status, lifecycle_status } = plan;
  if (physician_review_required !== true) return 'not_required';
  // Comes before the approval flag, so a rejected plan whose flag is still set counts as rejected.
  if ([review_status, lifecycle_status].includes('rejected')) return 'rejected';
  if (physician_approved === true) return 'approved';
  if ([review_status, lifecycle_status].some((status) => waitingStatuses.includes(status))) return 'waiting';
  // Statuses not handled above, such as 'changes_requested', end as 'open'.
  return lifecycle_status === 'physician_approved' ? 'approved' : 'open';
}
