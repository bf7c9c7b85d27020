/*
 * Turns query results into the two summaries of the home tab, without fetching or storing
 * anything. The workout summary is a checked form of the timeline's presentation; the nutrition
 * summary merges plan, estimate, food log and timeline, any of which may be missing. Unknown
 * amounts become null, so that they can be told from a real 0; only `progress` falls back to 0.
 */
import { type DailyTrackingRecord } from '@/food-log/dailyTrackingRecords';
import { type NutritionPlan } from '@/nutrition-plans/plans/nutritionPlanRecords';
import { hasIntake } from '@/nutrition-plans/targets/intake';
import { type NutritionEstimate } from '@/nutrition-plans/targets/nutritionTargetRecords';
import { firstNumericTarget } from '@/nutrition-plans/targets/targetQuantity';
import {
  type ProgramTimelineWorkoutPresentation,
  programTimelineWorkoutPresentation,
} from '@/workouts/timeline/programTimelinePresentation';
import { type ProgramTimelineNutrition, type ProgramTimelineWorkout } from '@/workouts/timeline/programTimelineRecords';
import { nutritionIntakeToTargetRatio } from './nutritionRatios';

export type HomeWorkoutSummary = Required<ProgramTimelineWorkoutPresentation>;

/** Null for a state that the app doesn't know. */
export function homeWorkoutSummary(workout: ProgramTimelineWorkout | null | undefined): HomeWorkoutSummary | null {
  const { state, focusedSession, nextSession } = programTimelineWorkoutPresentation(workout);
  if (!state) return null;
  // A legacy cycle has no exact schedule, so the card doesn't name a next session.
  return { state, focusedSession, nextSession: state === 'legacy' ? null : nextSession };
}

/** Energy in kcal, nutrients in grams; null if unknown. */
export type HomeNutritionSummary = {
  targetCalories: number | null;
  estimatedDailyExpenditureCalories: number | null;
  consumedCalories: number | null;
  protein: number | null;
  carbohydrate: number | null;
  fat: number | null;
  /** Intake as a share of the target; above 1 once the target is exceeded. */
  progress: number;
};

export function nutritionSummary(
  plan: NutritionPlan | null | undefined,
  estimate: NutritionEstimate | null | undefined,
  record: DailyTrackingRecord | null | undefined,
  localDate: string,
  timeline?: ProgramTimelineNutrition | null,
): HomeNutritionSummary {
  // The first totals that exist win, even if they lack an energy value. The timeline's own totals
  // count only while it is active; before that, the plan's day for `localDate` is used.
  const totals =
    timeline?.effective_today?.nutrient_totals ??
    (timeline?.state === 'active' ? timeline.nutrient_totals : null) ??
    plan?.days.find(({ plan_date }) => plan_date === localDate)?.nutrient_totals;
  // `??` passes over null but not 0, so a total of 0 kcal remains the target.
  const targetCalories = finite(totals?.energy_kcal) ?? anyBound(estimate?.targets.goal_calories);
  // Leaves out the totals of a log without intake, whose zeros would otherwise look like measured
  // amounts.
  const eaten = hasIntake(record ?? undefined) ? record?.actual_totals : undefined;
  const consumedCalories = finite(eaten?.energy_kcal);
  return {
    targetCalories,
    estimatedDailyExpenditureCalories: anyBound(estimate?.targets.tdee),
    consumedCalories,
    protein: finite(eaten?.protein_g),
    carbohydrate: finite(eaten?.carbohydrate_g),
    fat: finite(eaten?.total_fat_g),
    progress: nutritionIntakeToTargetRatio(consumedCalories, targetCalories),
  };
}

/**
 * `Number.isFinite` also rejects NaN and infinity. It doesn't narrow the type, hence the `!`.
 */
const finite = (value: number | null | undefined): number | null => (Number.isFinite(value) ? value! : null);

/**
 * The names are in order of preference: if `preferred` is null and `minimum` is 1700, the result
 * is 1700.
 */
const anyBound = (range: NutritionEstimate['targets'][string]) =>
  firstNumericTarget(range, 'preferred', 'minimum', 'preferred_maximum', 'maximum');
