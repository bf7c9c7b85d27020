/*
 * Checks the label and highlight of nutrient statuses, and which text an error code leads to.
 */
import { ApiError } from '@/core/errors/apiError';
import { nutrientValidation, physicianErrorMessage } from './physicianReviewRules';

// The first two statuses are in the physician's own table. The next two aren't and get their
// labels from the shared `nutrientStatus`. The last stands for a status without a readable label.
test.each([
  ['adequate', 'مناسب', 'idle'],
  ['fail', 'بیشتر از حد هدف', 'attention'],
  ['within_target', 'در محدوده', 'idle'],
  ['above_applicable_limit', 'بالاتر از حد مجاز', 'attention'],
  ['a_new_status', 'نیازمند بررسی', 'attention'],
])('the nutrient status %s reads "%s"', (status, label, state) => {
  expect(nutrientValidation(status)).toEqual({ label, state });
});

test('a known error code has its own text, whether it comes from the service or the app', () => {
  const taken = 'REVIEW_ASSIGNED_TO_ANOTHER_PHYSICIAN';
  expect(physicianErrorMessage({ code: taken })).toBe('این پرونده در اختیار پزشک دیگری است.');
  expect(physicianErrorMessage(undefined)).toMatch(/^عملیات پزشک انجام نشد/);
  // An `ApiError` bypasses the local texts, so this checks that the shared messages know the code
  // too.
  const reply = new ApiError(409, 'Taken', null, taken);
  expect(physicianErrorMessage(reply)).not.toBe(physicianErrorMessage(new Error('unknown')));
});
