import { type ReviewProfileSummary } from '@/core/profile/reviewProfileSummaryRecords';

export type NutrientTotals = Record<string, number>;

export type PreparedRecipe = {
  /** "estimated", or confirmed. */
  status?: string | null;
  cost_irr_per_100g?: number | null;
  nutrients_per_100g?: Record<string, number | null> | null;
};

export type NutritionPlanFood = {
  slug: string;
  /** Only foods with an id can be replaced or weighed anew. */
  food_id: string | null;
  /** "prepared_recipe", or a plain food. */
  item_kind: string;
  name_fa: string;
  name_en: string;
  image_url: string | null;
  grams: number;
  measurement_basis: string | null;
  cost_irr: number;
  prepared_recipe?: PreparedRecipe | null;
};

export type NutritionPlanMeal = {
  id: string;
  meal_code: string | null;
  name_fa: string | null;
  name_en: string | null;
  /** "main_meal", "snack", "free_meal", "post_workout", … */
  slot_role: string;
  /** Its place among the meals of its role, from 0: breakfast, lunch, dinner. */
  slot_index: number;
  /** Stays as it is when its day is made anew. */
  is_locked: boolean;
  image_url: string | null;
  cost_irr: number;
  nutrient_totals: NutrientTotals;
  target_distribution?: { goal_calories?: number | null } | null;
  foods: NutritionPlanFood[];
};

export type NutritionPlanDay = {
  /** From 0, the day's place in the repeating week. */
  day_index: number;
  plan_date: string;
  cost_irr: number;
  nutrient_totals: NutrientTotals;
  meals: NutritionPlanMeal[];
};

export type NutritionPlanNutrient = {
  nutrient_code: string;
  planned: number;
  unit: string;
  status: string;
  reference_kind?: string | null;
  data_confidence?: string | null;
  difference_from_preferred?: number | null;
};

export type NutritionPlanLifecycle =
  | 'ready_to_start'
  | 'active'
  | 'archived'
  | 'pending_physician_review'
  | 'physician_review_in_progress'
  | 'awaiting_lab_information'
  | 'changes_requested'
  | 'physician_approved'
  | 'rejected';

/** One revision of a member's plan: a week of days that repeats. */
export type NutritionPlan = {
  /** Of this revision; edits send it back as `expected_plan_revision_id`. */
  id: string;
  revision: number;
  /** "ideal", or the member's own. */
  plan_role: string;
  lifecycle_status: NutritionPlanLifecycle | (string & {});
  is_user_visible: boolean;
  physician_review_required: boolean;
  physician_approved: boolean;
  physician_approved_at?: string | null;
  review_status: string;
  physician_user_visible_notes?: string | null;
  physician_change_summary?: { operation?: string; action?: string }[] | null;
  /** The member's likes have changed since. */
  preference_refresh_required?: boolean;
  start_date?: string | null;
  warning_codes: string[];
  /** "within_budget", "flexible_overage", "over_budget", … */
  budget_status: string;
  weekly_cost_irr: number;
  weekly_budget_irr: number;
  price_snapshot?: Record<string, unknown> | null;
  input_snapshot?: Record<string, unknown> | null;
  nutrients: Record<string, NutritionPlanNutrient>;
  days: NutritionPlanDay[];
  /** For the physician's desk. */
  profile_summary?: ReviewProfileSummary | null;
  food_data_manifest?: Record<string, unknown> | null;
};

export type NutritionPlanRole = 'ideal' | 'budget';

/** Two versions of one plan, between which the member chooses. */
export type NutritionPlanBundle = {
  bundle_id: string | null;
  selected_plan_role: NutritionPlanRole | 'ideal_reference' | null;
  selected_plan_id: string | null;
  ideal_plan: NutritionPlan | null;
  budget_plan: NutritionPlan | null;
  comparison: {
    /** Only then is there a choice. */
    show_ideal_plan: boolean;
    meaningful_quality_improvement: boolean;
    monthly_cost_gap_irr?: number | null;
  } | null;
};

export type NutritionPlanHistoryItem = {
  id: string;
  lifecycle_status: string;
  created_at: string;
  revision: number;
};

export type NutritionPlanGenerationResult = { outcome: string; reason_codes: string[] };

export type NutritionShoppingItem = {
  food_id: string;
  name_fa: string;
  name_en: string;
  required_quantity: number;
  canonical_unit: string;
  cost_irr: number;
};

export type NutritionShoppingListRecord = {
  /** "approved" when the list may be bought. */
  approval_status: string;
  items: NutritionShoppingItem[];
  total_cost_irr: number;
  warning_codes: string[];
};
