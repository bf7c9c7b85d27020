/*
 * Defines what the nutrition forms hold while a member types, their starting values, their checks,
 * and their conversion into the service's input. Numbers stay text until the conversion, so that
 * half-typed values can be kept. The checks return messages or null and the conversions don't call
 * them, so a form has to be checked before it is converted. Chosen foods keep their names in the
 * form but are sent as references.
 */
import { tomanToIrr } from '@/core/money/toman';
import { numericValue, plainNumberText } from '@/core/numericValue';
import {
  type CatalogueConstraintReference,
  type CatalogueItemReference,
  type NutritionBasicsInput,
  type NutritionProfileInput,
} from '@/core/profile/profileRecords';
import { type CatalogueTarget } from '../catalogue/catalogueRecords';
import { normalizeOnboardingDigits } from '../onboardingDigits';
import {
  type NutritionSafetyInput,
  type SafetyFlag,
  safetyFlags,
  type StructuredExerciseInput,
} from './nutritionIntakeRecords';

/**
 * `safetyInputFromForm` drops codes that aren't listed here, so a new condition must be added
 * before it can be sent.
 */
export const medicalConditionCodes = [
  'controlled_hypertension',
  'lipid_disorder',
  'type_2_diabetes_non_insulin',
  'stable_gastrointestinal',
  'kidney_disease',
  'dialysis',
  'liver_disease',
  'insulin_treated_diabetes',
  'other',
] as const;

/**
 * The flags have the same names as in the service's input, which lets `safetyInputFromForm` copy
 * them by name.
 */
export type SafetyFormValues = Record<SafetyFlag, boolean> & {
  /** Codes, separated by commas. */
  conditions: string;
  /** Names, separated by commas or line breaks. */
  medications: string;
  /**
   * An empty or blank text here and in the next field is sent as null.
   */
  physician_dietary_restrictions: string;
  other_relevant_condition: string;
};

/**
 * While `trains` is false, the other fields keep their values but are neither checked nor sent.
 */
export type ExerciseFormValues = {
  trains: boolean;
  exercise_type: string;
  days_per_week: string;
  minutes_per_session: string;
  intensity: string;
};

/**
 * An allergy or intolerance: a catalogue item with an optional remark, which is sent along with
 * the reference.
 */
export type CatalogueConstraint = CatalogueTarget & { details: string | null };

export type NutritionBasicsFormValues = {
  daily_activity_level: string;
  /**
   * In tomans, as typed; the conversion sends rials.
   */
  monthly_food_budget_toman: string;
  budget_style: string;
  /** Empty for the service's own safe rate. */
  target_weight_change_kg_per_week: string;
  weight_rate_mode: string;
  allergies: CatalogueConstraint[];
  intolerances: CatalogueConstraint[];
  dietary_pattern: string;
};

export type NutritionPreferencesFormValues = {
  meals_per_day: string;
  snacks_per_day: string;
  preferred_plan_start_day: string;
  favourite_foods: CatalogueTarget[];
  disliked_foods: CatalogueTarget[];
  religious_cultural_exclusions: string;
  work_shift_context: string;
  /**
   * While this is false, the time below is sent as null, whatever it holds.
   */
  daily_check_in_enabled: boolean;
  /** "21:00". */
  preferred_check_in_time: string;
};

export const emptySafetyFormValues = (): SafetyFormValues => ({
  conditions: '',
  medications: '',
  dangerous_food_reaction_history: false,
  pregnant: false,
  breastfeeding: false,
  eating_disorder_diagnosed: false,
  eating_disorder_active_symptoms: false,
  emergency_or_danger_symptoms: false,
  complex_medication_food_interaction: false,
  physician_dietary_restrictions: '',
  other_relevant_condition: '',
});

/**
 * The numbers are valid from the start, so switching `trains` on gives a form that already passes
 * `exerciseFormErrors`.
 */
export const emptyExerciseFormValues = (): ExerciseFormValues => ({
  trains: false,
  exercise_type: 'mixed',
  days_per_week: '3',
  minutes_per_session: '45',
  intensity: 'moderate',
});

/**
 * A function rather than a constant, so that each form gets arrays of its own. The budget has no
 * default and starts empty.
 */
export const emptyNutritionBasicsFormValues = (): NutritionBasicsFormValues => ({
  daily_activity_level: 'moderate',
  monthly_food_budget_toman: '',
  budget_style: 'strict',
  target_weight_change_kg_per_week: '',
  weight_rate_mode: 'safe',
  allergies: [],
  intolerances: [],
  dietary_pattern: 'omnivore',
});

export const emptyNutritionPreferencesFormValues = (): NutritionPreferencesFormValues => ({
  meals_per_day: '3',
  snacks_per_day: '1',
  preferred_plan_start_day: 'saturday',
  favourite_foods: [],
  disliked_foods: [],
  religious_cultural_exclusions: '',
  work_shift_context: '',
  daily_check_in_enabled: false,
  preferred_check_in_time: '21:00',
});

/** The pieces of a text field that holds a list, each once. */
function splitList(text: string): string[] {
  // Splits at Persian and Latin commas and at line breaks. "iron، zinc,\niron" gives "iron",
  // "zinc", "" and "iron".
  const pieces = text.split(/[،,\n]/).map((piece) => piece.trim());
  // The empty piece goes and the `Set` keeps the first of equal ones, in order: "iron", "zinc".
  // Differences in case count as different.
  return [...new Set(pieces.filter((piece) => piece !== ''))];
}

/**
 * `||` and not `??`, because a blank text is trimmed to '' and must become null too.
 */
const textOrNull = (text: string): string | null => text.trim() || null;

/**
 * Unknown condition codes are left out: "dialysis, flu" sends only `dialysis`. Medications are
 * free text, so every name is sent.
 */
export function safetyInputFromForm(form: SafetyFormValues): NutritionSafetyInput {
  // Picks just the known flags, so that no other property of the form object reaches the service
  // with them.
  const flags = Object.fromEntries(safetyFlags.map((flag) => [flag, form[flag]])) as Record<SafetyFlag, boolean>;
  return {
    conditions: splitList(form.conditions)
      .filter((code) => (medicalConditionCodes as readonly string[]).includes(code))
      .map((code) => ({ code, details: null })),
    medications: splitList(form.medications).map((name) => ({ name, dosage: null, notes: null })),
    ...flags,
    physician_dietary_restrictions: textOrNull(form.physician_dietary_restrictions),
    other_relevant_condition: textOrNull(form.other_relevant_condition),
  };
}

/**
 * Has a key only for a field with an error, so an empty object means that the form can be sent.
 */
type ExerciseErrors = Partial<Record<'days_per_week' | 'minutes_per_session', string>>;

/** Nothing is asked of somebody who doesn't train. */
export function exerciseFormErrors({ trains, days_per_week, minutes_per_session }: ExerciseFormValues): ExerciseErrors {
  if (!trains) return {};
  const isBetween = (text: string, min: number, max: number) => {
    const digits = plainNumberText(text);
    // The pattern comes first because `Number` also accepts texts such as "3.5" or "2e0", which
    // aren't whole numbers in plain digits.
    return /^\d+$/.test(digits) && Number(digits) >= min && Number(digits) <= max;
  };
  const message = 'این مورد را وارد کنید.';
  // Spreading `false` adds nothing, so valid fields get no key. A session may last at most 1440
  // minutes, a full day.
  return {
    ...(!isBetween(days_per_week, 1, 7) && { days_per_week: message }),
    ...(!isBetween(minutes_per_session, 1, 24 * 60) && { minutes_per_session: message }),
  };
}

export function exerciseInputFromForm(form: ExerciseFormValues): StructuredExerciseInput {
  // Drops the days and minutes that the form still holds, since they don't apply to somebody who
  // doesn't train.
  if (!form.trains) return { trains: false };
  return {
    trains: true,
    exercise_type: form.exercise_type,
    days_per_week: numericValue(form.days_per_week),
    minutes_per_session: numericValue(form.minutes_per_session),
    intensity: form.intensity,
  };
}

/** Why a typed weekly rate can't be sent; the empty text leaves the rate to the service. */
export function weeklyRateError(text: string): string | null {
  const rate = plainNumberText(text);
  // Both limits are included: "0.3" and "2" pass, "2.1" is too high, and ".5" fails the pattern
  // because a digit must precede the point.
  const isRate = /^\d+(\.\d+)?$/.test(rate) && Number(rate) >= 0.3 && Number(rate) <= 2;
  return rate === '' || isRate ? null : 'نرخ هفتگی باید بین ۰٫۳ تا ۲ کیلوگرم باشد.';
}

/**
 * Needs two Latin digits on each side, from "00:00" to "23:59"; "9:30" and "24:00" are rejected.
 */
export const checkInTimeError = (time: string): string | null =>
  /^([01]\d|2[0-3]):[0-5]\d$/.test(time) ? null : 'زمان یادآوری معتبر نیست.';

/**
 * Names, category and image of a chosen item stay behind. The type alone wouldn't remove them,
 * because a `CatalogueTarget` is also a valid reference.
 */
const itemReference = ({ target_type, target_id }: CatalogueItemReference): CatalogueItemReference => ({
  target_type,
  target_id,
});
const constraintReference = (item: CatalogueConstraintReference): CatalogueConstraintReference => ({
  ...itemReference(item),
  details: item.details,
});

export function nutritionBasicsFromForm(form: NutritionBasicsFormValues) {
  // Trimmed first, because a text of spaces would otherwise count as a rate. Spreading the empty
  // text below adds no key, so the service sees no rate at all.
  const weeklyRate = form.target_weight_change_kg_per_week.trim();
  // Foods are chosen from the catalogue, so they go into the `..._catalogue_items` lists and the
  // plain `allergies` and `intolerances` stay empty.
  return {
    daily_activity_level: form.daily_activity_level,
    individual_monthly_food_budget_irr: tomanToIrr(normalizeOnboardingDigits(form.monthly_food_budget_toman)),
    budget_style: form.budget_style,
    ...(weeklyRate && { target_weight_change_kg_per_week: numericValue(weeklyRate) }),
    weight_rate_mode: form.weight_rate_mode,
    allergy_catalogue_items: form.allergies.map(constraintReference),
    intolerance_catalogue_items: form.intolerances.map(constraintReference),
    allergies: [],
    intolerances: [],
    dietary_pattern: form.dietary_pattern,
  } satisfies NutritionBasicsInput;
}

/**
 * A count that isn't listed gets the fallback in `nutritionInputFromForms`: 5 meals become
 * `four_or_more_main_meals`.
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

/**
 * Sends the basics again together with the preferences, so both forms must hold the member's
 * current answers.
 */
export function nutritionInputFromForms(
  basics: NutritionBasicsFormValues,
  preferences: NutritionPreferencesFormValues,
): NutritionProfileInput {
  // Converted once, because each count is sent twice: exactly and as a bucket. With "3" and "0",
  // that is 3 with `three_main_meals` and 0 with `zero_snacks`.
  const meals = numericValue(preferences.meals_per_day);
  const snacks = numericValue(preferences.snacks_per_day);
  return {
    ...nutritionBasicsFromForm(basics),
    main_meal_count_bucket: mealBuckets.get(meals) ?? 'four_or_more_main_meals',
    snack_count_bucket: snackBuckets.get(snacks) ?? 'three_or_more_snacks',
    meals_per_day: meals,
    snacks_per_day: snacks,
    preferred_plan_start_day: preferences.preferred_plan_start_day,
    favourite_catalogue_items: preferences.favourite_foods.map(itemReference),
    disliked_catalogue_items: preferences.disliked_foods.map(itemReference),
    favourite_foods: [],
    disliked_foods: [],
    religious_cultural_exclusions: splitList(preferences.religious_cultural_exclusions),
    work_shift_context: textOrNull(preferences.work_shift_context),
    daily_check_in_enabled: preferences.daily_check_in_enabled,
    preferred_check_in_time: preferences.daily_check_in_enabled ? `${preferences.preferred_check_in_time}:00` : null,
  };
}

/** A chosen item again; where only its id was kept, that stands in for its names. */
export const catalogueTargetForInput = (item: CatalogueItemReference): CatalogueTarget => ({
  target_type: item.target_type as CatalogueTarget['target_type'],
  target_id: item.target_id,
  name_fa: item.name_fa ?? item.target_id,
  name_en: item.name_en ?? item.target_id,
  category: null,
  image_url: null,
});

/**
 * Keeps the remark, so that `constraintReference` can send it again after the form was reopened.
 */
export const catalogueConstraintForInput = (item: CatalogueConstraintReference): CatalogueConstraint => ({
  ...catalogueTargetForInput(item),
  details: item.details,
});
