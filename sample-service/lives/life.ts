import { type Person } from '../people';

/** A person's answers, as the codes that the profile stores. */
export type TrainingAnswers = {
  experience_level: 'first_month' | 'beginner' | 'intermediate' | 'advanced';
  training_age_months: number;
  /** Counted from the start of the person's last cycle, or from today, so that today is always a training day. */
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
  /** Slugs of foods, here and in the two lists below. */
  allergies: string[];
  favourite_foods: string[];
  disliked_foods: string[];
};

export type MedicalAnswers = {
  /** Condition codes, as in the safety answers. */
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

/** One generated plan in a person's history. */
export type WorkoutPlanLife = {
  createdDaysAgo: number;
  /** The `key` of a workout programme. */
  program: string;
  review: Review<WorkoutReviewStatus>;
  /** Null if the cycle hasn't started. */
  startedDaysAgo: number | null;
};

export type NutritionPlanLife = {
  createdDaysAgo: number;
  /** Null if no physician has to review the plan. */
  review: Review<NutritionReviewStatus> | null;
  startedDaysAgo: number | null;
};

/**
 * The history of one sample person, in days before the service's start. Profiles, plans, the food log and body analyses
 * are derived from it, so that they agree.
 */
export type Life = {
  person: Person;
  joinedDaysAgo: number;
  productMode: 'training' | 'nutrition' | 'both';
  sex: 'female' | 'male';
  birth_date: string;
  height_cm: number;
  /** The weight when the person joined, and today's. */
  weightKg: { first: number; now: number };
  shoulder_circumference_cm: number | null;
  waist_circumference_cm: number | null;
  hip_circumference_cm: number | null;
  fitness_goal: 'lose_weight' | 'gain_weight' | 'fat_loss' | 'build_muscle' | 'body_recomposition' | 'strength';
  /** Null in `nutrition` mode. */
  training: TrainingAnswers | null;
  /** Null in `training` mode. */
  nutrition: NutritionAnswers | null;
  medical: MedicalAnswers;
  /** Oldest first. */
  workoutPlans: WorkoutPlanLife[];
  nutritionPlans: NutritionPlanLife[];
  /** The number of days, up to today, that the food log covers. */
  foodLoggedDays: number;
  /** Completed body analyses, oldest first. */
  bodyAnalysesDaysAgo: number[];
};
