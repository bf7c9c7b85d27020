import { type CatalogueTarget } from '../catalogue/catalogueRecords';

export type SafetyFlag =
  | 'dangerous_food_reaction_history'
  | 'pregnant'
  | 'breastfeeding'
  | 'eating_disorder_diagnosed'
  | 'eating_disorder_active_symptoms'
  | 'emergency_or_danger_symptoms'
  | 'complex_medication_food_interaction';

export type NutritionSafetyInput = Record<SafetyFlag, boolean> & {
  conditions: { code: string; details: string | null }[];
  medications: { name: string; dosage: string | null; notes: string | null }[];
  physician_dietary_restrictions: string | null;
  other_relevant_condition: string | null;
};

/** The service's verdict on the medical answers. */
export type NutritionSafetyRecord = {
  can_continue_onboarding: boolean;
  requires_physician_review: boolean;
  message: string;
  /** "unsupported_or_hard_blocked" is the hard block. */
  outcome: string;
};

export type StructuredExerciseInput =
  | { trains: false }
  | {
      trains: true;
      exercise_type: 'resistance' | 'endurance' | 'mixed' | 'other';
      days_per_week: number;
      minutes_per_session: number;
      intensity: 'light' | 'moderate' | 'vigorous';
    };

export type CatalogueItemReference = Pick<CatalogueTarget, 'target_type' | 'target_id'>;
export type CatalogueConstraintReference = CatalogueItemReference & { details: string | null };

export type NutritionBasicsInput = {
  daily_activity_level: string;
  individual_monthly_food_budget_irr: number;
  budget_style: string;
  /** Missing for the service's own safe rate. */
  target_weight_change_kg_per_week?: number;
  weight_rate_mode: string;
  allergy_catalogue_items: CatalogueConstraintReference[];
  intolerance_catalogue_items: CatalogueConstraintReference[];
  /** Once free texts; always empty now. */
  allergies: never[];
  intolerances: never[];
  dietary_pattern: string;
};

export type NutritionProfileInput = NutritionBasicsInput & {
  main_meal_count_bucket: 'two_main_meals' | 'three_main_meals' | 'four_or_more_main_meals';
  snack_count_bucket: 'zero_snacks' | 'one_snack' | 'two_snacks' | 'three_or_more_snacks';
  meals_per_day: number;
  snacks_per_day: number;
  preferred_plan_start_day: string;
  favourite_catalogue_items: CatalogueItemReference[];
  disliked_catalogue_items: CatalogueItemReference[];
  favourite_foods: never[];
  disliked_foods: never[];
  religious_cultural_exclusions: string[];
  work_shift_context: string | null;
  daily_check_in_enabled: boolean;
  /** "21:00:00"; null while the check-in is off. */
  preferred_check_in_time: string | null;
};

/** Answers about preparation and supply that the app never edits and sends back as they came. */
export const untouchedNutritionFields = [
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
  'metabolic_basis',
  'never_suggest_foods',
  'plan_style',
  'preferred_variety',
  'refrigerator_access',
  'refused_foods',
  'supplied_meal_source',
  'supplied_meals_per_week',
] as const;

type MaybeNull =
  | 'target_weight_change_kg_per_week'
  | 'weight_rate_mode'
  | 'allergy_catalogue_items'
  | 'intolerance_catalogue_items'
  | 'favourite_catalogue_items'
  | 'disliked_catalogue_items';

/** What is stored, and goes back whole when one answer changes. */
export type NutritionProfile = Omit<NutritionProfileInput, MaybeNull> & {
  [Field in MaybeNull]?: NutritionProfileInput[Field] | null;
} & { [Field in (typeof untouchedNutritionFields)[number]]?: unknown } & {
  /** Shown in place of meals_per_day and snacks_per_day where present. */
  effective_main_meal_slots?: number | null;
  effective_snack_slots?: number | null;
};
