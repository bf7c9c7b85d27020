import { type ReviewProfileSummary } from '@/core/profile/reviewProfileSummaryRecords';

export type NutrientTotals = Record<string, number>;

export type PreparedRecipe = {
  /** "estimated" by default; any other value means confirmed. */
  status?: string | null;
  cost_irr_per_100g?: number | null;
  nutrients_per_100g?: Record<string, number | null> | null;
};

export type NutritionPlanFood = {
  slug: string;
  /** Only foods with an id can be replaced or have their weight changed. */
  food_id: string | null;
  /** "prepared_recipe", or any other value for a plain food. */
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
  /**
   * Counts the day's meals with the same `slot_role`, from 0. The app calls the first three main meals breakfast, lunch
   * and dinner.
   */
  slot_index: number;
  /** A locked meal stays when its day is regenerated. */
  is_locked: boolean;
  image_url: string | null;
  cost_irr: number;
  nutrient_totals: NutrientTotals;
  target_distribution?: { goal_calories?: number | null } | null;
  foods: NutritionPlanFood[];
};

export type NutritionPlanDay = {
  /** The weekday: 0 is Saturday. */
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

/** One revision of a member's plan. The plan is a single week that repeats. */
export type NutritionPlan = {
  /** The revision's id; edits send it back as `expected_plan_revision_id`. */
  id: string;
  revision: number;
  /** "ideal", "budget", … */
  plan_role: string;
  lifecycle_status: NutritionPlanLifecycle | (string & {});
  is_user_visible: boolean;
  physician_review_required: boolean;
  physician_approved: boolean;
  physician_approved_at?: string | null;
  review_status: string;
  physician_user_visible_notes?: string | null;
  physician_change_summary?: { operation?: string; action?: string }[] | null;
  /** The member's food preferences have changed since this version was made. */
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

/** Two versions of one plan, for the member to choose from. */
export type NutritionPlanBundle = {
  bundle_id: string | null;
  selected_plan_role: NutritionPlanRole | 'ideal_reference' | null;
  selected_plan_id: string | null;
  ideal_plan: NutritionPlan | null;
  budget_plan: NutritionPlan | null;
  comparison: {
    /** If false, the app doesn't offer the choice between the two versions. */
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
  /** "approved" once the list is ready for shopping. */
  approval_status: string;
  items: NutritionShoppingItem[];
  total_cost_irr: number;
  warning_codes: string[];
};
