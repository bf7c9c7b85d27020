/*
 * Defines the histories of the main sample people and the staff, joins them with the generated
 * queue members, and makes them available by person id. Within a life, the day counts have to tell
 * one story: joining comes before a plan's creation, which comes no later than the review request,
 * and the start follows last. The order of the plans matters as well, because sample conversations
 * refer to a plan by its position. `foodLoggedDays` equals the days since the latest nutrition
 * plan started, such as 38 for `bothLife`, so the log doesn't reach back before that plan.
 */
import { people } from '../people';
import { type Life } from './life';
import { queueMembers } from './queueMembers';
import { trainingAnswers } from './trainingAnswers';

/**
 * The same person objects serve in two roles: `coach`, `secondCoach` and `physician` appear as the
 * specialist of a review and also have a life of their own through `staff`. A review that is still
 * `pending` has no specialist, as with the newest workout plan of `bothLife`, while a plan that
 * needs no review at all has null in place of the whole review, as with the nutrition plan of
 * `finishingLife`.
 */
const { training, nutrition, both, waiting, finishing, coach, secondCoach, physician, secondPhysician, admin } = people;

/**
 * `Life` requires all three circumferences, so someone who hasn't given them needs explicit nulls
 * rather than absent keys. The spread sets all three at once. A person with only some of them has
 * to list those after the spread, because the later key wins; placed before it, they would be
 * overwritten with null.
 */
const noMeasures = {
  shoulder_circumference_cm: null,
  waist_circumference_cm: null,
  hip_circumference_cm: null,
};

/**
 * For `staff`, which spreads it into each of its lives. A spread copies only the references, so
 * the coaches, physicians and administrator all share these three arrays, and pushing a plan into
 * one life would add it to the others. Their answers are shared in the same way: `staff` takes
 * `nutritionLife.nutrition` itself, so editing that object also changes the profiles of the
 * physicians and the administrator. Treat lives as read-only and copy before changing, as
 * `waitingLife` does with its training answers.
 */
const noPlans = { workoutPlans: [], nutritionPlans: [], foodLoggedDays: 0, bodyAnalysesDaysAgo: [] };

/** In the third week of his first cycle. */
const trainingLife: Life = {
  person: training,
  joinedDaysAgo: 24,
  productMode: 'training',
  sex: 'male',
  birth_date: '1993-08-14',
  height_cm: 178,
  weightKg: { first: 84.6, now: 83.2 },
  shoulder_circumference_cm: 118,
  waist_circumference_cm: 91,
  hip_circumference_cm: 99,
  fitness_goal: 'strength',
  training: trainingAnswers['gym-strength-4-days']!,
  nutrition: null,
  medical: { conditions: [], medications: [] },
  workoutPlans: [
    {
      createdDaysAgo: 23,
      program: 'gym-strength-4-days',
      review: { status: 'approved', requestedDaysAgo: 23, specialist: coach },
      startedDaysAgo: 17,
    },
  ],
  nutritionPlans: [],
  foodLoggedDays: 0,
  bodyAnalysesDaysAgo: [22],
};

/** Ten days into her plan; the physician has requested a blood test. */
const nutritionLife: Life = {
  person: nutrition,
  joinedDaysAgo: 16,
  productMode: 'nutrition',
  sex: 'female',
  birth_date: '1990-04-03',
  height_cm: 165,
  weightKg: { first: 70.4, now: 69.3 },
  ...noMeasures,
  fitness_goal: 'fat_loss',
  training: null,
  nutrition: {
    daily_activity_level: 'light',
    monthly_food_budget_irr: 120_000_000,
    budget_style: 'flexible',
    dietary_pattern: 'omnivore',
    meals_per_day: 3,
    snacks_per_day: 1,
    allergies: [],
    favourite_foods: [],
    disliked_foods: [],
  },
  medical: { conditions: ['lipid_disorder'], medications: [] },
  workoutPlans: [],
  nutritionPlans: [
    {
      createdDaysAgo: 13,
      review: { status: 'approved', requestedDaysAgo: 13, specialist: physician },
      startedDaysAgo: 10,
    },
  ],
  foodLoggedDays: 10,
  bodyAnalysesDaysAgo: [],
};

/** A member for months, with two plans of each kind and a new workout plan that no coach has claimed yet. */
const bothLife: Life = {
  person: both,
  joinedDaysAgo: 138,
  productMode: 'both',
  sex: 'female',
  birth_date: '1995-11-21',
  height_cm: 170,
  weightKg: { first: 74.8, now: 66.1 },
  shoulder_circumference_cm: 104,
  waist_circumference_cm: 73,
  hip_circumference_cm: 98,
  fitness_goal: 'body_recomposition',
  training: trainingAnswers['gym-glutes-shape-5-days']!,
  nutrition: {
    daily_activity_level: 'moderate',
    monthly_food_budget_irr: 160_000_000,
    budget_style: 'flexible',
    dietary_pattern: 'omnivore',
    meals_per_day: 3,
    snacks_per_day: 2,
    allergies: [],
    favourite_foods: [],
    disliked_foods: [],
  },
  medical: { conditions: [], medications: [] },
  workoutPlans: [
    {
      createdDaysAgo: 134,
      program: 'gym-full-body-3-days',
      review: { status: 'approved', requestedDaysAgo: 134, specialist: coach },
      startedDaysAgo: 131,
    },
    {
      createdDaysAgo: 54,
      program: 'gym-glutes-shape-5-days',
      review: { status: 'approved', requestedDaysAgo: 54, specialist: coach },
      startedDaysAgo: 51,
    },
    {
      createdDaysAgo: 1,
      program: 'gym-glutes-shape-5-days',
      review: { status: 'pending', requestedDaysAgo: 1, specialist: null },
      startedDaysAgo: null,
    },
  ],
  nutritionPlans: [
    {
      createdDaysAgo: 120,
      review: { status: 'approved', requestedDaysAgo: 120, specialist: physician },
      startedDaysAgo: 117,
    },
    {
      createdDaysAgo: 40,
      review: { status: 'approved', requestedDaysAgo: 40, specialist: physician },
      startedDaysAgo: 38,
    },
  ],
  foodLoggedDays: 38,
  bodyAnalysesDaysAgo: [130, 95, 60, 20],
};

/** Her nutrition plan is in review, and the coach's proposal for her workout plan awaits her response. */
const waitingLife: Life = {
  person: waiting,
  joinedDaysAgo: 5,
  productMode: 'both',
  sex: 'female',
  birth_date: '1984-02-09',
  height_cm: 163,
  weightKg: { first: 76, now: 76 },
  ...noMeasures,
  fitness_goal: 'fat_loss',
  training: { ...trainingAnswers['gym-full-body-3-days']!, training_cautions: ['knee'] },
  nutrition: {
    daily_activity_level: 'sedentary',
    monthly_food_budget_irr: 80_000_000,
    budget_style: 'strict',
    dietary_pattern: 'omnivore',
    meals_per_day: 3,
    snacks_per_day: 1,
    allergies: [],
    favourite_foods: [],
    disliked_foods: [],
  },
  medical: { conditions: ['controlled_hypertension'], medications: ['لوزارتان'] },
  workoutPlans: [
    {
      createdDaysAgo: 4,
      program: 'gym-full-body-3-days',
      review: { status: 'awaiting_member_acceptance', requestedDaysAgo: 4, specialist: coach },
      startedDaysAgo: null,
    },
  ],
  nutritionPlans: [
    {
      createdDaysAgo: 2,
      review: { status: 'in_review', requestedDaysAgo: 2, specialist: physician },
      startedDaysAgo: null,
    },
  ],
  foodLoggedDays: 0,
  bodyAnalysesDaysAgo: [],
};

/** Has finished his workout cycle but not given feedback on it yet; his nutrition plan is ready to start. */
const finishingLife: Life = {
  person: finishing,
  joinedDaysAgo: 52,
  productMode: 'both',
  sex: 'male',
  birth_date: '1998-06-27',
  height_cm: 182,
  weightKg: { first: 80.5, now: 79.1 },
  shoulder_circumference_cm: 112,
  waist_circumference_cm: 88,
  hip_circumference_cm: 98,
  fitness_goal: 'body_recomposition',
  training: trainingAnswers['home-upper-lower-4-days']!,
  nutrition: {
    daily_activity_level: 'moderate',
    monthly_food_budget_irr: 140_000_000,
    budget_style: 'flexible',
    dietary_pattern: 'omnivore',
    meals_per_day: 3,
    snacks_per_day: 1,
    allergies: [],
    favourite_foods: [],
    disliked_foods: [],
  },
  medical: { conditions: [], medications: [] },
  workoutPlans: [
    {
      createdDaysAgo: 48,
      program: 'home-upper-lower-4-days',
      review: { status: 'approved', requestedDaysAgo: 48, specialist: secondCoach },
      startedDaysAgo: 43,
    },
  ],
  nutritionPlans: [{ createdDaysAgo: 1, review: null, startedDaysAgo: null }],
  foodLoggedDays: 0,
  bodyAnalysesDaysAgo: [45],
};

/** Coaches, physicians and administrators have a profile like everyone else, but no plans. */
const staff = (
  person: Life['person'],
  sex: Life['sex'],
  productMode: Life['productMode'],
  birthDate: string,
): Life => ({
  person,
  joinedDaysAgo: 400,
  productMode,
  sex,
  birth_date: birthDate,
  height_cm: sex === 'male' ? 180 : 166,
  weightKg: sex === 'male' ? { first: 80, now: 80 } : { first: 61, now: 61 },
  ...noMeasures,
  fitness_goal: 'strength',
  training: productMode === 'nutrition' ? null : trainingAnswers['gym-strength-4-days']!,
  nutrition: productMode === 'training' ? null : nutritionLife.nutrition,
  medical: { conditions: [], medications: [] },
  ...noPlans,
});

/** Everyone who has answered the onboarding questions; anyone else is a newcomer. */
export const lives: readonly Life[] = [
  trainingLife,
  nutritionLife,
  bothLife,
  waitingLife,
  finishingLife,
  staff(coach, 'male', 'training', '1987-03-11'),
  staff(secondCoach, 'female', 'training', '1991-09-30'),
  staff(physician, 'female', 'nutrition', '1980-12-05'),
  staff(secondPhysician, 'male', 'nutrition', '1983-04-17'),
  staff(admin, 'male', 'both', '1985-07-19'),
  ...queueMembers,
];

/**
 * Built once, when the module loads, so a life added to the array later wouldn't be found. Person
 * ids have to be unique: of two lives with the same id, the map keeps the later one while `lives`
 * still lists both.
 */
const byPerson = new Map(lives.map((life) => [life.person.id, life]));

/**
 * Returns undefined for a newcomer, who has no answers yet, so callers have to handle that case.
 * Otherwise it is the very object in `lives`, not a copy.
 */
export const lifeOf = (personId: string) => byPerson.get(personId);
