/*
 * Finds the invalid answers of a profile form and gives each one a code, which
 * `profileValidationMessage` turns into text. The answer definitions check single fields; the
 * functions here add the rules that involve two fields, and split the checks over the three steps.
 * `validateAll` joins those steps, and `profileInputForOnboarding` lets a form become a record
 * only if none of them found an error. The date is passed in, so that all age checks of one run
 * use the same day.
 */
import { type Answers, problemsOf, REQUIRED, type Typed } from '@/core/profile/answer';
import { answerGroups, ranges, trainingAnswers } from '@/core/profile/profileAnswers';
import { homeTrainingSetups } from '@/core/profile/profileOptions';
import { type TrainingProfileInput } from '@/core/profile/profileRecords';
import { numericValue } from '@/core/numericValue';
import { type ProfileFormValues, toProfileInput } from './profileForm';

export { getProfileBirthDateBounds, PROFILE_MAX_AGE, PROFILE_MIN_AGE } from '@/core/profile/birthDate';

/**
 * The keys are the codes that the answer definitions return. `check` casts those without testing
 * them, so a code that has no entry here compiles but shows just the general message.
 */
const messages = {
  required: 'این مورد را وارد کنید.',
  displayNameLength: 'نام نمایشی باید بین ۲ تا ۸۰ نویسه باشد.',
  birthDateInvalid: 'تاریخ تولد معتبر نیست.',
  ageRange: 'سن باید بین ۱۸ تا ۱۰۰ سال باشد.',
  heightRange: ranges.height.error,
  weightRange: ranges.weight.error,
  weightPrecision: 'وزن را با حداکثر دو رقم اعشار وارد کنید.',
  circumferenceRange: ranges.circumference.error,
  circumferencePrecision: 'اندازه را با حداکثر دو رقم اعشار وارد کنید.',
  trainingDaysRange: 'تعداد روزهای تمرین باید بین ۲ تا ۶ باشد.',
  trainingAgeRange: ranges.trainingAge.error,
  preferredWeekdaysInvalid: 'تعداد روزهای انتخابی باید دقیقاً برابر تعداد روزهای تمرین در هفته باشد.',
  sessionDurationInvalid: 'زمان جلسه را از گزینه‌های موجود انتخاب کنید.',
  planDurationInvalid: 'مدت برنامه را از گزینه‌های موجود انتخاب کنید.',
} as const;

export type ProfileValidationCode = keyof typeof messages;
export type ProfileErrors = Partial<Record<keyof ProfileFormValues, ProfileValidationCode>>;

export const profileValidationMessage = (code: string): string =>
  messages[code as ProfileValidationCode] ?? 'پاسخ‌ها را بررسی کنید.';

/**
 * The casts hide a precondition: the fields of the group must also be fields of the profile form.
 */
const check = <Group extends Answers>(group: Group, values: ProfileFormValues, now?: Date) =>
  problemsOf(group, values as unknown as Typed<Group>, now) as ProfileErrors;

/** Step 1 is about the person, step 2 about measurements and the goal, step 3 about training. */
export function validateStep(values: ProfileFormValues, step: number, now: Date): ProfileErrors {
  const { identity, body, measures, goal } = answerGroups;
  if (step === 1) return check(identity, values, now);
  if (step === 2) return check({ ...body, ...measures, ...goal }, values);
  // The rules for two fields are spread last, so their error wins if a field has both kinds.
  return { ...check(withoutMeasures, values), ...locationProblem(values), ...weekdayProblem(values) };
}

/**
 * The training answers include the circumferences, which step 2 already checks. Without this
 * filter, step 3 would report errors for fields that belong to step 2.
 */
const withoutMeasures = Object.fromEntries(
  Object.entries(trainingAnswers).filter(([field]) => !(field in answerGroups.measures)),
);

/**
 * A member who trains at home must choose a home setup. `setProfileErrors` moves the error to `home_training_setup`.
 */
function locationProblem({ training_location, home_training_setup }: ProfileFormValues): ProfileErrors {
  // An unanswered setup is an empty string, which isn't in the list, so it counts as missing. The
  // cast lets `includes` accept any text.
  const hasSetup = (homeTrainingSetups as readonly string[]).includes(home_training_setup);
  return training_location === 'home' && !hasSetup ? { available_equipment: REQUIRED } : {};
}

function weekdayProblem({ training_days_per_week, preferred_weekdays }: ProfileFormValues): ProfileErrors {
  const isCounted = answerGroups.days.training_days_per_week.problem(training_days_per_week, new Date()) === null;
  // Choosing no weekdays is allowed, but a partial choice isn't: three weekdays for 6 training
  // days is an error. If the day count itself is invalid, there is nothing to compare with, and
  // only the count's own error shows.
  const hasOthers = preferred_weekdays.length > 0 && preferred_weekdays.length !== numericValue(training_days_per_week);
  return isCounted && hasOthers ? { preferred_weekdays: 'preferredWeekdaysInvalid' } : {};
}

export const validateAll = (values: ProfileFormValues, now: Date): ProfileErrors => ({
  ...validateStep(values, 1, now),
  ...validateStep(values, 2, now),
  ...validateStep(values, 3, now),
});

/** The three circumferences are optional in the profile, but a body analysis requires them. */
export function validateBodyAnalysisMeasurements(values: ProfileFormValues): ProfileErrors {
  const { body, measures } = answerGroups;
  const needed = ['shoulder_circumference_cm', 'waist_circumference_cm', 'hip_circumference_cm'] as const;
  const missing = needed.filter((field) => values[field].trim() === '');
  // `check` accepts blank circumferences, because they are optional there. The missing ones are
  // added on top of its result, so range and precision errors of the filled fields remain.
  return {
    ...check({ ...body, ...measures }, values),
    ...Object.fromEntries(missing.map((field) => [field, REQUIRED])),
  };
}

/**
 * Carries the code of each invalid field, so that a caller can show the errors beside the answers.
 * The message is the same for every case.
 */
export class OnboardingFormValidationError extends Error {
  constructor(readonly errors: ProfileErrors) {
    super('Onboarding profile answers are incomplete');
    this.name = 'OnboardingFormValidationError';
  }
}

export function profileInputForOnboarding(values: ProfileFormValues, now: Date): TrainingProfileInput {
  const errors = validateAll(values, now);
  // This must come before `toProfileInput`, which converts without validating.
  if (Object.keys(errors).length > 0) throw new OnboardingFormValidationError(errors);
  return toProfileInput(values);
}
