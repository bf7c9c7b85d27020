/*
 * Turns programme data into a member's plan. `suitableProgram` first filters the programmes by
 * hard conditions and then ranks the rest by a score. `daysOf` repeats or cuts the chosen
 * programme to the requested number of days and swaps exercises that the member can't do.
 * `withExercise` later changes a single exercise of a finished plan. None of them modifies the
 * programme data or the plan it is given.
 */
import {
  type PlannedExercise,
  type WorkoutPlanDay,
  type WorkoutPlanExercise,
} from '@/workouts/plans/workoutPlanRecords';
import { sampleId } from '../sampleId';
import programData from './data/workout-plans.json';
import { type Exercise, hasEquipmentFor, openExercises, type TrainingLocation } from './exercises';

/**
 * Derived from the JSON file, so a change to the data's shape shows up as type errors here.
 */
export type Program = (typeof programData)[number];

const exercises = openExercises();
const programs = new Map(programData.map((program) => [program.key, program]));

/**
 * An unknown key throws, so callers never have to handle a missing programme.
 */
export function programOf(key: string): Program {
  const program = programs.get(key);
  if (!program) throw new Error(`No workout programme is called ${key}`);
  return program;
}

/**
 * Programme data names exercises by slug. A slug without an exercise stops the generation instead
 * of leaving a gap in the plan.
 */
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

/**
 * Both reasons start as null. `daysOf` overwrites them with the programme's own, while
 * `withExercise` leaves them empty.
 */
const alternativeOf = ({ id, slug, name_fa, name_en }: PlannedExercise) => ({
  exercise: { id, slug, name_fa, name_en },
  reason_fa: null as string | null,
  reason_en: null as string | null,
});

/** The answers that a plan is generated from. */
export type PlanAnswers = {
  experience_level: string;
  training_days_per_week: number;
  plan_duration_weeks: number;
  session_duration_minutes: number;
} & TrainingLocation;

/**
 * Beginner exercises suit everyone. An intermediate member also gets intermediate ones, and an
 * advanced member gets all of them.
 */
const isWithinLevel = ({ difficulty }: Exercise, { experience_level }: PlanAnswers) =>
  difficulty === 'beginner' || difficulty === experience_level || experience_level === 'advanced';

/**
 * Creates a plan's days from a programme, one for each training day. Replaces exercises that need more equipment or
 * experience than the member has.
 */
export function daysOf({ plan }: Program, planId: string, answers: PlanAnswers): WorkoutPlanDay[] {
  // Accepts a planned exercise as well as an alternative, since both name their exercise by slug.
  const isPossible = (choice: { exercise: string }) => {
    const exercise = exerciseOf(choice.exercise);
    return isWithinLevel(exercise, answers) && hasEquipmentFor(exercise, answers);
  };
  return Array.from({ length: answers.training_days_per_week }, (_, index) => {
    // Starts again from the first day when the programme is too short: 6 training days from 4
    // programme days use the indexes 0, 1, 2, 3, 0, 1. A longer programme loses its last days.
    const day = plan.days[index % plan.days.length]!;
    const day_number = index + 1;
    // The planned exercise comes first, then its alternatives in their order. At least one of them
    // must be possible, or this throws. The whole day is chosen before the alternatives are
    // filtered, because an exercise already in the day must not be offered again.
    const chosen = day.exercises.map((planned) => [planned, ...planned.alternatives].find(isPossible)!.exercise);
    // The ids are made from the new day number, which keeps repeated programme days apart.
    return {
      ...day,
      id: sampleId('workout-day', planId, day_number),
      day_number,
      exercises: day.exercises.map((planned, exerciseIndex): WorkoutPlanExercise => ({
        ...planned,
        // Notes are only kept with the exercise that they describe.
        ...(chosen[exerciseIndex] !== planned.exercise && { notes_fa: null, notes_en: null }),
        id: sampleId('planned-exercise', planId, day_number, planned.order_index),
        exercise: plannedExercise(exerciseOf(chosen[exerciseIndex]!)),
        alternatives: planned.alternatives
          .filter((alternative) => isPossible(alternative) && !chosen.includes(alternative.exercise))
          .map(({ exercise, ...reasons }) => ({
            ...alternativeOf(plannedExercise(exerciseOf(exercise))),
            ...reasons,
          })),
      })),
    };
  });
}

/**
 * The added answers only influence which programme is chosen; `daysOf` doesn't need them.
 */
type MemberAnswers = PlanAnswers & { fitness_goal: string; sex: string; priority_muscles: string[] | null };

/** The programme that fits the answers best; undefined for advanced members without any equipment. */
export function suitableProgram(answers: MemberAnswers): Program | undefined {
  const { experience_level, training_location, home_training_setup } = answers;
  const isWithoutEquipment = training_location === 'home' && home_training_setup === 'bodyweight_only';
  if (isWithoutEquipment && experience_level === 'advanced') return undefined;

  const isForNoEquipment = ({ profile }: Program) => profile.home_training_setup === 'bodyweight_only';
  // A programme without priority muscles passes the last condition for everyone. Members without
  // equipment may also get programmes that use some, since `daysOf` replaces those exercises.
  const suits = (program: Program) =>
    program.profile.training_location === training_location &&
    program.profile.experience_levels.includes(experience_level) &&
    (isWithoutEquipment || !isForNoEquipment(program)) &&
    program.profile.priority_muscles.every((muscle) => answers.priority_muscles?.includes(muscle));
  // A day of difference costs more than goal and sex bring together. If 4 days are requested, a
  // 4-day programme that matches neither scores 0, and a 5-day one that matches both scores -4 + 2
  // + 1 = -1.
  const fit = (program: Program) =>
    // Programmes for training without equipment or for priority muscles outrank all others.
    (isForNoEquipment(program) || program.profile.priority_muscles.length > 0 ? 100 : 0) -
    Math.abs(program.profile.training_days_per_week - answers.training_days_per_week) * 4 +
    (program.profile.fitness_goal === answers.fitness_goal ? 2 : 0) +
    (program.profile.sex === answers.sex ? 1 : 0);
  // The sort is stable, so on equal scores the programme that comes first in the data wins.
  return programData.filter(suits).toSorted((one, other) => fit(other) - fit(one))[0];
}

/** Replaces the planned exercise; the previous one becomes an alternative. */
export function withExercise(planned: WorkoutPlanExercise, exercise: Exercise): WorkoutPlanExercise {
  // Returning the same object keeps the notes and alternatives when nothing changes.
  if (exercise.id === planned.exercise.id) return planned;
  const isTimed = exercise.prescription_mode === 'duration';
  // Sets and rest carry over in any case. Repetitions or durations carry over only within the same
  // mode; otherwise they get new values, such as 8 to 12 repetitions.
  const keepsMode = isTimed === (planned.prescription_mode === 'duration');
  // The id stays that of the planned exercise, so references to it remain valid. Alternatives
  // never contain the current exercise: A with B and C becomes B with A and C, and choosing A
  // again restores the first list.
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
    // Clears the notes, because they describe the exercise that is replaced.
    notes_fa: null,
    notes_en: null,
    exercise: plannedExercise(exercise),
    alternatives: [
      alternativeOf(planned.exercise),
      ...planned.alternatives.filter((alternative) => alternative.exercise.id !== exercise.id),
    ],
  };
}
