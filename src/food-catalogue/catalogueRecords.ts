export { type CatalogueTarget } from '@/core/profile/catalogueItems';

/** The service sends some numbers as strings. */
export type Numeric = number | string;

/**
 * The same price in two currencies. A toman is ten rials, so 120000 toman correspond to 1200000 in
 * `reference_price_irr`. Check `canonical_unit` before showing an amount, because it can name
 * either currency, while `reference_unit` is always in rials.
 */
export type CatalogueFoodPrice = {
  reference_price_toman: string | null;
  reference_price_irr: Numeric | null;
  reference_unit: 'IRR_PER_KG' | 'IRR_PER_LITER' | 'IRR_PER_UNIT';
  canonical_unit: `${'TOMAN' | 'IRR'}_PER_${'KG' | 'LITER' | 'UNIT'}`;
  /** "manual_override" for a price set by an administrator; any other value is a market price. */
  source: string;
  /** Only "accepted" prices are shown. */
  status: string;
  observed_at: string | null;
  accepted_at: string | null;
};

/**
 * Convert `grams` and `quantity` before adding them: as strings, "50" + "30" is "5030".
 */
export type FoodPortion = { code: string; label_fa: string; grams: Numeric; quantity: Numeric; is_default: boolean };

export type CatalogueFood = {
  id: string;
  /** Identifies the food in the paths of the administrators' requests. */
  slug: string;
  name_fa: string;
  name_en: string;
  category: string;
  image_url: string | null;
  /** Per 100 grams; null if unknown. */
  macros: Record<'energy_kcal' | 'protein_g' | 'carbohydrate_g' | 'total_fat_g', Numeric | null>;
  /**
   * Each entry has its own unit, so amounts of different nutrients can't simply be added. A null
   * value is not a zero.
   */
  nutrients: { nutrient_code: string; unit: string; value_per_100g: Numeric | null }[];
  portions: FoodPortion[];
  /**
   * Can be missing altogether, so readers have to handle undefined as well as an empty list.
   */
  allergen_tags?: string[];
  source: { name: string; reference: string };
  /** Only sent to administrators. */
  price?: CatalogueFoodPrice | null;
};

/**
 * `total` counts the foods of all pages, not those in `items`: 2022 foods at 24 a page make 85
 * pages, the last with 6 foods. Pages count from 1.
 */
export type FoodCataloguePage = {
  items: CatalogueFood[];
  total: number;
  page: number;
  page_size: number;
  /** The category codes to offer as filters. */
  categories: string[];
};

export type MealCategory = 'breakfast' | 'lunch' | 'post_workout' | 'snack' | 'dinner';

export type CatalogueMeal = {
  id: string;
  code: string;
  category: MealCategory;
  name_fa: string;
  image_url: string | null;
  verification_status: 'draft' | 'verified' | 'retired';
  items: {
    food_id: string;
    food_name_fa: string;
    functional_role: string | null;
    /**
     * Convert both limits before comparing them: as strings, "100" is less than "80".
     */
    min_grams: Numeric;
    max_grams: Numeric;
    is_required: boolean;
  }[];
};

export type MealCatalogueList = { items: CatalogueMeal[] };

/**
 * Only `status` is certain to be there, so check it before using a price or quotes.
 */
export type PriceResearchResult = {
  status: 'success' | 'no_quotes' | 'failed';
  message?: string;
  candidate_reference_price_toman?: string;
  canonical_unit?: string;
  quotes?: {
    source_name: string;
    source_domain: string;
    source_url: string;
    normal_price_toman: Numeric;
    package_quantity: Numeric;
    package_unit: string;
  }[];
};

export type DietaryPattern = 'omnivore' | 'vegetarian' | 'vegan';

/**
 * What an administrator sends, unlike `CatalogueFood`, which is what comes back. Amounts are real
 * numbers here, not `Numeric`, and the literal types allow neither a draft nor a `source_food_id`.
 */
export type CatalogueFoodInput = {
  slug: string;
  name_fa: string;
  name_en: string;
  category: string;
  source_name: string;
  source_reference: string;
  source_food_id: null;
  /** As YYYY-MM-DD. */
  source_access_date: string;
  aliases: string[];
  canonical_quantity: number;
  canonical_unit: string;
  data_version: string;
  dietary_patterns: DietaryPattern[];
  edible_portion: number;
  measurement_basis: string;
  nutrients: {
    nutrient_code: string;
    unit: string;
    unit_form: string;
    value_per_100g: number;
    confidence: string;
    source_name: string;
    source_reference: string;
  }[];
  roles: string[];
  verification_status: 'verified';
};

/**
 * Takes toman units only, so a price in rials has to be divided by ten first.
 */
export type FoodPriceOverrideInput = {
  canonical_unit: 'TOMAN_PER_KG' | 'TOMAN_PER_LITER' | 'TOMAN_PER_UNIT';
  reason: string;
  reference_price_toman: string;
};
