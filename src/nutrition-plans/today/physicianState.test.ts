/*
 * Checks which review state follows from the plan's review and lifecycle fields. Each case changes
 * a base plan that needs a review, and the cases with conflicting fields pin which one wins.
 */
import { type NutritionPlan } from '../plans/nutritionPlanRecords';
import { physicianState } from './physicianState';

test.each<[Partial<NutritionPlan>, string]>([
  [{ physician_review_required: false, review_status: 'pending' }, 'not_required'],
  [{ review_status: 'pending' }, 'waiting'],
  [{ review_status: 'pending', lifecycle_status: 'active' }, 'waiting'],
  [{ lifecycle_status: 'awaiting_lab_information' }, 'waiting'],
  [{ physician_approved: true, review_status: 'pending' }, 'approved'],
  [{ lifecycle_status: 'physician_approved' }, 'approved'],
  [{ lifecycle_status: 'active' }, 'open'],
  [{ physician_approved: true, review_status: 'rejected' }, 'rejected'],
  [{ review_status: 'changes_requested', lifecycle_status: 'changes_requested' }, 'open'],
])('a plan with %j has the review state %s', (change, state) => {
  // Left unchanged, this plan would be 'open': a review_status of 'approved' alone doesn't count
  // as the physician's approval.
  const plan = {
    physician_review_required: true,
    physician_approved: false,
    review_status: 'approved',
    lifecycle_status: 'ready_to_start',
    ...change,
  };
  expect(physicianState(plan)).toBe(state);
});
