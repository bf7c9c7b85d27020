/*
 * Produces a coach's corrected draft from a generated plan by changing the first two exercises of
 * the first two days. It copies what it changes and leaves the given draft as it is. Both
 * arguments must list days and exercises in the same order, because alternatives are looked up by
 * position.
 */
import { type WorkoutPlanDay } from '@/workouts/plans/workoutPlanRecords';
import { type DraftDay } from './coachDraft';
import { openExercises } from './exercises';

const exercises = openExercises();

/** Typical corrections by a coach: an exercise, a rest, a range of repetitions, a number of sets and a note. */
export const sampleCorrections = (draft: readonly DraftDay[], generated: readonly WorkoutPlanDay[]): DraftDay[] =>
  draft.map((day, dayIndex) => ({
    ...day,
    exercises: day.exercises.map((exercise, index) => {
      if (dayIndex > 1) return exercise;
      if (index === 0 && dayIndex === 0) {
        const joint = exercises.byId(exercise.exercise_id)?.body_region === 'lower_body' ? 'زانویت' : 'شانه‌ات';
        const notes_fa = `فقط تا جایی برو که ${joint} اذیت نشود.`;
        return { ...exercise, rest_seconds: exercise.rest_seconds + 30, notes_fa };
      }
      if (index === 1 && dayIndex === 0) {
        // The alternative must be counted the same way, in repetitions or seconds, since the
        // draft's numbers are kept.
        const sameKind = generated[0]?.exercises[1]?.alternatives.find(
          ({ exercise: { id } }) => exercises.byId(id)?.prescription_mode === exercise.prescription_mode,
        );
        return sameKind ? { ...exercise, exercise_id: sameKind.exercise.id, notes_fa: null, notes_en: null } : exercise;
      }
      // Reached on the second day only: 8 to 12 becomes 10 to 14.
      if (index === 0 && exercise.reps_min !== null && exercise.reps_max !== null) {
        return { ...exercise, reps_min: exercise.reps_min + 2, reps_max: exercise.reps_max + 2 };
      }
      // Three sets become two, and two stay two.
      return index === 1 ? { ...exercise, sets: Math.max(2, exercise.sets - 1) } : exercise;
    }),
  }));
