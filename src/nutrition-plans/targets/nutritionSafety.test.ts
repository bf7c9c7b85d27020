/*
 * Runs each verdict through both functions and expects an estimate to be allowed exactly when the
 * presentation isn't blocked.
 */
import { type NutritionSafetyRecord } from '@/core/profile/nutritionIntakeRecords';
import { canGenerateNutritionEstimate, nutritionSafetyPresentation } from './nutritionSafety';

/**
 * The default `outcome` is not the hard-blocked one, so a blocked verdict stays a `warning` unless
 * a row passes that outcome.
 */
const verdict = (
  can_continue_onboarding: boolean,
  requires_physician_review: boolean,
  outcome = 'other',
): NutritionSafetyRecord => ({ can_continue_onboarding, requires_physician_review, outcome, message: 'پیام' });

test.each([
  [null, true, 'warning'],
  [verdict(true, true), false, 'warning'],
  [verdict(true, false), false, 'success'],
  [verdict(false, true, 'unsupported_or_hard_blocked'), true, 'danger'],
  [verdict(false, false), true, 'warning'],
])('the safety decision %j gives blocked=%s and the variant %s', (record, blocked, variant) => {
  expect(nutritionSafetyPresentation(record)).toMatchObject({ blocked, variant });
  expect(canGenerateNutritionEstimate(record)).toBe(!blocked);
});
