/** The service may send amounts as text, such as "172.50". */
type Amount = number | string;

export type ReviewFoodItem = { kind: string; name: string; details: string | null };

export type ReviewStructuredExercise = {
  trains: boolean;
  exercise_type: string | null;
  days_per_week: Amount | null;
  minutes_per_session: Amount | null;
  intensity: string | null;
  source: string | null;
  confirmed_at: string | null;
};

export type ReviewNutritionSummary = {
  /**
   * Here and in the other coded fields the type is a plain string, so the compiler accepts a
   * comparison with a misspelled value, and display code has to allow for values it doesn't
   * recognise.
   */
  onboarding_status: string | null;
  daily_activity_level: string | null;
  metabolic_basis: string | null;
  /**
   * Convert amounts to numbers before comparing or adding them: as text, "900000" sorts after
   * "1000000", and "5" + 1 gives "51".
   */
  individual_monthly_food_budget_irr: Amount;
  budget_style: string | null;
  meals_per_day: Amount;
  snacks_per_day: Amount;
  preferred_plan_start_day: string | null;
  plan_style: string | null;
  cooking_skill: string | null;
  maximum_cooking_time_minutes: Amount;
  cooking_frequency_per_week: Amount;
  meal_preparation_preference: string | null;
  refrigerator_access: boolean;
  freezer_access: boolean;
  supplied_meals_per_week: Amount;
  supplied_meal_source: string | null;
  dietary_pattern: string | null;
  preferred_variety: string | null;
  maximum_meal_repetition_per_week: Amount;
  accepts_leftovers: boolean;
  accepts_batch_cooking: boolean;
  work_shift_context: string | null;
  daily_check_in_enabled: boolean;
  preferred_check_in_time: string | null;
  /**
   * Null means no answer while 0 is a rate, so test for null explicitly. A truthiness test drops
   * the number 0 but lets the text "0.00" through, and Number(null) is 0, which would turn a
   * missing rate into no change.
   */
  target_weight_change_kg_per_week: Amount | null;
  weight_rate_mode: string | null;
  cooking_equipment: string[] | null;
  created_at: string | null;
  updated_at: string | null;
  food_items: ReviewFoodItem[] | null;
  /**
   * Inside the record `trains` can't be null, so false is an answer of its own; a null record is
   * the absence of one.
   */
  structured_exercise: ReviewStructuredExercise | null;
};

export type ReviewMedicalCondition = { code: string; details: string | null };
export type ReviewMedication = { name: string; dosage: string | null; notes: string | null };

export type ReviewMedicalSummary = {
  safety_outcome: string | null;
  physician_dietary_restrictions: string | null;
  other_relevant_condition: string | null;
  medical_condition_policy_version: string | null;
  safety_decision_created_at: string | null;
  created_at: string | null;
  updated_at: string | null;
  /** Keyed by the name of the flag, such as "pregnant". Those that are true are shown as warnings. */
  flags: Record<string, boolean> | null;
  /**
   * The three lists from here on can be null as well as empty. A loop over null throws, so handle
   * it before iterating.
   */
  conditions: ReviewMedicalCondition[] | null;
  medications: ReviewMedication[] | null;
  safety_reason_codes: string[] | null;
};

/** The member's answers as both review desks show them beside a plan; null means that there is no answer. */
export type ReviewProfileSummary = {
  display_name: string | null;
  /**
   * Nothing in the type ties `age` to `birth_date`; either can be null while the other is set.
   */
  age: Amount | null;
  birth_date: string | null;
  sex: string | null;
  product_mode: string | null;
  timezone: string | null;
  height_cm: Amount | null;
  weight_kg: Amount | null;
  weight_measured_at: string | null;
  shoulder_circumference_cm: Amount | null;
  waist_circumference_cm: Amount | null;
  hip_circumference_cm: Amount | null;
  measurements_measured_at: string | null;
  fitness_goal: string | null;
  experience_level: string | null;
  training_age_months: Amount | null;
  /** Saturday is 0. */
  preferred_weekdays: number[] | null;
  priority_muscles: string[] | null;
  /**
   * The type doesn't tie this to the length of `preferred_weekdays`: 3 days a week can come with
   * null or with a different number of weekdays.
   */
  training_days_per_week: Amount | null;
  training_location: string | null;
  home_training_setup: string | null;
  available_equipment: string[] | null;
  session_duration_minutes: Amount | null;
  training_intensity: string | null;
  plan_duration_weeks: Amount | null;
  workout_generation_method: string | null;
  profile_created_at: string | null;
  profile_updated_at: string | null;
  physical_limitations: string | null;
  training_cautions: string[] | null;
  nutrition: ReviewNutritionSummary | null;
  medical: ReviewMedicalSummary | null;
};
