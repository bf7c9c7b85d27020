/*
 * Derives what the screens say about a plan from its record: its state, average duration, titles,
 * warnings and the kind of a failed generation. The functions send no requests and change nothing
 * they are given.
 */
import { ApiError } from '@/core/errors/apiError';
import { formatPrescriptionTarget } from '@/core/workouts/prescriptionTarget';
import { fileNamePart } from '@/session/planPdfs/fileNamePart';
import { type WorkoutPlan, type WorkoutPlanDay, type WorkoutPlanExercise } from './workoutPlanRecords';

/**
 * False for a plan without a review.
 */
const isBeforeCoach = ({ coach_review }: WorkoutPlan) => coach_review?.state === 'pending_coach_review';

/** `historical` marks an older version that is shown read-only. */
export function getWorkoutPlanSummaryStatus(plan: WorkoutPlan, historical = false): 'active' | 'pending' | 'inactive' {
  if (historical) return 'inactive';
  // Must come before the check for "active", because a plan can be active and still wait for its
  // coach.
  if (plan.status === 'pending_review' || isBeforeCoach(plan)) return 'pending';
  return plan.status === 'active' ? 'active' : 'inactive';
}

/**
 * True for exactly the plans whose summary status is "active"; the two functions must change
 * together.
 */
export const isWorkoutPlanExecutable = (plan: WorkoutPlan, historical = false): boolean =>
  !historical && plan.status === 'active' && !isBeforeCoach(plan);

/**
 * Takes the first match, so the order of `plans` decides if several are pending.
 */
export const findPendingWorkoutPlanId = (plans: readonly WorkoutPlan[]): string | null =>
  plans.find(({ status }) => status === 'pending_review')?.id ?? null;

/** In whole minutes, over the days that have a duration; null if none has. */
export function workoutPlanAverageDuration({ days }: WorkoutPlan): number | null {
  // A day without a duration adds nothing to the list: 30, null and 45 are averaged over two days,
  // not three.
  const durations = days.flatMap(({ estimated_duration_minutes }) => estimated_duration_minutes ?? []);
  if (durations.length === 0) return null;
  return Math.round(durations.reduce((sum, minutes) => sum + minutes, 0) / durations.length);
}

const warningTexts = new Map([
  ['SESSION_DURATION_EXTENDED_TO_PRESERVE_CORE', 'برای حفظ اثربخشی برنامه، لطفاً زمان تمرین خود را کمی افزایش دهید.'],
]);

/**
 * An unknown code yields no text instead of showing the raw code.
 */
export const getUserVisibleWorkoutWarnings = (codes: readonly string[] | null | undefined): string[] =>
  (codes ?? []).flatMap((code) => warningTexts.get(code) ?? []);

export const formatWorkoutPrescription = (target: WorkoutPlanExercise, language = 'fa'): string =>
  formatPrescriptionTarget(target, language);

export const workoutPlanPdfFilename = (planId: string): string => `korvanta-workout-plan-${fileNamePart(planId)}.pdf`;

/** Removes a day number from the start of the title, since the screens add it themselves. */
export const getWorkoutDayDisplayTitle = ({ title_fa, title_en }: Pick<WorkoutPlanDay, 'title_fa' | 'title_en'>) =>
  (title_fa || title_en)
    .trim()
    .replace(/^(روز|Day)\s+[0-9۰-۹٠-٩]+\s*:\s*/, '')
    .trim();

/**
 * The status goes before the code, so a 429 with a code is still a cooldown. A 500 is unsupported
 * if it has a code and failed if it has none.
 */
export function classifyWorkoutGenerationError(
  failure: unknown,
): 'failed' | 'cooldown' | 'in_progress' | 'unsupported' {
  if (!(failure instanceof ApiError)) return 'failed';
  if (failure.status === 429) return 'cooldown';
  if (failure.status === 409) return 'in_progress';
  return failure.status === 422 || failure.code ? 'unsupported' : 'failed';
}
