/*
 * Turns stored answers back into the values that the nutrition forms edit, which is the reverse of
 * the `...FromForm` functions in `nutritionForms`. Numbers and lists become text, null becomes an
 * empty text or a default, and a missing record gives the empty form. A change to a format here
 * needs the matching change there, or answers would alter when a member opens a form and saves it
 * again.
 */
import { type NutritionBasicsInput, type NutritionProfileInput } from '@/core/profile/profileRecords';
import {
  catalogueConstraintForInput,
  catalogueTargetForInput,
  emptyExerciseFormValues,
  emptyNutritionBasicsFormValues,
  emptyNutritionPreferencesFormValues,
  emptySafetyFormValues,
  type ExerciseFormValues,
  type NutritionBasicsFormValues,
  type NutritionPreferencesFormValues,
  type SafetyFormValues,
} from './nutritionForms';
import { type NutritionSafetyInput, type StructuredExerciseInput } from './nutritionIntakeRecords';

// The forms of the nutrition questions, filled with what was answered before.

export function safetyFormValuesForState(safety: NutritionSafetyInput | null): SafetyFormValues {
  // Without earlier answers, every flag starts as false.
  if (!safety) return emptySafetyFormValues();
  // The spread carries the flags over; the fields below replace lists and nulls with text. Only
  // codes and names fit into the text, so details, dosages and notes aren't part of the form.
  return {
    ...safety,
    conditions: safety.conditions.map(({ code }) => code).join(),
    medications: safety.medications.map(({ name }) => name).join(', '),
    physician_dietary_restrictions: safety.physician_dietary_restrictions ?? '',
    other_relevant_condition: safety.other_relevant_condition ?? '',
  };
}

export function exerciseFormValuesForState(exercise: StructuredExerciseInput | null): ExerciseFormValues {
  // Covers both null and `{ trains: false }`, which has no numbers to convert.
  if (!exercise?.trains) return emptyExerciseFormValues();
  const { days_per_week, minutes_per_session, ...answers } = exercise;
  return { ...answers, days_per_week: String(days_per_week), minutes_per_session: String(minutes_per_session) };
}

export function nutritionBasicsFormValuesForState(basics: NutritionBasicsInput | null): NutritionBasicsFormValues {
  if (!basics) return emptyNutritionBasicsFormValues();
  // The budget is stored in rials and shown in tomans, a tenth of that: 90,000,000 becomes
  // "9000000", and `Math.floor` drops a remainder below ten. A missing weekly rate becomes the
  // empty text, which `nutritionBasicsFromForm` leaves out again.
  return {
    daily_activity_level: basics.daily_activity_level,
    monthly_food_budget_toman: String(Math.floor(basics.individual_monthly_food_budget_irr / 10)),
    budget_style: basics.budget_style,
    target_weight_change_kg_per_week: String(basics.target_weight_change_kg_per_week ?? ''),
    weight_rate_mode: basics.weight_rate_mode ?? 'safe',
    allergies: (basics.allergy_catalogue_items ?? []).map(catalogueConstraintForInput),
    intolerances: (basics.intolerance_catalogue_items ?? []).map(catalogueConstraintForInput),
    dietary_pattern: basics.dietary_pattern,
  };
}

export function nutritionPreferencesFormValuesForState(
  nutrition: NutritionProfileInput | null,
): NutritionPreferencesFormValues {
  if (!nutrition) return emptyNutritionPreferencesFormValues();
  // The stored time has seconds, so "21:00:00" is cut to "21:00", the format that
  // `checkInTimeError` accepts. Without a stored time, the field shows "21:00" even while the
  // reminder is off.
  return {
    meals_per_day: String(nutrition.meals_per_day),
    snacks_per_day: String(nutrition.snacks_per_day),
    preferred_plan_start_day: nutrition.preferred_plan_start_day,
    favourite_foods: (nutrition.favourite_catalogue_items ?? []).map(catalogueTargetForInput),
    disliked_foods: (nutrition.disliked_catalogue_items ?? []).map(catalogueTargetForInput),
    religious_cultural_exclusions: nutrition.religious_cultural_exclusions.join(', '),
    work_shift_context: nutrition.work_shift_context ?? '',
    daily_check_in_enabled: nutrition.daily_check_in_enabled,
    preferred_check_in_time: nutrition.preferred_check_in_time?.slice(0, 5) ?? '21:00',
  };
}
