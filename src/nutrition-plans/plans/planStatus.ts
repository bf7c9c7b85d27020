/*
 * Derives from a plan's lifecycle, review and visibility fields what it permits and which status
 * it shows. Rejection and an open review both require that the plan needs a physician, and they
 * exclude each other.
 */
import { type NutritionPlan } from './nutritionPlanRecords';

/** True for an active plan, with a physician's approval if it needs one. Pass `historical` for an older version. */
export function isNutritionPlanExecutable(plan: NutritionPlan, historical = false): boolean {
  if (historical || !plan.is_user_visible || plan.lifecycle_status !== 'active') return false;
  return !plan.physician_review_required || (plan.physician_approved && plan.review_status === 'approved');
}

/**
 * Either field is enough: a plan whose review is rejected counts even while its lifecycle says
 * something else.
 */
export const isRejected = ({ physician_review_required, lifecycle_status, review_status }: NutritionPlan): boolean =>
  physician_review_required && [lifecycle_status, review_status].includes('rejected');

export const isReviewOpen = (plan: NutritionPlan): boolean =>
  plan.physician_review_required &&
  !isRejected(plan) &&
  !(plan.physician_approved && plan.review_status === 'approved');

/**
 * Two lifecycle states share the key `physician_review`.
 */
const statusKeys = new Map([
  ['active', 'active'],
  ['archived', 'archived'],
  ['changes_requested', 'changes_requested'],
  ['physician_approved', 'physician_approved'],
  ['ready_to_start', 'ready_to_start'],
  ['rejected', 'rejected'],
  ['pending_physician_review', 'pending_review'],
  ['physician_review_in_progress', 'physician_review'],
  ['awaiting_lab_information', 'physician_review'],
]);

/**
 * A lifecycle status outside the map, such as the empty default for a missing one, becomes
 * `generated`.
 */
export const getNutritionPlanStatus = (plan: NutritionPlan, historical = false): string =>
  historical ? 'historical' : (statusKeys.get(plan.lifecycle_status) ?? 'generated');
