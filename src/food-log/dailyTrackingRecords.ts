/** Energy in kcal, everything else in grams. */
type LoggedNutrients = {
  energy_kcal?: number | null;
  /** Used if `energy_kcal` is missing. */
  calories?: number | null;
  protein_g?: number | null;
  carbohydrate_g?: number | null;
  total_fat_g?: number | null;
};

export type DailyCheckInStatus = 'on_plan' | 'mostly_on_plan' | 'off_plan' | 'not_recorded';

export type TrackingEntrySource =
  | 'catalogue_manual'
  | 'quick_approximation'
  | 'photo_estimated_confirmed'
  | 'photo_estimated_edited'
  | 'planned_confirmed'
  | 'planned_adjusted'
  | 'free_meal'
  | 'professional_entry';

/** One logged food or meal. */
export type TrackingEntry = {
  id: string;
  display_name: string;
  source: TrackingEntrySource | (string & {});
  user_confirmed: boolean;
  /** null for entries without a weight, such as quick approximations. */
  quantity_grams: number | null;
  nutrients: LoggedNutrients;
  planned_meal_id: string | null;
};

/** What a member ate on one day. */
export type DailyTrackingRecord = {
  entries: TrackingEntry[];
  actual_totals: LoggedNutrients;
  /** "sufficient" if enough food is logged to judge the day. */
  data_status: string;
  check_in_status?: DailyCheckInStatus | null;
};

export type TrackingHistoryDay = {
  entry_date: string;
  check_in_status: DailyCheckInStatus;
  entries: TrackingEntry[];
};

export type AdherenceDay = {
  date: string;
  check_in_status: DailyCheckInStatus;
  /** "sufficient", or "insufficient_data" if too little food is logged to judge the day. */
  status: string;
  /** This and the next three fields are percentages. */
  calorie_adherence: number | null;
  protein_adherence: number | null;
  meal_adherence: number | null;
  tracking_completeness: number;
  /** The plan's target for the day. */
  planned: { energy_kcal?: number | null };
};

export type AdherenceRange = {
  days: AdherenceDay[];
  /** In any order. */
  weight_trend: { measured_at: string; weight_kg: number }[];
};

export type RecentFood = { food_id: string; display_name: string; last_quantity_grams: number | null };

export type CatalogueEntryInput = { entry_date: string; food_id: string; grams: number; note: null };

export type QuickApproximationInput = {
  entry_date: string;
  display_name: string;
  calories: number;
  protein_g: null;
};

export type PlannedMealAdjustment =
  | { entry_date: string; status: 'adjusted'; portion_ratio: number }
  | { entry_date: string; status: 'skipped'; portion_ratio: null };

export type DailyCheckInInput = { entry_date: string; status: DailyCheckInStatus };
