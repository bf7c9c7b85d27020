import { type NutritionPlan } from './nutritionPlanRecords';
import { isReviewOpen } from './planEditing';

test.each([
  ['is needed and not given', { physician_review_required: true, physician_approved: false }, true],
  ['was given, and is asked for anew', { physician_review_required: true, review_status: 'pending' }, true],
  ['is given', { physician_review_required: true }, false],
  ['is not needed', { physician_review_required: false, physician_approved: false }, false],
])('the shopping and the meals wait for the physician whose word %s', (_, change, isOpen) => {
  const plan = { physician_approved: true, review_status: 'approved', ...change } as NutritionPlan;
  expect(isReviewOpen(plan)).toBe(isOpen);
});
