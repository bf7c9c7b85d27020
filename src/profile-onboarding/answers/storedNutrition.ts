/*
 * Converts between a stored nutrition profile and the values of the two nutrition forms, which are
 * edited as one. On the way in, the profile is read through both answer groups. On the way out,
 * the edited values become an input, and stored fields that no form shows are added to it. Sending
 * an edit therefore needs the stored profile as well as the form values.
 */
import { formOf } from '@/core/profile/answer';
import { basicsAnswers, preferenceAnswers } from '@/core/profile/nutritionAnswers';
import { type NutritionProfile, type NutritionProfileInput } from '@/core/profile/profileRecords';
import {
  type NutritionBasicsFormValues,
  nutritionInputFromForms,
  type NutritionPreferencesFormValues,
} from './nutritionForms';

/** The values of both nutrition forms, which the profile page edits as one. */
export type NutritionEditValues = NutritionBasicsFormValues & NutritionPreferencesFormValues;

/**
 * The effective slot counts take precedence over the stored counts. `??` falls back only on null
 * or undefined, so an effective snack count of 0 stays 0.
 */
export const nutritionFormsForProfile = (profile: NutritionProfile): NutritionEditValues => ({
  ...formOf(basicsAnswers, profile),
  ...formOf(preferenceAnswers, {
    ...profile,
    meals_per_day: profile.effective_main_meal_slots ?? profile.meals_per_day,
    snacks_per_day: profile.effective_snack_slots ?? profile.snacks_per_day,
  }),
});

/** No form contains these fields, so they are sent back unchanged. */
const unedited = [
  'accepts_batch_cooking',
  'accepts_leftovers',
  'cooking_equipment',
  'cooking_frequency_per_week',
  'cooking_skill',
  'foods_available_at_home',
  'freezer_access',
  'maximum_cooking_time_minutes',
  'maximum_meal_repetition_per_week',
  'meal_preparation_preference',
  'never_suggest_foods',
  'plan_style',
  'preferred_variety',
  'refrigerator_access',
  'refused_foods',
  'supplied_meal_source',
  'supplied_meals_per_week',
] as const satisfies (keyof NutritionProfile)[];

/**
 * The order of the spreads decides which value wins: a key that the forms produce replaces the
 * stored one.
 */
export function nutritionInputForEdit(stored: NutritionProfile, values: NutritionEditValues): NutritionProfileInput {
  const input = nutritionInputFromForms(values, values);
  return {
    ...Object.fromEntries(unedited.map((field) => [field, stored[field]])),
    ...{ metabolic_basis: stored.metabolic_basis ?? null },
    ...input,
    // With null, the service chooses the rate itself.
    target_weight_change_kg_per_week: input.target_weight_change_kg_per_week ?? null,
  };
}
