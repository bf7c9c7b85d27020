export type FoodPhotoEstimateItem = {
  item_id: string;
  name_guess: string;
  /** "resolved" for a food of the catalogue, "unresolved" if the member has to choose one. */
  mapping_status: string;
  /** In percent. */
  confidence: number;
  estimated_amount: number;
  unit: string;
};

export type FoodPhotoStatus = 'queued' | 'analyzing' | 'estimated' | 'confirmed' | 'failed' | 'expired' | 'deleted';

/** The foods and nutrients that the service recognizes in the photo of a meal. */
export type FoodPhotoEstimate = {
  id: string;
  status: FoodPhotoStatus | (string & {});
  error_code: string | null;
  needs_user_confirmation: boolean;
  macro_totals: {
    energy_kcal?: number | null;
    /** Used if there is no `energy_kcal`. */
    calories?: number | null;
    protein_g?: number | null;
    carbohydrate_g?: number | null;
    fat_g?: number | null;
  };
  /** False while an item still has to be corrected or removed. */
  macro_totals_complete: boolean;
  items: FoodPhotoEstimateItem[];
  created_at: string;
};

export type FoodPhotoItemCorrection = { estimated_amount: number; food_id?: string; remove: false } | { remove: true };
