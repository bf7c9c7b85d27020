import { type JsonValue } from '../errors/apiError';

export type ProductMode = 'training' | 'nutrition' | 'both';

/** What every product mode asks for. */
export type SharedProfileInput = {
  birth_date: string;
  current_weight_kg: number;
  display_name: string;
  fitness_goal: string;
  height_cm: number;
  sex: string;
};

type StoredProfileFields = {
  user_id: string;
  weight_measured_at: string | null;
  profile_photo_url: string | null;
};

export type SharedProfile = SharedProfileInput & StoredProfileFields & { product_mode: ProductMode };

export type TrainingProfileInput = SharedProfileInput & {
  shoulder_circumference_cm: number | null;
  waist_circumference_cm: number | null;
  hip_circumference_cm: number | null;
  experience_level: string;
  training_age_months: number | null;
  training_days_per_week: number;
  preferred_weekdays: number[] | null;
  priority_muscles: string[] | null;
  training_location: string;
  home_training_setup: string | null;
  available_equipment: string[] | null;
  session_duration_minutes: number;
  training_intensity: string | null;
  training_cautions: string[];
  plan_duration_weeks: number;
};

export type TrainingProfile = TrainingProfileInput &
  StoredProfileFields & { workout_generation_method?: string | null };

export type TrainingProfilePatch = Partial<TrainingProfileInput & Pick<TrainingProfile, 'workout_generation_method'>>;

export type CatalogueItemReference = {
  target_type: string;
  target_id: string;
  /** With a stored profile the service tells what the item is called. */
  name_fa?: string;
  name_en?: string;
};
export type CatalogueConstraintReference = CatalogueItemReference & { details: string | null };

type NutritionConstraints = {
  weight_rate_mode: string | null;
  allergy_catalogue_items: CatalogueConstraintReference[] | null;
  intolerance_catalogue_items: CatalogueConstraintReference[] | null;
};

/** The questionnaire before the account doesn't ask for the constraints. */
export type NutritionBasicsInput = Partial<NutritionConstraints> & {
  daily_activity_level: string;
  individual_monthly_food_budget_irr: number;
  budget_style: string;
  target_weight_change_kg_per_week?: number | null;
  allergies: string[];
  intolerances: string[];
  dietary_pattern: string;
};

export type NutritionProfileInput = NutritionBasicsInput &
  NutritionConstraints & {
    main_meal_count_bucket: 'two_main_meals' | 'three_main_meals' | 'four_or_more_main_meals';
    snack_count_bucket: 'zero_snacks' | 'one_snack' | 'two_snacks' | 'three_or_more_snacks';
    meals_per_day: number;
    snacks_per_day: number;
    preferred_plan_start_day: string;
    favourite_catalogue_items: CatalogueItemReference[] | null;
    disliked_catalogue_items: CatalogueItemReference[] | null;
    favourite_foods: string[];
    disliked_foods: string[];
    religious_cultural_exclusions: string[];
    work_shift_context: string | null;
    daily_check_in_enabled: boolean;
    preferred_check_in_time: string | null;
  };

/** Stored fields that the app never edits and sends back as it received them. */
type UneditedNutritionField =
  | 'accepts_batch_cooking'
  | 'accepts_leftovers'
  | 'cooking_equipment'
  | 'cooking_frequency_per_week'
  | 'cooking_skill'
  | 'foods_available_at_home'
  | 'freezer_access'
  | 'maximum_cooking_time_minutes'
  | 'maximum_meal_repetition_per_week'
  | 'meal_preparation_preference'
  | 'metabolic_basis'
  | 'never_suggest_foods'
  | 'plan_style'
  | 'preferred_variety'
  | 'refrigerator_access'
  | 'refused_foods'
  | 'supplied_meal_source'
  | 'supplied_meals_per_week';

export type NutritionProfile = NutritionProfileInput & {
  effective_main_meal_slots?: number | null;
  effective_snack_slots?: number | null;
} & Partial<Record<UneditedNutritionField, JsonValue>>;
