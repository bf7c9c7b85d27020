/*
 * Brings a plan into the shape that its type promises, from the plan down through its days and
 * exercises to their alternatives. Each level copies its record and replaces just the fields
 * listed, so the others pass through as they came.
 */
import { recordsOf } from '@/core/checkedReply';
import { isRecord } from '@/core/isRecord';
import { type WorkoutPlan, type WorkoutPlanDay, type WorkoutPlanExercise } from './workoutPlanRecords';

/** Fills in missing fields that the screens rely on. */
export const wholePlan = (plan: WorkoutPlan): WorkoutPlan => ({
  ...plan,
  days: recordsOf<WorkoutPlanDay>(plan.days).map(wholeDay),
  warnings: Array.isArray(plan.warnings) ? plan.warnings : [],
});

/**
 * A day at index 2 without a number or an id gets the number 3 and the id `day 3`.
 */
function wholeDay(day: WorkoutPlanDay, index: number): WorkoutPlanDay {
  const day_number = day.day_number ?? index + 1;
  return {
    ...day,
    id: day.id ?? `day ${day_number}`,
    day_number,
    title_fa: day.title_fa || day.title_en || '',
    title_en: day.title_en ?? '',
    estimated_duration_minutes: day.estimated_duration_minutes ?? null,
    exercises: recordsOf<WorkoutPlanExercise>(day.exercises).filter(isNamed).map(wholeExercise),
  };
}

/**
 * Must filter before the mapping, which reads fields of `exercise` and would throw if it were
 * missing.
 */
const isNamed = ({ exercise }: { exercise: unknown }) => isRecord(exercise);

const wholeExercise = (planned: WorkoutPlanExercise): WorkoutPlanExercise => ({
  ...planned,
  exercise: { ...planned.exercise, ...namesOf(planned.exercise), media_path: planned.exercise.media_path ?? '' },
  alternatives: recordsOf<WorkoutPlanExercise['alternatives'][number]>(planned.alternatives)
    .filter(isNamed)
    .map((alternative) => ({
      ...alternative,
      exercise: { ...alternative.exercise, ...namesOf(alternative.exercise) },
    })),
});

/**
 * An empty Persian name falls back to the English one too, hence `||`.
 */
const namesOf = ({ name_fa, name_en }: { name_fa: string; name_en: string }) => ({
  name_fa: name_fa || name_en || '',
  name_en: name_en ?? '',
});
