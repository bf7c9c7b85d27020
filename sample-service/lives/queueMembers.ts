/*
 * Expands short rows into full lives of members whose workout and nutrition plans fill the review
 * queues. A row's position ties everything together: it picks the two review statuses, the waiting
 * time, the coach, the birthday and the id. Body mass index and birth year decide the programme,
 * goal and illness. Nothing is random, so each start yields the same members.
 */
import { people, sampleMember } from '../people';
import { type Life, type NutritionAnswers, type NutritionReviewStatus, type WorkoutReviewStatus } from './life';
import { trainingAnswers } from './trainingAnswers';

const { coach, secondCoach, physician } = people;

type Sex = Life['sex'];
/**
 * The weight serves as both the first and the current one, since these members have only just
 * joined.
 */
type Row = [name: string, sex: Sex, birthYear: number, heightCm: number, weightKg: number];

// Members whose plans fill the specialists' queues.
const rows: Row[] = [
  ['امیرحسین کاظمی', 'male', 1996, 181, 79],
  ['زهرا موسوی', 'female', 1999, 162, 58],
  ['رضا اکبری', 'male', 1988, 175, 92],
  ['مهسا یوسفی', 'female', 1994, 168, 71],
  ['حسین قاسمی', 'male', 2001, 178, 66],
  ['فاطمه صالحی', 'female', 1985, 159, 74],
  ['پویا شریفی', 'male', 1991, 184, 88],
  ['نگار حیدری', 'female', 2000, 171, 60],
  ['محمدرضا باقری', 'male', 1983, 172, 97],
  ['الهام جعفری', 'female', 1992, 165, 82],
  ['سینا مرادی', 'male', 1998, 176, 73],
  ['شیرین نظری', 'female', 1989, 160, 63],
  ['علی فرهادی', 'male', 1979, 170, 85],
  ['بهاره قربانی', 'female', 1997, 174, 68],
  ['کیان رحیمی', 'male', 2003, 187, 76],
  ['لادن اسدی', 'female', 1976, 158, 69],
  ['مجید طاهری', 'male', 1986, 179, 104],
  ['هانیه کرمی', 'female', 2002, 163, 52],
  ['فرزاد ملکی', 'male', 1993, 182, 81],
  ['سمیرا عباسی', 'female', 1987, 167, 77],
  ['یاسین بهرامی', 'male', 1999, 173, 70],
  ['آزاده شفیعی', 'female', 1981, 161, 88],
  ['نوید سلطانی', 'male', 1990, 186, 95],
  ['مریم توکلی', 'female', 1995, 170, 65],
  ['بابک امینی', 'male', 1974, 174, 83],
  ['ندا رستگار', 'female', 1998, 166, 59],
  ['شایان وحیدی', 'male', 2000, 180, 78],
  ['طاهره نوروزی', 'female', 1971, 157, 72],
  ['آرمین دلاوری', 'male', 1994, 177, 86],
  ['یلدا خسروی', 'female', 1993, 169, 61],
];

/** The programme and goal of members whose body mass index is at least `lowest`. The first match counts. */
const programs: Record<Sex, [lowest: number, program: string, goal: Life['fitness_goal']][]> = {
  female: [
    [28, 'home-bodyweight-2-days', 'lose_weight'],
    [24, 'gym-full-body-3-days', 'fat_loss'],
    [0, 'gym-glutes-shape-5-days', 'build_muscle'],
  ],
  male: [
    [27, 'home-upper-lower-4-days', 'fat_loss'],
    [23, 'gym-strength-4-days', 'strength'],
    [0, 'gym-push-pull-legs-6-days', 'build_muscle'],
  ],
};

// One for each member above, including every status that a case can have.
const workoutStatuses: WorkoutReviewStatus[] = [
  ...Array<WorkoutReviewStatus>(13).fill('pending'),
  ...Array<WorkoutReviewStatus>(5).fill('claimed'),
  ...Array<WorkoutReviewStatus>(3).fill('awaiting_member_acceptance'),
  ...Array<WorkoutReviewStatus>(2).fill('member_changes_requested'),
  ...Array<WorkoutReviewStatus>(5).fill('approved'),
  'rejected',
  'superseded',
];
/**
 * Also needs one entry for each row, but in another order than the workout statuses, so that the
 * cases mix. Members 1 to 5 wait for a coach with an approved nutrition plan, and members 6 to 13
 * wait for both specialists.
 */
const nutritionStatuses: NutritionReviewStatus[] = [
  ...Array<NutritionReviewStatus>(5).fill('approved'),
  ...Array<NutritionReviewStatus>(13).fill('pending'),
  ...Array<NutritionReviewStatus>(5).fill('in_review'),
  ...Array<NutritionReviewStatus>(2).fill('awaiting_lab_information'),
  ...Array<NutritionReviewStatus>(3).fill('changes_requested'),
  'rejected',
  'invalidated_by_revision',
];

/** The illness of members born in the year `latest` or before. The first match counts. */
const illnesses: [latest: number, condition: string, medications: string[]][] = [
  [1979, 'type_2_diabetes_non_insulin', ['متفورمین']],
  [1987, 'controlled_hypertension', ['لوزارتان']],
  [1994, 'lipid_disorder', ['آتورواستاتین']],
  [Infinity, 'stable_gastrointestinal', []],
];

/**
 * All queue members share this one object, so a change for one of them would reach the rest.
 */
const usualNutrition: NutritionAnswers = {
  daily_activity_level: 'light',
  monthly_food_budget_irr: 90_000_000,
  budget_style: 'flexible',
  dietary_pattern: 'omnivore',
  meals_per_day: 3,
  snacks_per_day: 1,
  allergies: [],
  favourite_foods: [],
  disliked_foods: [],
};

/**
 * Add new rows at the end and extend both status lists. A row inserted in the middle would give
 * the members after it other ids, statuses and dates.
 */
export const queueMembers: Life[] = rows.map(([name, sex, birthYear, heightCm, weightKg], index) => {
  // Kilograms by square metres: the first row gives 79 / 1.81², about 24.1.
  const bodyMassIndex = weightKg / (heightCm / 100) ** 2;
  // The limits fall and end with 0, so a match is certain. For a man, 24.1 misses 27 but reaches
  // 23, which gives `gym-strength-4-days`.
  const [, program, fitnessGoal] = programs[sex].find(([lowest]) => bodyMassIndex >= lowest)!;
  // The years rise and end with `Infinity`, so the order matters here too. Someone born in 1987
  // gets the second entry, someone born in 1996 the last.
  const [, condition, medications] = illnesses.find(([latest]) => birthYear <= latest)!;
  const workoutStatus = workoutStatuses[index]!;
  const nutritionStatus = nutritionStatuses[index]!;
  // The first member has waited longest.
  const requestedDaysAgo = Math.round(((rows.length - index) * 0.7 + 0.1) * 10) / 10;
  // A specialist is set exactly when the status is no longer `pending`, so that no claimed case
  // lacks an owner.
  const hasCoach = workoutStatus !== 'pending';
  const hasPhysician = nutritionStatus !== 'pending';
  // Waiting times fall from 21.1 days for the first member to 0.8 for the last. Joining is rounded
  // up plus two days, 24 and 3, so it precedes the plans. The month stays within 1 to 9 and the
  // day within 10 to 19, which keeps `birth_date` valid with its fixed digits: the first row gives
  // 1996-01-10. Even approved plans haven't started, so these members have no food log.
  return {
    person: sampleMember(`member-${index + 1}`, name),
    joinedDaysAgo: Math.ceil(requestedDaysAgo) + 2,
    productMode: 'both',
    sex,
    birth_date: `${birthYear}-0${(index % 9) + 1}-1${index % 10}`,
    height_cm: heightCm,
    weightKg: { first: weightKg, now: weightKg },
    shoulder_circumference_cm: null,
    waist_circumference_cm: null,
    hip_circumference_cm: null,
    fitness_goal: fitnessGoal,
    training: trainingAnswers[program]!,
    nutrition: usualNutrition,
    medical: { conditions: [condition], medications },
    workoutPlans: [
      {
        createdDaysAgo: requestedDaysAgo,
        program,
        review: {
          status: workoutStatus,
          requestedDaysAgo,
          // Every fourth claimed case belongs to the second coach.
          specialist: hasCoach ? (index % 4 === 3 ? secondCoach : coach) : null,
        },
        startedDaysAgo: null,
      },
    ],
    nutritionPlans: [
      {
        createdDaysAgo: requestedDaysAgo,
        review: { status: nutritionStatus, requestedDaysAgo, specialist: hasPhysician ? physician : null },
        startedDaysAgo: null,
      },
    ],
    foodLoggedDays: 0,
    bodyAnalysesDaysAgo: [],
  };
});
