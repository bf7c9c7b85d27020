import {
  type PlannedExercise,
  type WorkoutPlanDay,
  type WorkoutPlanExercise,
} from '@/workouts/plans/workoutPlanRecords';
import { sampleId } from '../sampleId';
import programData from './data/workout-plans.json';
import { type Exercise, openExercises } from './exercises';

export type Program = (typeof programData)[number];

const exercises = openExercises();
const programs = new Map(programData.map((program) => [program.key, program]));

export function programOf(key: string): Program {
  const program = programs.get(key);
  if (!program) throw new Error(`No workout programme is called ${key}`);
  return program;
}

function exerciseOf(slug: string): Exercise {
  const exercise = exercises.bySlug(slug);
  if (!exercise) throw new Error(`No exercise is called ${slug}`);
  return exercise;
}

const plannedExercise = (exercise: Exercise): PlannedExercise => ({
  id: exercise.id,
  slug: exercise.slug,
  name_fa: exercise.name_fa,
  name_en: exercise.name_en,
  media_type: exercise.media_type,
  media_path: exercise.media_path,
});

const alternativeOf = ({ id, slug, name_fa, name_en }: PlannedExercise) => ({
  exercise: { id, slug, name_fa, name_en },
  reason_fa: null as string | null,
  reason_en: null as string | null,
});

/** The days of a programme as one plan has them, with ids of their own. */
export const daysOf = ({ plan }: Program, planId: string): WorkoutPlanDay[] =>
  plan.days.map((day) => ({
    ...day,
    id: sampleId('workout-day', planId, day.day_number),
    exercises: day.exercises.map((planned): WorkoutPlanExercise => ({
      ...planned,
      id: sampleId('planned-exercise', planId, day.day_number, planned.order_index),
      exercise: plannedExercise(exerciseOf(planned.exercise)),
      alternatives: planned.alternatives.map(({ exercise, ...reasons }) => ({
        ...alternativeOf(plannedExercise(exerciseOf(exercise))),
        ...reasons,
      })),
    })),
  }));

type Wishes = {
  fitness_goal: string;
  sex: string;
  experience_level: string;
  training_days_per_week: number;
  training_location: string;
  home_training_setup: string | null;
};

/** The programme that suits the answers best; none for someone advanced without any equipment. */
export function suitableProgram(wishes: Wishes): Program | undefined {
  if (wishes.home_training_setup === 'bodyweight_only' && wishes.experience_level === 'advanced') return undefined;
  const fit = ({ profile }: Program) =>
    (profile.home_training_setup === 'bodyweight_only') === (wishes.home_training_setup === 'bodyweight_only')
      ? 20 -
        Math.abs(profile.training_days_per_week - wishes.training_days_per_week) * 3 +
        (profile.fitness_goal === wishes.fitness_goal ? 2 : 0) +
        (profile.experience_level === wishes.experience_level ? 2 : 0) +
        (profile.sex === wishes.sex ? 1 : 0)
      : 0;
  return programData
    .filter(({ profile }) => profile.training_location === wishes.training_location)
    .toSorted((one, other) => fit(other) - fit(one))[0];
}

/** The exercise in this place from now on; what stood there becomes an alternative. */
export function withExercise(planned: WorkoutPlanExercise, exercise: Exercise): WorkoutPlanExercise {
  if (exercise.id === planned.exercise.id) return planned;
  const isTimed = exercise.prescription_mode === 'duration';
  const keepsMode = isTimed === (planned.prescription_mode === 'duration');
  return {
    ...planned,
    ...(!keepsMode && {
      prescription_mode: isTimed ? 'duration' : 'reps',
      reps_min: isTimed ? null : 8,
      reps_max: isTimed ? null : 12,
      rir: isTimed ? null : 2,
      duration_min_seconds: isTimed ? (exercise.duration_min_seconds ?? 30) : null,
      duration_max_seconds: isTimed ? (exercise.duration_max_seconds ?? 60) : null,
    }),
    // They speak of the exercise that goes.
    notes_fa: null,
    notes_en: null,
    exercise: plannedExercise(exercise),
    alternatives: [
      alternativeOf(planned.exercise),
      ...planned.alternatives.filter((alternative) => alternative.exercise.id !== exercise.id),
    ],
  };
}
