/*
 * Turns five body measurements from profile numbers into form text, checks that text and works out
 * what to send back. `measurementValuesFromProfile` fills the form, `measurementErrors` checks it,
 * and `measurementPatch` turns it into a patch. `isPatched` then tells whether a profile already
 * holds that patch. The form values, the patch and the comparison all walk the same list of field
 * names, so a field added there reaches all three.
 */
import { numericValue } from '@/core/numericValue';
import { ranges } from '@/core/profile/profileAnswers';
import { type TrainingProfile, type TrainingProfilePatch } from '@/core/profile/profileRecords';
import { emptyProfileFormValues } from '@/profile-onboarding/answers/profileForm';
import { type ProfileErrors, validateBodyAnalysisMeasurements } from '@/profile-onboarding/answers/profileValidation';

const bodyMeasurements = [
  'height_cm',
  'current_weight_kg',
  'shoulder_circumference_cm',
  'waist_circumference_cm',
  'hip_circumference_cm',
] as const;

export type BodyMeasurement = (typeof bodyMeasurements)[number];
export type MeasurementValues = Record<BodyMeasurement, string>;

type MeasuredProfile = Pick<TrainingProfile, BodyMeasurement>;

/**
 * `Object.fromEntries` loses the key names, so the cast restores them. It holds because every name
 * in the list gets an entry.
 */
const byMeasurement = <Value>(valueOf: (measurement: BodyMeasurement) => Value) =>
  Object.fromEntries(bodyMeasurements.map((measurement) => [measurement, valueOf(measurement)])) as Record<
    BodyMeasurement,
    Value
  >;

/**
 * A null or undefined measurement becomes an empty string, while 0 would stay "0" because `??`
 * only replaces missing values.
 */
export const measurementValuesFromProfile = (profile: MeasuredProfile): MeasurementValues =>
  byMeasurement((measurement) => String(profile[measurement] ?? ''));

/**
 * The validator gets a whole profile form, so the measurements are spread last: in the other
 * order, blanks of the same name would replace them.
 */
export const measurementErrors = (values: MeasurementValues): ProfileErrors =>
  validateBodyAnalysisMeasurements({ ...emptyProfileFormValues(), ...values });

/** Returns the changed measurements. Always includes those in `possiblySaved`, because `profile` may be outdated. */
export function measurementPatch(
  values: MeasurementValues,
  profile: MeasuredProfile,
  possiblySaved: TrainingProfilePatch = {},
): TrainingProfilePatch {
  // `in` tests for the key, not its value. If `waist_circumference_cm` is in `possiblySaved` and
  // the form is back at the profile's number, it is still sent, to overwrite what an earlier
  // attempt may have stored.
  const changed = bodyMeasurements.filter(
    (measurement) => measurement in possiblySaved || numericValue(values[measurement]) !== profile[measurement],
  );
  return Object.fromEntries(changed.map((measurement) => [measurement, numericValue(values[measurement])]));
}

/**
 * Fields that the patch lacks are ignored, so an empty patch counts as applied.
 */
export const isPatched = (profile: MeasuredProfile, patch: TrainingProfilePatch): boolean =>
  bodyMeasurements.every((measurement) => !(measurement in patch) || profile[measurement] === patch[measurement]);

const messages = new Map([
  ['required', 'این اندازه لازم است.'],
  ['heightRange', ranges.height.error],
  ['weightRange', ranges.weight.error],
  ['weightPrecision', 'وزن را با حداکثر دو رقم اعشار وارد کن.'],
  ['circumferenceRange', ranges.circumference.error],
  ['circumferencePrecision', 'حداکثر دو رقم اعشار وارد کن.'],
]);

/**
 * Undefined means there is no error. A code without an entry in `messages` still gets a general
 * text, so an error doesn't go unseen.
 */
export const measurementErrorMessage = (code: string | undefined): string | null =>
  code === undefined ? null : (messages.get(code) ?? 'این اندازه را بررسی کن.');
