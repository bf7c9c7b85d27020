import { irrToToman, isTomanText } from '@/core/money/toman';
import {
  type NutritionProfile,
  type NutritionProfileInput,
  type TrainingProfile,
  type TrainingProfilePatch,
} from '@/core/profile/profileRecords';
import {
  catalogueConstraintForInput,
  catalogueTargetForInput,
  checkInTimeError,
  type NutritionBasicsFormValues,
  nutritionInputFromForms,
  type NutritionPreferencesFormValues,
  weeklyRateError,
} from '../nutritionIntake/nutritionForms';
import { type ProfileFormValues, toProfilePatch } from '../profile/profileForm';
import { type ProfileErrors, validateStep } from '../profile/profileValidation';

export type ProfileSection = 'personal' | 'training' | 'nutrition';

const personalFields: ReadonlySet<string> = new Set<keyof TrainingProfilePatch>([
  'birth_date',
  'current_weight_kg',
  'display_name',
  'fitness_goal',
  'height_cm',
  'hip_circumference_cm',
  'sex',
  'shoulder_circumference_cm',
  'waist_circumference_cm',
]);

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
  return Object.fromEntries(changes.filter(([field]) => personalFields.has(field) === (section === 'personal')));
}

/** Both forms of the nutrition questions, edited as one. */
export type NutritionEditValues = NutritionBasicsFormValues & NutritionPreferencesFormValues;

export const nutritionFormsForProfile = (profile: NutritionProfile): NutritionEditValues => ({
  daily_activity_level: profile.daily_activity_level,
  monthly_food_budget_toman: irrToToman(profile.individual_monthly_food_budget_irr),
  budget_style: profile.budget_style,
  target_weight_change_kg_per_week: String(profile.target_weight_change_kg_per_week ?? ''),
  weight_rate_mode: profile.weight_rate_mode ?? 'safe',
  allergies: (profile.allergy_catalogue_items ?? []).map(catalogueConstraintForInput),
  intolerances: (profile.intolerance_catalogue_items ?? []).map(catalogueConstraintForInput),
  dietary_pattern: profile.dietary_pattern,
  meals_per_day: String(profile.effective_main_meal_slots ?? profile.meals_per_day),
  snacks_per_day: String(profile.effective_snack_slots ?? profile.snacks_per_day),
  preferred_plan_start_day: profile.preferred_plan_start_day,
  favourite_foods: (profile.favourite_catalogue_items ?? []).map(catalogueTargetForInput),
  disliked_foods: (profile.disliked_catalogue_items ?? []).map(catalogueTargetForInput),
  religious_cultural_exclusions: (profile.religious_cultural_exclusions ?? []).join('، '),
  work_shift_context: profile.work_shift_context ?? '',
  daily_check_in_enabled: profile.daily_check_in_enabled,
  preferred_check_in_time: profile.preferred_check_in_time?.slice(0, 5) ?? '21:00',
});

/** The message for each field that can't be saved as it is. */
export function validateNutritionEdit(values: NutritionEditValues): Readonly<Record<string, string>> {
  const problems: [field: keyof NutritionEditValues, message: string | null | false][] = [
    ['monthly_food_budget_toman', !isTomanText(values.monthly_food_budget_toman) && 'بودجه ماهانه را وارد کن.'],
    ['target_weight_change_kg_per_week', weeklyRateError(values.target_weight_change_kg_per_week)],
    ['meals_per_day', !['2', '3', '4'].includes(values.meals_per_day) && 'تعداد وعده اصلی معتبر نیست.'],
    ['snacks_per_day', !['0', '1', '2', '3'].includes(values.snacks_per_day) && 'تعداد میان‌وعده معتبر نیست.'],
    [
      'preferred_check_in_time',
      values.daily_check_in_enabled && checkInTimeError(values.preferred_check_in_time.trim()),
    ],
  ];
  return Object.fromEntries(
    problems.filter((problem): problem is [(typeof problem)[0], string] => Boolean(problem[1])),
  );
}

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
  const input = nutritionInputFromForms(values, {
    ...values,
    preferred_check_in_time: values.preferred_check_in_time.trim(),
  });
  return {
    ...Object.fromEntries(unedited.map((field) => [field, stored[field]])),
    ...{ metabolic_basis: stored.metabolic_basis ?? null },
    ...input,
    // Emptied, the rate is the service's own again.
    target_weight_change_kg_per_week: input.target_weight_change_kg_per_week ?? null,
  };
}
