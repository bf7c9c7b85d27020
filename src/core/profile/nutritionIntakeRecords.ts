import { type Stored } from './answer';
import { type exerciseAnswers, type safetyAnswers } from './nutritionAnswers';

export type NutritionSafetyInput = Stored<typeof safetyAnswers>;

/** The service's assessment of the medical answers. */
export type NutritionSafetyRecord = {
  can_continue_onboarding: boolean;
  requires_physician_review: boolean;
  message: string;
  /** "unsupported_or_hard_blocked" means that the member can't get a nutrition plan. */
  outcome: string;
};

/** Members who don't train answer no further questions. */
export type StructuredExerciseInput = { trains: false } | ({ trains: true } & Stored<typeof exerciseAnswers>);
