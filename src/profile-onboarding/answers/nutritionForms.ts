/*
 * Converts the four nutrition questionnaires between form text and the records that the service
 * stores. The answer definitions drive the generic conversions, so the code here adds just what
 * they can't express: the `trains` switch, the optional weekly rate, the count buckets and the
 * check-in time that depends on another answer. Basics are converted on their own for their stage,
 * and again as part of the full nutrition record. In the other direction, a null record gives a
 * form without stored answers.
 */
import { emptyForm, formOf, problemsOf, recordOf, type Typed } from '@/core/profile/answer';
import { basicsAnswers, exerciseAnswers, preferenceAnswers, safetyAnswers } from '@/core/profile/nutritionAnswers';
import { type NutritionSafetyInput, type StructuredExerciseInput } from '@/core/profile/nutritionIntakeRecords';
import { type NutritionBasicsInput, type NutritionProfileInput } from '@/core/profile/profileRecords';

export type SafetyFormValues = Typed<typeof safetyAnswers>;
export type ExerciseFormValues = Typed<typeof exerciseAnswers> & { trains: boolean };
export type NutritionBasicsFormValues = Typed<typeof basicsAnswers>;
export type NutritionPreferencesFormValues = Typed<typeof preferenceAnswers>;

export const emptySafetyFormValues = (): SafetyFormValues => emptyForm(safetyAnswers);
export const emptyExerciseFormValues = (): ExerciseFormValues => ({ trains: false, ...emptyForm(exerciseAnswers) });
export const emptyNutritionBasicsFormValues = (): NutritionBasicsFormValues => emptyForm(basicsAnswers);
export const emptyNutritionPreferencesFormValues = (): NutritionPreferencesFormValues => emptyForm(preferenceAnswers);

export const safetyInputFromForm = (form: SafetyFormValues): NutritionSafetyInput => recordOf(safetyAnswers, form);

/** A member who doesn't train gets no further questions. */
export const exerciseFormErrors = (form: ExerciseFormValues) => (form.trains ? problemsOf(exerciseAnswers, form) : {});

/**
 * Details that were typed before `trains` was turned off stay in the form but don't reach the
 * record: with "5" days and `trains` false, the result is just `{ trains: false }`.
 */
export const exerciseInputFromForm = (form: ExerciseFormValues): StructuredExerciseInput =>
  form.trains ? { trains: true, ...recordOf(exerciseAnswers, form) } : { trains: false };

export function nutritionBasicsFromForm(form: NutritionBasicsFormValues) {
  // The rate is taken out of the spread so that its key can be left out completely. Spreading
  // `false` adds nothing, while a rate of 0 would still be sent, because the test is against null.
  const { target_weight_change_kg_per_week: rate, ...basics } = recordOf(basicsAnswers, form);
  return {
    ...basics,
    // Without a rate, the service chooses one.
    ...(rate !== null && { target_weight_change_kg_per_week: rate }),
    allergies: [],
    intolerances: [],
  } satisfies NutritionBasicsInput;
}

/**
 * Counts without an entry get the open-ended bucket in `nutritionInputFromForms`: 5 meals become
 * `four_or_more_main_meals`. The lookup itself rejects nothing, so the count has to be valid
 * before it gets here.
 */
const mealBuckets = new Map<number, NutritionProfileInput['main_meal_count_bucket']>([
  [2, 'two_main_meals'],
  [3, 'three_main_meals'],
]);
const snackBuckets = new Map<number, NutritionProfileInput['snack_count_bucket']>([
  [0, 'zero_snacks'],
  [1, 'one_snack'],
  [2, 'two_snacks'],
]);

export function nutritionInputFromForms(
  basics: NutritionBasicsFormValues,
  preferences: NutritionPreferencesFormValues,
): NutritionProfileInput {
  const answers = recordOf(preferenceAnswers, preferences);
  // The order matters: the fields after the two spreads replace the answers of the same name. That
  // is how a chosen check-in time becomes null when the daily check-in is off.
  return {
    ...nutritionBasicsFromForm(basics),
    ...answers,
    main_meal_count_bucket: mealBuckets.get(answers.meals_per_day) ?? 'four_or_more_main_meals',
    snack_count_bucket: snackBuckets.get(answers.snacks_per_day) ?? 'three_or_more_snacks',
    favourite_foods: [],
    disliked_foods: [],
    preferred_check_in_time: answers.daily_check_in_enabled ? answers.preferred_check_in_time : null,
  };
}

/** The error of each field that the service would reject. */
export function preferenceErrors(form: NutritionPreferencesFormValues) {
  // An invalid check-in time counts only while the daily check-in is on. Otherwise
  // `nutritionInputFromForms` sends null in its place, and the error would block the member over a
  // value that isn't used.
  const { preferred_check_in_time, ...errors } = problemsOf(preferenceAnswers, form);
  return { ...errors, ...(form.daily_check_in_enabled && preferred_check_in_time && { preferred_check_in_time }) };
}

export const safetyFormValuesForState = (safety: NutritionSafetyInput | null): SafetyFormValues =>
  formOf(safetyAnswers, safety ?? {});

export const exerciseFormValuesForState = (exercise: StructuredExerciseInput | null): ExerciseFormValues => ({
  trains: exercise?.trains ?? false,
  ...formOf(exerciseAnswers, exercise ?? {}),
});

export const nutritionBasicsFormValuesForState = (basics: NutritionBasicsInput | null): NutritionBasicsFormValues =>
  formOf(basicsAnswers, basics ?? {});

/**
 * The full record also holds the basics, but only the preference answers are read. The buckets
 * needn't be turned back into counts, because the record keeps the exact counts too.
 */
export const nutritionPreferencesFormValuesForState = (
  nutrition: NutritionProfileInput | null,
): NutritionPreferencesFormValues => formOf(preferenceAnswers, nutrition ?? {});
