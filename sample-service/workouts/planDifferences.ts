/*
 * Lists what changed between the generated days of a plan and the proposed ones, with the value
 * before and after each change. Days and exercises are matched by `id`, so an entry with a new
 * `id` counts as one removal and one addition. The proposed days are walked in order: title first,
 * then the exercises, then those removed from that day. Removed days come last.
 */
import { type WorkoutPlanDay, type WorkoutPlanExercise } from '@/workouts/plans/workoutPlanRecords';
import {
  type WorkoutPlanChangeType,
  type WorkoutPlanDifference,
  type WorkoutPlanDifferenceValue as Value,
} from '@/workouts/review/workoutReviewRecords';

const persian = (seconds?: number | null) => (seconds ?? 0).toLocaleString('fa-IR');
/**
 * A range of 30 to 45 seconds reads `۳۰–۴۵ ثانیه`; a missing bound is shown as zero.
 */
const seconds = ({ duration_min_seconds, duration_max_seconds }: WorkoutPlanExercise) =>
  `${persian(duration_min_seconds)}–${persian(duration_max_seconds)} ثانیه`;

/**
 * The fields to compare for each planned exercise whose `id` is in both versions of a day. Their changes are listed in
 * this order.
 */
const aspects: [WorkoutPlanChangeType, (planned: WorkoutPlanExercise) => Value][] = [
  ['exercise_changed', ({ exercise }) => exercise.id],
  ['sets_changed', ({ sets }) => sets ?? null],
  ['prescription_changed', ({ prescription_mode }) => ({ mode: prescription_mode })],
  ['rest_changed', ({ rest_seconds }) => rest_seconds ?? null],
  ['notes_changed', ({ notes_fa }) => ({ fa: notes_fa ?? null })],
];
const repetitionAspects: typeof aspects = [
  ['reps_range_changed', ({ reps_min, reps_max }) => ({ min: reps_min ?? null, max: reps_max ?? null })],
  ['rir_changed', ({ rir }) => rir ?? null],
];
/**
 * Shares its change type with the mode in `aspects`, but the two can't both be reported for one
 * exercise: this one is read only if the mode is unchanged.
 */
const timeAspects: typeof aspects = [['prescription_changed', seconds]];

/** The order of the exercises that both days contain, so that added or removed ones don't count as moves. */
const sharedOrder = (day: WorkoutPlanDay, other: WorkoutPlanDay) =>
  day.exercises.map(({ id }) => id).filter((id) => other.exercises.some((planned) => planned.id === id));

/**
 * The readers build new objects on each call, so `===` would always see a difference. Comparing
 * JSON works because one reader writes both values with the same key order.
 */
const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);

export function planDifferences(
  generated: readonly WorkoutPlanDay[],
  proposed: readonly WorkoutPlanDay[],
): WorkoutPlanDifference[] {
  const differences: WorkoutPlanDifference[] = [];
  const add = (change_type: WorkoutPlanChangeType, position: [number, number], before: Value, after: Value) =>
    differences.push({
      change_type,
      day_number: position[0],
      order_index: position[1],
      generated: before,
      approved: after,
    });
  // Holds the surviving days in their generated order. With unique ids there is one for each
  // proposed day that isn't new, so the `shift` below always finds one. If A, B, C becomes C, X,
  // A, this is A, C: C is compared with the title of A, and A with that of C.
  const daysBefore = generated.filter(({ id }) => proposed.some((day) => day.id === id));

  for (const day of proposed) {
    const earlier = generated.find(({ id }) => id === day.id);
    if (!earlier) {
      add('day_added', [day.day_number, 0], null, { title_fa: day.title_fa });
      // Leaves before `shift`, because a new day must not use up the title of an earlier one.
      continue;
    }
    // Titles are compared by position, so two swapped days are reported as two changed titles.
    const { title_fa } = daysBefore.shift()!;
    if (title_fa !== day.title_fa) {
      add('day_title_changed', [day.day_number, 0], { title_fa }, { title_fa: day.title_fa });
    }
    const [orderBefore, order] = [sharedOrder(earlier, day), sharedOrder(day, earlier)];
    for (const planned of day.exercises) {
      const position: [number, number] = [day.day_number, planned.order_index];
      const known = earlier.exercises.find(({ id }) => id === planned.id);
      if (!known) {
        add('exercise_added', position, null, { exercise_id: planned.exercise.id });
        continue;
      }
      // Ranks among the shared exercises are compared, not `order_index`. Putting X before A and B
      // raises both indexes, but the ranks stay 0 and 1, so no move is reported. Swapping A and B
      // reports both.
      if (orderBefore.indexOf(planned.id) !== order.indexOf(planned.id)) {
        add('exercise_reordered', position, known.order_index, planned.order_index);
      }
      // If the mode changes, the ranges have no counterpart. Going from repetitions to `duration`
      // therefore reports the new mode, but no change of range.
      const keepsMode = known.prescription_mode === planned.prescription_mode;
      const modeAspects = planned.prescription_mode === 'duration' ? timeAspects : repetitionAspects;
      for (const [type, read] of [...aspects, ...(keepsMode ? modeAspects : [])]) {
        if (!isSame(read(known), read(planned))) add(type, position, read(known), read(planned));
      }
    }
    // A removed exercise is placed by its old `order_index`, but under the day number of the
    // proposed day.
    for (const { id, exercise, order_index } of earlier.exercises) {
      if (!day.exercises.some((planned) => planned.id === id)) {
        add('exercise_removed', [day.day_number, order_index], { exercise_id: exercise.id }, null);
      }
    }
  }
  for (const { id, day_number, title_fa } of generated) {
    if (!proposed.some((day) => day.id === id)) add('day_removed', [day_number, 0], { title_fa }, null);
  }
  return differences;
}
