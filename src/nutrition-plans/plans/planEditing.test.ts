import { type NutritionPlan } from './nutritionPlanRecords';
import { canEditNutritionPlan } from './planEditing';
import { isNutritionPlanExecutable, isReviewOpen } from './planStatus';

const plan = (change: Partial<NutritionPlan> = {}) =>
  ({
    is_user_visible: true,
    lifecycle_status: 'active',
    physician_review_required: true,
    physician_approved: true,
    review_status: 'approved',
    ...change,
  }) as NutritionPlan;

test.each([
  ['approved', plan(), true],
  ['approved, then back in review', plan({ review_status: 'pending' }), false],
  ['not approved', plan({ physician_approved: false }), false],
  ['without need for a physician', plan({ physician_review_required: false, review_status: 'pending' }), true],
  ['hidden', plan({ is_user_visible: false }), false],
  ['not started', plan({ lifecycle_status: 'ready_to_start' }), false],
])('a plan that is %s may be followed: %#', (_, shown, isExecutable) => {
  expect(isNutritionPlanExecutable(shown)).toBe(isExecutable);
  expect(canEditNutritionPlan(shown, undefined, false)).toBe(isExecutable);
  expect([isNutritionPlanExecutable(shown, true), canEditNutritionPlan(shown, false, true)]).toEqual([false, false]);
});

test.each([
  ['is needed and not given', { physician_review_required: true, physician_approved: false }, true],
  ['was given, and is asked for anew', { physician_review_required: true, review_status: 'pending' }, true],
  ['is given', { physician_review_required: true }, false],
  ['is not needed', { physician_review_required: false, physician_approved: false }, false],
])('the shopping and the meals wait for the physician whose word %s', (_, change, isOpen) => {
  const plan = { physician_approved: true, review_status: 'approved', ...change } as NutritionPlan;
  expect(isReviewOpen(plan)).toBe(isOpen);
});
