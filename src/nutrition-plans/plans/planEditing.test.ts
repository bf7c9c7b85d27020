/*
 * Checks when a plan may be edited and when the physician's review counts as open. Both tables
 * start from an approved plan and change single fields, so the conditions are tested apart from
 * each other. No service is involved.
 */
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

// Following and editing must agree in each row while the app is online and the version isn't
// historical.
test.each([
  ['can be edited if it is approved', plan(), true],
  ["can't be edited once back in review", plan({ review_status: 'pending' }), false],
  ["can't be edited before its approval", plan({ physician_approved: false }), false],
  ['can be edited if it needs no approval', plan({ physician_review_required: false, review_status: 'pending' }), true],
  ["can't be edited if it is hidden", plan({ is_user_visible: false }), false],
  ["can't be edited before its start", plan({ lifecycle_status: 'ready_to_start' }), false],
])('a plan %s', (_, shown, isExecutable) => {
  expect(isNutritionPlanExecutable(shown)).toBe(isExecutable);
  expect(canEditNutritionPlan(shown, undefined, false)).toBe(isExecutable);
  // The first call refuses because the version is historical, the second because the app is
  // offline, whatever the row says.
  expect([isNutritionPlanExecutable(shown, true), canEditNutritionPlan(shown, false, true)]).toEqual([false, false]);
});

// The second row keeps its approval and has only its status set back to "pending", which reopens
// the review. The last row lacks an approval but needs none, so nothing is open.
test.each([
  ['is open before the approval', { physician_review_required: true, physician_approved: false }, true],
  ['is open when requested again', { physician_review_required: true, review_status: 'pending' }, true],
  ['is closed after the approval', { physician_review_required: true }, false],
  ['is closed if none is required', { physician_review_required: false, physician_approved: false }, false],
])("the physician's review %s", (_, change, isOpen) => {
  // The row is spread last, so its fields override the approved defaults.
  const plan = { physician_approved: true, review_status: 'approved', ...change } as NutritionPlan;
  expect(isReviewOpen(plan)).toBe(isOpen);
});
