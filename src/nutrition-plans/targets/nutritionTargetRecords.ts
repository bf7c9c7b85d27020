/** One target of an estimate; any bound may be missing. */
export type NutritionTargetRange = {
  minimum?: number | null;
  preferred?: number | null;
  preferred_maximum?: number | null;
  maximum?: number | null;
  /** "kcal/day", "g/day", "mg/day", … */
  unit: string;
};

export type NutritionMicronutrientTarget = {
  target_value: number;
  unit: string;
  reference_kind: string;
  confidence: string;
};

/** The member's daily targets for energy and nutrients, calculated from the profile. */
export type NutritionEstimate = {
  /** "active", "review_required", … */
  status: string;
  /** The profile has changed since the targets were calculated. */
  is_stale: boolean;
  confidence: string;
  confidence_reasons: string[];
  /** By code: goal_calories, tdee, bmr, protein, … */
  targets: Record<string, NutritionTargetRange | undefined>;
  micronutrients?: Record<string, NutritionMicronutrientTarget> | null;
  input_snapshot?: {
    requested_weight_change_kg_per_week?: number | string | null;
    recommended_weight_change_kg_per_week?: number | string | null;
    applied_weight_change_kg_per_week?: number | string | null;
    weight_rate_mode?: string | null;
  } | null;
  policy_version: string;
  formula_version: string;
  revision: number;
};
