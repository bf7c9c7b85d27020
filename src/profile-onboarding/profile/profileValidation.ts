/*
 * Checks form texts and reports, per field, a code that is turned into a Persian message
 * separately. The check builders return pairs of field and code, with null for a passed check, and
 * `errorsOf` drops the passed ones, so an empty object means valid. Steps can be checked one at a
 * time or all together, and `profileInputForOnboarding` converts the answers only after all of
 * them pass. The current time is handed in, so ages and date bounds depend on the caller's `now`.
 */
import { numericValue, plainNumberText } from '@/core/numericValue';
import { type TrainingProfileInput } from '@/core/profile/profileRecords';
import { type ProfileFormValues, toProfileInput } from './profileForm';
import { homeTrainingSetups, planDurations, sessionDurations } from './profileOptions';

/**
 * Both ages are themselves allowed. The `ageRange` message spells the limits out as text, so it
 * has to change along with these constants.
 */
export const PROFILE_MIN_AGE = 18;
export const PROFILE_MAX_AGE = 100;

/**
 * The limits in these texts are repeated as numbers in the checks below, and nothing ties the two
 * together: change them in pairs.
 */
const messages = {
  required: 'این مورد را وارد کنید.',
  displayNameLength: 'نام نمایشی باید بین ۲ تا ۸۰ نویسه باشد.',
  birthDateInvalid: 'تاریخ تولد معتبر نیست.',
  ageRange: 'سن باید بین ۱۸ تا ۱۰۰ سال باشد.',
  heightRange: 'قد باید بین ۱۲۰ تا ۲۳۰ سانتی‌متر باشد.',
  weightRange: 'وزن باید بین ۳۵ تا ۳۰۰ کیلوگرم باشد.',
  weightPrecision: 'وزن را با حداکثر دو رقم اعشار وارد کنید.',
  circumferenceRange: 'اندازه باید بین ۴۰ تا ۲۵۰ سانتی‌متر باشد.',
  circumferencePrecision: 'اندازه را با حداکثر دو رقم اعشار وارد کنید.',
  trainingDaysRange: 'تعداد روزهای تمرین باید بین ۲ تا ۶ باشد.',
  trainingAgeRange: 'سابقه تمرین باید حداکثر ۹۰۰ ماه باشد.',
  preferredWeekdaysInvalid: 'تعداد روزهای انتخابی باید دقیقاً برابر تعداد روزهای تمرین در هفته باشد.',
  sessionDurationInvalid: 'زمان جلسه را از گزینه‌های موجود انتخاب کنید.',
  planDurationInvalid: 'مدت برنامه را از گزینه‌های موجود انتخاب کنید.',
} as const;

/**
 * Derived from the messages, so a check can't return a code that has no text.
 */
export type ProfileValidationCode = keyof typeof messages;
export type ProfileErrors = Partial<Record<keyof ProfileFormValues, ProfileValidationCode>>;

/**
 * Accepts a plain string, and a code without a message gets the general request to look over the
 * answers.
 */
export const profileValidationMessage = (code: string): string =>
  messages[code as ProfileValidationCode] ?? 'پاسخ‌ها را بررسی کنید.';

type Check = [field: keyof ProfileFormValues, code: ProfileValidationCode | null];

const errorsOf = (checks: Check[]): ProfileErrors => Object.fromEntries(checks.filter(([, code]) => code !== null));

/** Step 1 asks who the member is, step 2 for measurements and the goal, step 3 how they train. */
export function validateStep(values: ProfileFormValues, step: number, now: Date): ProfileErrors {
  if (step === 1) return errorsOf(identityChecks(values, now));
  if (step === 2) {
    // With `false`, blank circumferences pass, but one that is filled in must still be within
    // range.
    return errorsOf([...measurementChecks(values, false), ['fitness_goal', missing(values.fitness_goal)]]);
  }
  // Any step other than 1 and 2 ends up here.
  return errorsOf(trainingChecks(values));
}

/**
 * The three steps check different fields, so no spread overwrites an error from another.
 */
export const validateAll = (values: ProfileFormValues, now: Date): ProfileErrors => ({
  ...validateStep(values, 1, now),
  ...validateStep(values, 2, now),
  ...validateStep(values, 3, now),
});

/** A body analysis needs every circumference. */
export const validateBodyAnalysisMeasurements = (values: ProfileFormValues): ProfileErrors =>
  errorsOf(measurementChecks(values, true));

/**
 * Carries the errors by field, so whoever catches it can show them beside the questions.
 */
export class OnboardingFormValidationError extends Error {
  constructor(readonly errors: ProfileErrors) {
    super('Onboarding profile answers are incomplete');
    this.name = 'OnboardingFormValidationError';
  }
}

export function profileInputForOnboarding(values: ProfileFormValues, now: Date): TrainingProfileInput {
  const errors = validateAll(values, now);
  // Must precede the conversion, which would turn unchecked texts into numbers without complaint.
  if (Object.keys(errors).length > 0) throw new OnboardingFormValidationError(errors);
  return toProfileInput(values);
}

/**
 * Only empty text is missing; spaces count as an answer, which is why free text is trimmed before
 * it gets here.
 */
const missing = (answer: string) => (answer === '' ? 'required' : null);

function identityChecks({ display_name, birth_date, sex }: ProfileFormValues, now: Date): Check[] {
  const name = display_name.trim();
  const hasNameLength = name.length >= 2 && name.length <= 80;
  return [
    ['display_name', missing(name) ?? (hasNameLength ? null : 'displayNameLength')],
    ['birth_date', missing(birth_date.trim()) ?? birthDateProblem(birth_date, now)],
    ['sex', missing(sex)],
  ];
}

function birthDateProblem(birthDate: string, now: Date): ProfileValidationCode | null {
  // A text of another shape leaves all the parts undefined, and the next line then rejects it.
  const [, year, month, day] = (/^(\d{4})-(\d{2})-(\d{2})$/.exec(birthDate) ?? []).map(Number);
  // The month needs its own check because `Date.UTC` rolls month 13 over into January: 2024-13-10
  // would pass the day check with 31 days. 2023-02-29 fails on the day, as that February has 28.
  if (!year || !month || !day || day > daysInMonth(year, month) || month > 12) return 'birthDateInvalid';
  const age = ageInYears(birthDate, now);
  return age < PROFILE_MIN_AGE || age > PROFILE_MAX_AGE ? 'ageRange' : null;
}

/** Of a year-month-day birth date, counted by the days of UTC. */
export function ageInYears(birthDate: string, now: Date): number {
  const [year = NaN, ...birthday] = birthDate.split('-').map(Number);
  const [month = NaN, day = NaN] = birthday;
  const [thisMonth, today] = [now.getUTCMonth() + 1, now.getUTCDate()];
  // For a birth date of 2000-06-15, 14 June 2024 gives 24 - 1 = 23 and 15 June gives 24. A missing
  // month is NaN, compares as false and takes no year off.
  const isBeforeBirthday = thisMonth < month || (thisMonth === month && today < day);
  return now.getUTCFullYear() - year - (isBeforeBirthday ? 1 : 0);
}

/**
 * Takes months from 1, while `Date.UTC` counts from 0, so day 0 is the last day of the month asked
 * for: (2024, 2) gives 29.
 */
const daysInMonth = (year: number, month: number) => new Date(Date.UTC(year, month, 0)).getUTCDate();

/** The earliest and the latest birth date that a picker offers. */
export function getProfileBirthDateBounds(now: Date): { min: string; max: string } {
  const [month, today] = [now.getUTCMonth() + 1, now.getUTCDate()];
  const yearsAgo = (years: number) => {
    const year = now.getUTCFullYear() - years;
    // Keeps 29 February from naming a day that doesn't exist: on 2024-02-29 the latest date
    // offered is 2006-02-28.
    const day = Math.min(today, daysInMonth(year, month));
    // The padding yields the four-two-two digit shape that `birthDateProblem` requires.
    return [String(year).padStart(4, '0'), ...[month, day].map((part) => String(part).padStart(2, '0'))].join('-');
  };
  return { min: yearsAgo(PROFILE_MAX_AGE), max: yearsAgo(PROFILE_MIN_AGE) };
}

/**
 * Allows a minus sign, so "-5" gets past the format and fails on the range instead. ".5" and "5."
 * don't match.
 */
const DECIMAL = /^-?\d+(\.\d+)?$/;
/**
 * Counts written digits, not value: "70.100" is too precise as well.
 */
const TOO_PRECISE = /\.\d{3}/;

function measurementChecks(values: ProfileFormValues, needsCircumferences: boolean): Check[] {
  const circumference = (text: string) => {
    const given = plainNumberText(text);
    if (given === '') return needsCircumferences ? 'required' : null;
    // Range comes before precision here, so "250.125" is reported as out of range.
    if (!DECIMAL.test(given) || Number(given) < 40 || Number(given) > 250) return 'circumferenceRange';
    return TOO_PRECISE.test(given) ? 'circumferencePrecision' : null;
  };
  return [
    ['height_cm', wholeNumberProblem(values.height_cm, 120, 230, 'heightRange')],
    ['shoulder_circumference_cm', circumference(values.shoulder_circumference_cm)],
    ['waist_circumference_cm', circumference(values.waist_circumference_cm)],
    ['hip_circumference_cm', circumference(values.hip_circumference_cm)],
    ['current_weight_kg', weightProblem(plainNumberText(values.current_weight_kg))],
  ];
}

function weightProblem(weight: string): ProfileValidationCode | null {
  if (weight === '') return 'required';
  if (!DECIMAL.test(weight)) return 'weightRange';
  // Precision comes before range here, the reverse of the circumferences: "300.125" is told about
  // its decimals first.
  if (TOO_PRECISE.test(weight)) return 'weightPrecision';
  return Number(weight) < 35 || Number(weight) > 300 ? 'weightRange' : null;
}

function wholeNumberProblem(text: string, min: number, max: number, code: ProfileValidationCode) {
  const given = plainNumberText(text);
  if (given === '') return 'required';
  // A fraction such as "175.5" gets the same range code as a number outside the limits; the limits
  // themselves pass.
  return !/^\d+$/.test(given) || Number(given) < min || Number(given) > max ? code : null;
}

function trainingChecks(values: ProfileFormValues): Check[] {
  const trainingDays = wholeNumberProblem(values.training_days_per_week, 2, 6, 'trainingDaysRange');
  const weekdays = values.preferred_weekdays.length;
  // Choosing no weekdays is allowed. The counts are compared only when the number of days is
  // itself valid, so one mistake doesn't raise two errors: "3" days with two weekdays chosen fails
  // here.
  const hasOtherWeekdays = weekdays > 0 && !trainingDays && weekdays !== numericValue(values.training_days_per_week);
  // Optional, so blank text skips the check, while "0" is non-empty text and is checked and
  // accepted.
  const trainingAge = plainNumberText(values.training_age_months);
  const lacksSetup =
    values.training_location === 'home' &&
    !(homeTrainingSetups as readonly string[]).includes(values.home_training_setup);
  // An empty list of cautions passes because it answers "none"; only null is unanswered.
  return [
    ['experience_level', missing(values.experience_level)],
    ['training_days_per_week', trainingDays],
    ['preferred_weekdays', hasOtherWeekdays ? 'preferredWeekdaysInvalid' : null],
    ['training_age_months', trainingAge ? wholeNumberProblem(trainingAge, 0, 900, 'trainingAgeRange') : null],
    ['training_location', missing(values.training_location)],
    // The choice of the home equipment shows it.
    ['available_equipment', lacksSetup ? 'required' : null],
    [
      'session_duration_minutes',
      choiceProblem(values.session_duration_minutes, sessionDurations, 'sessionDurationInvalid'),
    ],
    ['training_cautions', values.training_cautions ? null : 'required'],
    ['training_intensity', missing(values.training_intensity)],
    ['plan_duration_weeks', choiceProblem(values.plan_duration_weeks, planDurations, 'planDurationInvalid')],
  ];
}

function choiceProblem(text: string, choices: readonly number[], code: ProfileValidationCode) {
  const given = plainNumberText(text);
  // Blank text is reported as required before the choices are consulted.
  return missing(given) ?? (choices.includes(Number(given)) ? null : code);
}
