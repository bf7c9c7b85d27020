/*
 * Checks the rules behind saving a section without rendering anything. The first test covers
 * validation and patches of the personal and training sections, the others the way of a nutrition
 * profile into the form, back to the service, and through its validation. The two records below
 * serve as the stored state; tests change copies of the form values made from them.
 */
import { type NutritionProfile, type TrainingProfile } from '@/core/profile/profileRecords';
import { profileFormValuesForTrainingProfile } from '../answers/profileForm';
import { nutritionFormsForProfile, nutritionInputForEdit } from '../answers/storedNutrition';
import { profilePatchForSection, validateNutritionEdit, validateProfileSection } from './profileEdit';

/**
 * Holds just the fields these tests need, hence the cast through `unknown`.
 */
const training = {
  birth_date: '1995-03-10',
  current_weight_kg: 80,
  display_name: 'آرش',
  fitness_goal: 'strength',
  height_cm: 180,
  sex: 'male',
  experience_level: 'beginner',
  training_days_per_week: 3,
  preferred_weekdays: [0, 2, 4],
  priority_muscles: null,
  training_location: 'gym',
  home_training_setup: null,
  available_equipment: null,
  session_duration_minutes: 60,
  training_intensity: 'moderate',
  training_cautions: [],
  plan_duration_weeks: 6,
} as unknown as TrainingProfile;

const nutrition = {
  daily_activity_level: 'light',
  individual_monthly_food_budget_irr: 15_000_000,
  budget_style: 'flexible',
  target_weight_change_kg_per_week: 0.5,
  weight_rate_mode: null,
  allergy_catalogue_items: [{ target_type: 'food', target_id: 'f1', details: 'کم', name_fa: 'برنج', name_en: 'Rice' }],
  dietary_pattern: 'vegan',
  meals_per_day: 4,
  effective_main_meal_slots: 3,
  snacks_per_day: 1,
  preferred_plan_start_day: 'monday',
  religious_cultural_exclusions: ['الکل', 'ژلاتین'],
  work_shift_context: null,
  daily_check_in_enabled: true,
  preferred_check_in_time: '07:30:00',
  cooking_skill: 'basic',
} as unknown as NutritionProfile;

test('each section validates and saves only its own fields', () => {
  // Changes fields of both sections at once, one of them to an invalid empty name, so that a
  // mix-up between the sections would show.
  const values = {
    ...profileFormValuesForTrainingProfile(training),
    display_name: '',
    current_weight_kg: '۷۸٫۵',
    training_days_per_week: '4',
    preferred_weekdays: [0, 1, 3, 4],
  };
  // A fixed date keeps the validation independent of the day on which the test runs.
  const now = new Date('2026-12-25');
  // The empty name is no obstacle to saving the training section.
  expect(validateProfileSection(values, 'training', now)).toEqual({});
  expect(validateProfileSection({ ...values, sex: 'other' }, 'personal', now)).toEqual({
    display_name: 'required',
    sex: 'required',
  });
  expect(profilePatchForSection(values, training, 'training')).toEqual({
    training_days_per_week: 4,
    preferred_weekdays: [0, 1, 3, 4],
  });
  // The Persian '۷۸٫۵' becomes the number 78.5. The patch keeps the empty name, since refusing it
  // is the task of validation and not of the patch.
  expect(profilePatchForSection(values, training, 'personal')).toEqual({ display_name: '', current_weight_kg: 78.5 });
});

test('a stored nutrition profile fills the form, and keeps the fields that the form lacks', () => {
  const values = nutritionFormsForProfile(nutrition);
  // The form differs from the record in several units: 15,000,000 rials are shown as 1,500,000
  // tomans, the seconds are cut from the time, and the exclusions are joined into one text. The
  // meals are '3', as in `effective_main_meal_slots`, and not the stored 4, which counts the snack
  // as well.
  expect(values).toMatchObject({
    monthly_food_budget_toman: '1,500,000',
    meals_per_day: '3',
    preferred_check_in_time: '07:30',
    religious_cultural_exclusions: 'الکل، ژلاتین',
    allergies: [{ name_fa: 'برنج', details: 'کم' }],
  });
  const input = nutritionInputForEdit(nutrition, { ...values, target_weight_change_kg_per_week: ' ' });
  // A blank weight change becomes null, while the budget and the time return to their stored
  // forms. `cooking_skill` stands for the fields the form lacks and must survive the edit.
  expect(input).toMatchObject({
    target_weight_change_kg_per_week: null,
    individual_monthly_food_budget_irr: 15_000_000,
    preferred_check_in_time: '07:30:00',
    cooking_skill: 'basic',
    metabolic_basis: null,
    allergy_catalogue_items: [{ target_type: 'food', target_id: 'f1', details: 'کم' }],
  });
  // This field is in the stored profile but must not be sent back.
  expect(input).not.toHaveProperty('effective_main_meal_slots');
});

// Each row has a refused and an accepted value. For instance, '0.25' fails where '۰٫۳' with a
// single decimal passes, and '9:30' needs its leading zero.
test.each([
  ['monthly_food_budget_toman', '', '1,500,000'],
  ['target_weight_change_kg_per_week', '0.25', '۰٫۳'],
  ['meals_per_day', '7', '5'],
  ['preferred_check_in_time', '9:30', '09:30'],
])('the field %s rejects "%s" and accepts "%s"', (field, refused, taken) => {
  const values = nutritionFormsForProfile(nutrition);
  // Comparing the full list of keys also proves that the other fields of the fixture are valid.
  expect(Object.keys(validateNutritionEdit({ ...values, [field]: refused }))).toEqual([field]);
  expect(validateNutritionEdit({ ...values, [field]: taken })).toEqual({});
});
