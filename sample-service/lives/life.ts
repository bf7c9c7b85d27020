import { type Person } from '../people';

/** What a person answered, in the codes of their profile. */
export type TrainingAnswers = {
  experience_level: 'first_month' | 'beginner' | 'intermediate' | 'advanced';
  training_age_months: number;
  preferred_weekdays: number[];
  priority_muscles: string[] | null;
  training_location: 'home' | 'gym';
  home_training_setup: string | null;
  session_duration_minutes: number;
  training_intensity: 'light' | 'moderate' | 'vigorous';
  training_cautions: string[];
  plan_duration_weeks: number;
};

export type NutritionAnswers = {
  daily_activity_level: 'sedentary' | 'light' | 'moderate' | 'very_active';
  monthly_food_budget_irr: number;
  budget_style: 'strict' | 'flexible';
  dietary_pattern: 'omnivore' | 'vegetarian' | 'vegan';
  meals_per_day: number;
  snacks_per_day: number;
  /** Slugs of foods. */
  allergies: string[];
  favourite_foods: string[];
  disliked_foods: string[];
};

export type MedicalAnswers = {
  /** Codes of the safety questions. */
  conditions: string[];
  medications: string[];
};

export type WorkoutReviewStatus =
  | 'pending'
  | 'claimed'
  | 'awaiting_member_acceptance'
  | 'member_changes_requested'
  | 'approved'
  | 'rejected'
  | 'superseded';

export type NutritionReviewStatus =
  | 'pending'
  | 'in_review'
  | 'awaiting_lab_information'
  | 'changes_requested'
  | 'approved'
  | 'rejected'
  | 'invalidated_by_revision';

type Review<Status> = { status: Status; requestedDaysAgo: number; specialist: Person | null };

/** One generated plan. A person's last one is the newest. */
export type WorkoutPlanLife = {
  createdDaysAgo: number;
  /** A `key` of the workout programmes. */
  program: string;
  review: Review<WorkoutReviewStatus>;
  /** When its dated cycle began; null before. Every session up to yesterday is then behind, a few of them skipped. */
  startedDaysAgo: number | null;
};

export type NutritionPlanLife = {
  createdDaysAgo: number;
  /** Null where no physician is needed. */
  review: Review<NutritionReviewStatus> | null;
  startedDaysAgo: number | null;
};

/**
 * How far one sample person has come. Every feature's sample data starts from here, so that what one of them shows
 * agrees with all others. Days count back from the start of the service.
 */
export type Life = {
  person: Person;
  joinedDaysAgo: number;
  productMode: 'training' | 'nutrition' | 'both';
  sex: 'female' | 'male';
  birth_date: string;
  height_cm: number;
  /** The weight went from the first to the second since the person joined. */
  weightKg: { first: number; now: number };
  shoulder_circumference_cm: number | null;
  waist_circumference_cm: number | null;
  hip_circumference_cm: number | null;
  fitness_goal: 'lose_weight' | 'gain_weight' | 'fat_loss' | 'build_muscle' | 'body_recomposition' | 'strength';
  /** Null for those who came for food alone. */
  training: TrainingAnswers | null;
  /** Null for those who came for training alone. */
  nutrition: NutritionAnswers | null;
  medical: MedicalAnswers;
  /** The oldest first. */
  workoutPlans: WorkoutPlanLife[];
  nutritionPlans: NutritionPlanLife[];
  /** For how many days up to today the food log has been kept. */
  foodLoggedDays: number;
  /** Finished body analyses, the oldest first. */
  bodyAnalysesDaysAgo: number[];
};
