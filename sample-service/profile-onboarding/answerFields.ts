/*
 * Holds the limits for the answers that members send about their body, training, nutrition, safety
 * and exercise. Field groups are plain objects, so that several schemas can be built from the same
 * limits. The objects are strict: an unknown key is refused, which is why even fields that nobody
 * checks are listed. Rules that link two fields of the training answers are not here but in
 * `checkTraining`, which runs after parsing.
 */
import { z } from 'zod';
import { type StructuredExerciseInput } from '@/core/profile/nutritionIntakeRecords';
import {
  availableEquipment,
  experienceLevels,
  homeTrainingSetups,
  muscleGroups,
  planDurations,
  sessionDurations,
  sexes,
  trainingCautions,
  trainingIntensities,
  workoutGenerationMethods,
} from '@/core/profile/profileOptions';
import { date, text, uuid } from '../fields';
import { readValue } from '../requests';

/**
 * Used for the profile and for measurements, since a measured weight is copied into the profile.
 */
const bodyWeight = z.number().min(35).max(300);
const aroundBody = z.number().min(40).max(250);
/**
 * In a profile, null means that the member gave no value. A measurement leaves the key out
 * instead.
 */
const circumference = aroundBody.nullable();

const shared = {
  birth_date: date,
  current_weight_kg: bodyWeight,
  display_name: text({ min: 2, max: 80 }),
  // Not limited to the current goals, as older profiles contain others.
  fitness_goal: text({ max: 40 }).regex(/^[a-z_]+$/),
  height_cm: z.int().min(120).max(230),
  sex: z.enum(sexes),
};

/**
 * Nullable fields must still be sent in a full profile. The nullable lists need at least one
 * entry, so "no answer" is null and not an empty list; `training_cautions` is the reverse and may
 * be empty but not null.
 */
const training = {
  shoulder_circumference_cm: circumference,
  waist_circumference_cm: circumference,
  hip_circumference_cm: circumference,
  experience_level: z.enum(experienceLevels),
  training_age_months: z.int().min(0).max(900).nullable(),
  training_days_per_week: z.int().min(2).max(6),
  preferred_weekdays: z.array(z.int().min(0).max(6)).min(1).max(7).nullable(),
  priority_muscles: z.array(z.enum(muscleGroups)).min(1).max(3).nullable(),
  training_location: z.enum(['home', 'gym']),
  home_training_setup: z.enum(homeTrainingSetups).nullable(),
  available_equipment: z.array(z.enum(availableEquipment)).min(1).max(8).nullable(),
  session_duration_minutes: z.literal(sessionDurations),
  training_intensity: z.enum(trainingIntensities),
  training_cautions: z.array(z.enum(trainingCautions)).max(6),
  plan_duration_weeks: z.literal(planDurations),
};

export const sharedProfile = z.strictObject(shared);
/**
 * The names of the training answers alone, without the shared ones and without
 * `workout_generation_method`.
 */
export const trainingFields = Object.keys(training);
/**
 * Has no `workout_generation_method`, so a body with that key is refused. The handler adds the
 * stored value itself.
 */
export const trainingProfile = z.strictObject({ ...shared, ...training });
/**
 * Each key may be missing, and an empty object passes. Null is still accepted just where the full
 * profile accepts it.
 */
export const profileChange = trainingProfile
  .extend({ workout_generation_method: z.enum(workoutGenerationMethods) })
  .partial();

/** A measurement also updates the profile, so the same limits apply. */
export const measurement = z.strictObject({
  request_id: uuid,
  weight_kg: bodyWeight.optional(),
  waist_circumference_cm: aroundBody.optional(),
  hip_circumference_cm: aroundBody.optional(),
  shoulder_width_cm: z.number().min(20).max(100).optional(),
});

const item = {
  target_type: z.enum(['food', 'meal']),
  target_id: uuid,
  // Responses contain the names, so the app may send them back.
  name_fa: text().optional(),
  name_en: text().optional(),
};
const items = z.array(z.strictObject(item)).max(100);
/**
 * `details` may be null but not missing, unlike the names.
 */
const constraints = z.array(z.strictObject({ ...item, details: text({ max: 500 }).nullable() })).max(100);
/**
 * With a maximum of 0, the empty list is the one value that passes: `[]` is accepted and
 * `['milk']` is refused. Foods are given by id in the catalogue lists.
 */
const noTexts = z.array(text()).max(0);

/**
 * Accepts whatever value is sent, or none. A key has to be named in a strict object to be let
 * through, so removing one from the list below would make bodies that contain it fail.
 */
const anything = z.unknown().optional();
const untouched = {
  accepts_batch_cooking: anything,
  accepts_leftovers: anything,
  cooking_equipment: anything,
  cooking_frequency_per_week: anything,
  cooking_skill: anything,
  foods_available_at_home: anything,
  freezer_access: anything,
  maximum_cooking_time_minutes: anything,
  maximum_meal_repetition_per_week: anything,
  meal_preparation_preference: anything,
  metabolic_basis: anything,
  never_suggest_foods: anything,
  plan_style: anything,
  preferred_variety: anything,
  refrigerator_access: anything,
  refused_foods: anything,
  supplied_meal_source: anything,
  supplied_meals_per_week: anything,
  effective_main_meal_slots: anything,
  effective_snack_slots: anything,
};

/**
 * Optional and nullable differ here: `target_weight_change_kg_per_week` may be missing or null,
 * while `weight_rate_mode` must be present even if null. The check-in time needs two-digit hours
 * and zero seconds, so "07:30:00" passes, but "7:30:00" and "07:30:15" don't.
 */
export const nutritionProfile = z.strictObject({
  daily_activity_level: z.enum(['sedentary', 'light', 'moderate', 'very_active']),
  individual_monthly_food_budget_irr: z.int().min(1).max(100_000_000_000),
  budget_style: z.enum(['strict', 'flexible']),
  target_weight_change_kg_per_week: z.number().min(-2).max(2).nullable().optional(),
  weight_rate_mode: z.enum(['safe', 'user_override']).nullable(),
  allergy_catalogue_items: constraints,
  intolerance_catalogue_items: constraints,
  allergies: noTexts,
  intolerances: noTexts,
  dietary_pattern: z.enum(['omnivore', 'vegetarian', 'vegan']),
  main_meal_count_bucket: z.enum(['two_main_meals', 'three_main_meals', 'four_or_more_main_meals']),
  snack_count_bucket: z.enum(['zero_snacks', 'one_snack', 'two_snacks', 'three_or_more_snacks']),
  meals_per_day: z.int().min(2).max(6),
  snacks_per_day: z.int().min(0).max(3),
  preferred_plan_start_day: z.enum(['saturday', 'sunday', 'monday', 'tuesday', 'wednesday', 'thursday', 'friday']),
  favourite_catalogue_items: items,
  disliked_catalogue_items: items,
  favourite_foods: noTexts,
  disliked_foods: noTexts,
  religious_cultural_exclusions: z.array(text({ max: 200 })).max(50),
  work_shift_context: text({ max: 1000 }).nullable(),
  daily_check_in_enabled: z.boolean(),
  preferred_check_in_time: text()
    .regex(/^([01]\d|2[0-3]):[0-5]\d:00$/)
    .nullable(),
  // The app doesn't edit these fields, and sends most of them back as it received them.
  ...untouched,
});

/**
 * The whole form is sent each time. A member with nothing to report sends empty lists, false and
 * null, not missing keys.
 */
export const safetyAnswers = z.strictObject({
  conditions: z.array(z.strictObject({ code: text({ max: 64 }), details: text({ max: 1000 }).nullable() })).max(20),
  medications: z
    .array(
      z.strictObject({
        name: text({ max: 200 }),
        dosage: text({ max: 200 }).nullable(),
        notes: text({ max: 1000 }).nullable(),
      }),
    )
    .max(50),
  dangerous_food_reaction_history: z.boolean(),
  pregnant: z.boolean(),
  breastfeeding: z.boolean(),
  eating_disorder_diagnosed: z.boolean(),
  eating_disorder_active_symptoms: z.boolean(),
  emergency_or_danger_symptoms: z.boolean(),
  complex_medication_food_interaction: z.boolean(),
  physician_dietary_restrictions: text({ max: 2000 }).nullable(),
  other_relevant_condition: text({ max: 2000 }).nullable(),
});

const exercise = {
  exercise_type: z.enum(['resistance', 'endurance', 'mixed', 'other']),
  days_per_week: z.int().min(1).max(7),
  minutes_per_session: z.int().min(1).max(1440),
  intensity: z.enum(['light', 'moderate', 'vigorous']),
};
/**
 * Also receives bodies where `trains` is missing, null or a text such as "false", and refuses them
 * because it expects a boolean. With true, the four exercise fields are required.
 */
const trains = z.strictObject({ trains: z.boolean(), ...exercise });
const rests = z.strictObject({ trains: z.boolean() });

/** If `trains` is false, the body may contain nothing else. */
export const exerciseAnswers = (body: unknown): StructuredExerciseInput =>
  (body as { trains?: unknown } | null)?.trains === false
    ? { ...readValue(body, rests), trains: false }
    : { ...readValue(body, trains), trains: true };
