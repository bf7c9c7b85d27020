import { formOf, problemsOf } from '@/core/profile/answer';
import { basicsAnswers, preferenceAnswers } from '@/core/profile/nutritionAnswers';
import {
  type NutritionProfile,
  type NutritionProfileInput,
  type TrainingProfile,
  type TrainingProfilePatch,
} from '@/core/profile/profileRecords';
import {
  type NutritionBasicsFormValues,
  nutritionInputFromForms,
  type NutritionPreferencesFormValues,
  preferenceErrors,
} from '../answers/nutritionForms';
import { isPersonal, type ProfileFormValues, toProfilePatch } from '../answers/profileForm';
import { type ProfileErrors, validateStep } from '../answers/profileValidation';

export type ProfileSection = 'personal' | 'training' | 'nutrition';

export function validateProfileSection(
  values: ProfileFormValues,
  section: 'personal' | 'training',
  now: Date,
): ProfileErrors {
  if (section === 'training') return validateStep(values, 3, now);
  const isOffered = values.sex === 'female' || values.sex === 'male';
  return { ...validateStep(values, 1, now), ...validateStep(values, 2, now), ...(!isOffered && { sex: 'required' }) };
}

/** What one section changes of the stored profile. */
export function profilePatchForSection(
  values: ProfileFormValues,
  stored: TrainingProfile,
  section: 'personal' | 'training',
): TrainingProfilePatch {
  const changes = Object.entries(toProfilePatch(values, stored));
  return Object.fromEntries(changes.filter(([field]) => isPersonal(field) === (section === 'personal')));
}

/** Both forms of the nutrition questions, edited as one. */
export type NutritionEditValues = NutritionBasicsFormValues & NutritionPreferencesFormValues;

export const nutritionFormsForProfile = (profile: NutritionProfile): NutritionEditValues => ({
  ...formOf(basicsAnswers, profile),
  ...formOf(preferenceAnswers, {
    ...profile,
    meals_per_day: profile.effective_main_meal_slots ?? profile.meals_per_day,
    snacks_per_day: profile.effective_snack_slots ?? profile.snacks_per_day,
  }),
});

/** Why each field that can't be saved as it is would be refused. */
export const validateNutritionEdit = (values: NutritionEditValues): Readonly<Record<string, string>> => ({
  ...problemsOf(basicsAnswers, values),
  ...preferenceErrors(values),
});

/** Not asked on the page, and sent back as they were received. */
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

export function nutritionInputForEdit(stored: NutritionProfile, values: NutritionEditValues): NutritionProfileInput {
  const input = nutritionInputFromForms(values, values);
  return {
    ...Object.fromEntries(unedited.map((field) => [field, stored[field]])),
    ...{ metabolic_basis: stored.metabolic_basis ?? null },
    ...input,
    // Emptied, the rate is the service's own again.
    target_weight_change_kg_per_week: input.target_weight_change_kg_per_week ?? null,
  };
}

/** A stored profile as it would go back untouched. */
export const nutritionInputAsStored = (stored: NutritionProfile): NutritionProfileInput =>
  nutritionInputForEdit(stored, nutritionFormsForProfile(stored));
