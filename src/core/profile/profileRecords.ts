import { type JsonValue } from '../errors/apiError';
import { type Stored } from './answer';
import { type basicsAnswers, type constraintAnswers, type preferenceAnswers } from './nutritionAnswers';
import { type sharedAnswers, type trainingAnswers } from './profileAnswers';

export type { CatalogueConstraintReference, CatalogueItemReference } from './catalogueItems';

export type ProductMode = 'training' | 'nutrition' | 'both';

/** The answers that every product mode needs. */
export type SharedProfileInput = Stored<typeof sharedAnswers>;

type StoredProfileFields = {
  user_id: string;
  weight_measured_at: string | null;
  profile_photo_url: string | null;
};

/** The answers as the service returns them. Those that aren't lists may also be null, for example in an old profile. */
export type Held<Answered> = {
  [Name in keyof Answered]: Answered[Name] extends readonly unknown[] ? Answered[Name] : Answered[Name] | null;
};

export type SharedProfile = Held<SharedProfileInput> & StoredProfileFields & { product_mode: ProductMode };

export type TrainingProfileInput = SharedProfileInput & Stored<typeof trainingAnswers>;

export type TrainingProfile = Held<TrainingProfileInput> &
  StoredProfileFields & { workout_generation_method?: string | null };

export type TrainingProfilePatch = Partial<TrainingProfileInput & Pick<TrainingProfile, 'workout_generation_method'>>;

type CatalogueAnswers = Stored<typeof constraintAnswers>;

/** Some answers are optional, because the questionnaire before sign-up doesn't ask for them. */
export type NutritionBasicsInput = Omit<Stored<typeof basicsAnswers>, keyof CatalogueAnswers | RateField> &
  Partial<CatalogueAnswers & Pick<Stored<typeof basicsAnswers>, RateField>> & {
    /** Free text from earlier versions; the app now sends both lists empty. */
    allergies: string[];
    intolerances: string[];
  };

type RateField = 'target_weight_change_kg_per_week' | 'weight_rate_mode';

export type NutritionProfileInput = NutritionBasicsInput &
  Required<CatalogueAnswers> &
  Pick<Stored<typeof basicsAnswers>, 'weight_rate_mode'> &
  Stored<typeof preferenceAnswers> & {
    main_meal_count_bucket: 'two_main_meals' | 'three_main_meals' | 'four_or_more_main_meals';
    snack_count_bucket: 'zero_snacks' | 'one_snack' | 'two_snacks' | 'three_or_more_snacks';
    favourite_foods: string[];
    disliked_foods: string[];
  };

/** Stored fields that the app never edits, but sends back unchanged. */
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

export type NutritionProfile = Held<NutritionProfileInput> & {
  effective_main_meal_slots?: number | null;
  effective_snack_slots?: number | null;
} & Partial<Record<UneditedNutritionField, JsonValue>>;
