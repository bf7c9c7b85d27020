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
import {
  anything,
  date,
  decimal,
  flag,
  listOf,
  nullable,
  oneNumberOf,
  oneOf,
  optional,
  type ReadBy,
  type Reader,
  record,
  text,
  uuid,
  wholeNumber,
} from '../fields';

const bodyWeight = decimal({ min: 35, max: 300 });
const aroundBody = decimal({ min: 40, max: 250 });
const circumference = nullable(aroundBody);

const shared = {
  birth_date: date,
  current_weight_kg: bodyWeight,
  display_name: text({ min: 2, max: 80 }),
  // Not limited to the current goals, as older profiles contain others.
  fitness_goal: text({ max: 40, pattern: /^[a-z_]+$/ }),
  height_cm: wholeNumber({ min: 120, max: 230 }),
  sex: oneOf(...sexes),
};

const training = {
  shoulder_circumference_cm: circumference,
  waist_circumference_cm: circumference,
  hip_circumference_cm: circumference,
  experience_level: oneOf(...experienceLevels),
  training_age_months: nullable(wholeNumber({ min: 0, max: 900 })),
  training_days_per_week: wholeNumber({ min: 2, max: 6 }),
  preferred_weekdays: nullable(listOf(wholeNumber({ min: 0, max: 6 }), { min: 1, max: 7 })),
  priority_muscles: nullable(listOf(oneOf(...muscleGroups), { min: 1, max: 3 })),
  training_location: oneOf('home', 'gym'),
  home_training_setup: nullable(oneOf(...homeTrainingSetups)),
  available_equipment: nullable(listOf(oneOf(...availableEquipment), { min: 1, max: 8 })),
  session_duration_minutes: oneNumberOf(...sessionDurations),
  training_intensity: oneOf(...trainingIntensities),
  training_cautions: listOf(oneOf(...trainingCautions), { max: 6 }),
  plan_duration_weeks: oneNumberOf(...planDurations),
};

type Optional<Shape extends Record<string, Reader<unknown>>> = {
  [Field in keyof Shape]: Reader<ReadBy<Shape[Field]> | undefined>;
};

const allOptional = <Shape extends Record<string, Reader<unknown>>>(shape: Shape) =>
  Object.fromEntries(Object.entries(shape).map(([field, read]) => [field, optional(read)])) as Optional<Shape>;

export const sharedProfile = record(shared);
export const trainingFields = Object.keys(training);
export const trainingProfile = record({ ...shared, ...training });
export const profileChange = record({
  ...allOptional({ ...shared, ...training }),
  workout_generation_method: optional(oneOf(...workoutGenerationMethods)),
});

/** Has the same limits as the profile, which a measurement also updates. */
export const measurement = record({
  request_id: uuid,
  weight_kg: optional(bodyWeight),
  waist_circumference_cm: optional(aroundBody),
  hip_circumference_cm: optional(aroundBody),
  shoulder_width_cm: optional(decimal({ min: 20, max: 100 })),
});

const item = {
  target_type: oneOf('food', 'meal'),
  target_id: uuid,
  // Responses contain the names, so the app may send them back.
  name_fa: optional(text()),
  name_en: optional(text()),
};
const items = listOf(record(item), { max: 100 });
const constraints = listOf(record({ ...item, details: nullable(text({ max: 500 })) }), { max: 100 });
const noTexts = listOf(text(), { max: 0 });

const untouched = {
  accepts_batch_cooking: optional(anything),
  accepts_leftovers: optional(anything),
  cooking_equipment: optional(anything),
  cooking_frequency_per_week: optional(anything),
  cooking_skill: optional(anything),
  foods_available_at_home: optional(anything),
  freezer_access: optional(anything),
  maximum_cooking_time_minutes: optional(anything),
  maximum_meal_repetition_per_week: optional(anything),
  meal_preparation_preference: optional(anything),
  metabolic_basis: optional(anything),
  never_suggest_foods: optional(anything),
  plan_style: optional(anything),
  preferred_variety: optional(anything),
  refrigerator_access: optional(anything),
  refused_foods: optional(anything),
  supplied_meal_source: optional(anything),
  supplied_meals_per_week: optional(anything),
  effective_main_meal_slots: optional(anything),
  effective_snack_slots: optional(anything),
};

export const nutritionProfile = record({
  daily_activity_level: oneOf('sedentary', 'light', 'moderate', 'very_active'),
  individual_monthly_food_budget_irr: wholeNumber({ min: 1, max: 100_000_000_000 }),
  budget_style: oneOf('strict', 'flexible'),
  target_weight_change_kg_per_week: optional(nullable(decimal({ min: -2, max: 2 }))),
  weight_rate_mode: nullable(oneOf('safe', 'user_override')),
  allergy_catalogue_items: constraints,
  intolerance_catalogue_items: constraints,
  allergies: noTexts,
  intolerances: noTexts,
  dietary_pattern: oneOf('omnivore', 'vegetarian', 'vegan'),
  main_meal_count_bucket: oneOf('two_main_meals', 'three_main_meals', 'four_or_more_main_meals'),
  snack_count_bucket: oneOf('zero_snacks', 'one_snack', 'two_snacks', 'three_or_more_snacks'),
  meals_per_day: wholeNumber({ min: 2, max: 6 }),
  snacks_per_day: wholeNumber({ min: 0, max: 3 }),
  preferred_plan_start_day: oneOf('saturday', 'sunday', 'monday', 'tuesday', 'wednesday', 'thursday', 'friday'),
  favourite_catalogue_items: items,
  disliked_catalogue_items: items,
  favourite_foods: noTexts,
  disliked_foods: noTexts,
  religious_cultural_exclusions: listOf(text({ max: 200 }), { max: 50 }),
  work_shift_context: nullable(text({ max: 1000 })),
  daily_check_in_enabled: flag,
  preferred_check_in_time: nullable(text({ pattern: /^([01]\d|2[0-3]):[0-5]\d:00$/ })),
  // The app doesn't edit these fields and sends them back as it received them.
  ...untouched,
});

export const safetyAnswers = record({
  conditions: listOf(record({ code: text({ max: 64 }), details: nullable(text({ max: 1000 })) }), { max: 20 }),
  medications: listOf(
    record({ name: text({ max: 200 }), dosage: nullable(text({ max: 200 })), notes: nullable(text({ max: 1000 })) }),
    { max: 50 },
  ),
  dangerous_food_reaction_history: flag,
  pregnant: flag,
  breastfeeding: flag,
  eating_disorder_diagnosed: flag,
  eating_disorder_active_symptoms: flag,
  emergency_or_danger_symptoms: flag,
  complex_medication_food_interaction: flag,
  physician_dietary_restrictions: nullable(text({ max: 2000 })),
  other_relevant_condition: nullable(text({ max: 2000 })),
});

const exercise = {
  exercise_type: oneOf('resistance', 'endurance', 'mixed', 'other'),
  days_per_week: wholeNumber({ min: 1, max: 7 }),
  minutes_per_session: wholeNumber({ min: 1, max: 1440 }),
  intensity: oneOf('light', 'moderate', 'vigorous'),
};
const trains = record({ trains: flag, ...exercise });
const rests = record({ trains: flag });

/** Members who don't train send no other fields. */
export const exerciseAnswers = (value: unknown) =>
  (value as { trains?: unknown } | null)?.trains === false
    ? { ...rests(value), trains: false as const }
    : { ...trains(value), trains: true as const };
