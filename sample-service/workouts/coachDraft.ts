/*
 * Converts workout plans to drafts that a coach can edit, and edited drafts back to plan days.
 * `draftInput` checks the shape of a draft, and `checkDraft` checks what depends on numbering and
 * on the allowed exercises. `planDaysOf` then merges the draft with the source days by id. It does
 * no such checks itself, so `checkDraft` should run first.
 */
import { randomUUID } from 'node:crypto';
import { z } from 'zod';
import { type WorkoutPlanDay, type WorkoutPlanExercise } from '@/workouts/plans/workoutPlanRecords';
import { text, uuid } from '../fields';
import { conflict, invalidFields, Problem } from '../problem';
import { type Exercise } from './exercises';
import { withExercise } from './programs';

const exerciseInput = z.strictObject({
  id: uuid.optional(),
  section: z.enum(['main', 'core']).optional(),
  exercise_id: uuid,
  order_index: z.int().min(1).max(10),
  prescription_mode: z.enum(['reps', 'duration']),
  sets: z.int().min(1).max(10),
  reps_min: z.int().min(1).max(100).nullable(),
  reps_max: z.int().min(1).max(100).nullable(),
  rir: z.int().min(0).max(5).nullable(),
  rest_seconds: z.int().min(0).max(600),
  duration_min_seconds: z.number().min(1).max(7200).nullable(),
  duration_max_seconds: z.number().min(1).max(7200).nullable(),
  notes_fa: text({ max: 2000 }).nullable(),
  notes_en: text({ max: 2000 }).nullable(),
});

/**
 * Strict objects reject unknown fields at every level. The ids are optional because a day or an
 * exercise that the coach adds has none yet.
 */
export const draftInput = z.strictObject({
  coach_note: text({ max: 4000 }).nullable(),
  expected_revision: z.int().min(1).max(1_000_000),
  days: z
    .array(
      z.strictObject({
        id: uuid.optional(),
        day_number: z.int().min(1).max(6),
        title_fa: text({ max: 200 }).nullable(),
        title_en: text({ max: 200 }).nullable(),
        exercises: z.array(exerciseInput).min(1).max(10),
      }),
    )
    .min(1)
    .max(6),
});

export type DraftDay = z.infer<typeof draftInput>['days'][number];
type DraftExercise = DraftDay['exercises'][number];

/** Converts plan days to a draft. The ids let `planDaysOf` restore the fields that a draft leaves out. */
export const draftOf = (days: readonly WorkoutPlanDay[]): DraftDay[] =>
  days.map((day) => ({
    id: day.id,
    day_number: day.day_number,
    title_fa: day.title_fa || null,
    title_en: day.title_en || null,
    exercises: day.exercises.map((planned) => ({
      id: planned.id,
      section: planned.section === 'core' ? 'core' : 'main',
      exercise_id: planned.exercise.id,
      order_index: planned.order_index,
      prescription_mode: planned.prescription_mode === 'duration' ? 'duration' : 'reps',
      sets: planned.sets ?? 1,
      reps_min: planned.reps_min ?? null,
      reps_max: planned.reps_max ?? null,
      rir: planned.rir ?? null,
      rest_seconds: planned.rest_seconds ?? 0,
      duration_min_seconds: planned.duration_min_seconds ?? null,
      duration_max_seconds: planned.duration_max_seconds ?? null,
      notes_fa: planned.notes_fa ?? null,
      notes_en: planned.notes_en ?? null,
    })),
  }));

/**
 * Numbers must start at 1 without gaps or repeats: [1, 2, 3] passes, while [1, 3] and [2, 1] fail.
 */
const isInOrder = (numbers: number[]) => numbers.every((number, index) => number === index + 1);

/** Rejects a draft that can't become a plan. */
export function checkDraft(days: readonly DraftDay[], allowed: ReadonlyMap<string, Exercise>) {
  // The position in the array and the number must agree, so a reordered draft has to be
  // renumbered. Exercises start again at 1 on each day.
  const isOrdered =
    isInOrder(days.map(({ day_number }) => day_number)) &&
    days.every(({ exercises }) => isInOrder(exercises.map(({ order_index }) => order_index)));
  if (!isOrdered) throw conflict('Days and exercises must be numbered in order.', 'PLAN_STRUCTURE_CHANGED');
  days.forEach(({ exercises }, day) =>
    exercises.forEach((planned, index) => {
      // The caller decides what is allowed, so this map must also hold the exercises already in
      // the plan if an unchanged draft is to pass.
      const exercise = allowed.get(planned.exercise_id);
      if (!exercise) throw new Problem(422, 'EXERCISE_NOT_ALLOWED', 'This exercise does not suit the member.');
      if (planned.prescription_mode !== exercise.prescription_mode) {
        throw new Problem(422, 'PRESCRIPTION_MODE_MISMATCH', 'This exercise is prescribed in another way.');
      }
      // The path counts from zero, unlike the numbers in the draft: the second exercise of the
      // first day gives `days.0.exercises.1.reps_min`.
      const field = `days.${day}.exercises.${index}.reps_min`;
      const { prescription_mode, reps_min, reps_max } = planned;
      // Both ends are required: 8 to 8 is a valid range, but 12 to 8 or a missing end is refused.
      // Exercises by duration may leave both null.
      if (prescription_mode === 'reps' && (reps_min === null || reps_max === null || reps_min > reps_max)) {
        throw invalidFields([{ field, code: 'range', message: 'A range of repetitions expected' }], 'INVALID_DRAFT');
      }
    }),
  );
}

/**
 * Builds one plan exercise from the draft, with the source exercise as its base, or with empty
 * defaults if the coach added it.
 */
function planned(source: WorkoutPlanExercise | undefined, draft: DraftExercise, exercise: Exercise, id: string) {
  // Takes out `exercise_id`, which a plan exercise doesn't have: it holds the whole `exercise`.
  const { exercise_id: _, ...prescription } = draft;
  const base = source ?? {
    warmup_sets: 0,
    load_guidance: null,
    progression_rule: null,
    exercise,
    alternatives: [],
    id,
    section: 'main',
  };
  // The order matters. The draft's values override the base, and `id` and `section` come last
  // because the draft's own may be undefined or, for the id, already used.
  return {
    ...withExercise(base as WorkoutPlanExercise, exercise),
    ...prescription,
    id,
    section: draft.section ?? base.section,
  };
}

const MINUTE = 60;

/** Estimates 40 seconds for a set of repetitions, and adds the rests. */
const minutesOf = (exercises: readonly WorkoutPlanExercise[]) =>
  exercises.reduce(
    (sum, { sets, rest_seconds, duration_max_seconds }) =>
      sum + ((sets ?? 1) * ((duration_max_seconds ?? 40) + (rest_seconds ?? 0))) / MINUTE,
    0,
  );

/** Converts a draft to plan days. Fields that a draft doesn't contain come from `source`. */
export function planDaysOf(
  draft: readonly DraftDay[],
  source: readonly WorkoutPlanDay[],
  exerciseOf: (id: string) => Exercise,
): WorkoutPlanDay[] {
  // Covers the exercises of all days, so one that the coach moves to another day keeps its load
  // guidance, alternatives and other fields.
  const sourceExercises = new Map(source.flatMap(({ exercises }) => exercises.map((known) => [known.id, known])));
  const used = new Set<string>();
  /** Returns `wanted`, or a new id if another day or exercise already has it. */
  const idOf = (wanted: string | undefined) => {
    // If a coach duplicates a day, the first copy keeps the ids and the second gets new ones. Days
    // and exercises share one set, so an id is unique across the whole plan.
    const id = wanted && !used.has(wanted) ? wanted : randomUUID();
    used.add(id);
    return id;
  };
  return draft.map((day) => {
    // Looks up the id as drafted, not the one from `idOf`, so a duplicated day still inherits from
    // its source.
    const known = source.find(({ id }) => id === day.id);
    const id = idOf(day.id);
    const exercises = day.exercises.map((drafted) =>
      planned(sourceExercises.get(drafted.id ?? ''), drafted, exerciseOf(drafted.exercise_id), idOf(drafted.id)),
    );
    // Adjusts the known estimate by the difference instead of computing it anew, so an unchanged
    // day isn't shifted by the rough formula. Going from 3 to 4 sets with 80 seconds of rest is 8
    // minutes instead of 6, so 45 becomes 47. A new day has no estimate and gets 8 minutes on top:
    // 6 becomes 14.
    const longer = known ? minutesOf(exercises) - minutesOf(known.exercises) : minutesOf(exercises) + 8;
    // `known` comes first so that the draft's values override it while its other fields survive.
    // The estimate is rounded and never falls below 10 minutes.
    return {
      ...known,
      id,
      day_number: day.day_number,
      title_fa: day.title_fa ?? '',
      title_en: day.title_en ?? '',
      estimated_duration_minutes: Math.max(10, Math.round((known?.estimated_duration_minutes ?? 0) + longer)),
      exercises,
    };
  });
}
