/*
 * Builds the exercise library once, when the module loads, by joining each exercise row with the
 * clips of its movement. The look-ups by slug and id and the search all read that one list, so
 * `openExercises` returns functions without state of their own. A separate check tells whether the
 * equipment at a member's training location is enough for an exercise.
 */
import { equipmentForHomeTrainingSetup, type HomeTrainingSetup } from '@/core/profile/profileOptions';
import {
  type ExerciseDetail,
  type ExerciseListFilters,
  type ExerciseSummary,
} from '@/workouts/exercises/exerciseRecords';
import { holds } from '../nameSearch';
import { sampleId } from '../sampleId';
import exerciseData from './data/exercises.json';
import movements from './data/movements.json';

type Row = (typeof exerciseData)[number];

/**
 * `media_assets` is required here, so code can index or filter it without a null check; an
 * exercise without clips has an empty list.
 */
export type Exercise = ExerciseSummary &
  Omit<ExerciseDetail, 'media_presentation' | 'media_assets'> & {
    content_type: string;
    exercise_type: string;
    labels: string[];
    prescription_mode: 'reps' | 'duration' | null;
    duration_min_seconds: number | null;
    duration_max_seconds: number | null;
    media_assets: NonNullable<ExerciseDetail['media_assets']>;
  };

/**
 * Must be defined above `exercises`, whose `readExercise` calls use it while the module is still
 * loading.
 */
const mediaOf = new Map(movements.map(({ id, media }) => [id, media]));

function readExercise({ movement, ...row }: Row): Exercise {
  // A row without a movement, or with one that has no entry, gets an empty list and so falls back
  // to the placeholder below. `movement` is split off so that it doesn't end up in the exercise.
  const media = (movement && mediaOf.get(movement)) || [];
  const assets = media.map(({ presentation, video }) => ({
    presentation,
    role: 'demonstration',
    // Puts the male clip first, because that is the one in the exercise list.
    sort_order: presentation === 'male' ? 1 : 2,
    media_path: `/media/exercises/${video}`,
    media_type: 'video',
    media_attribution: null,
  }));
  return {
    ...row,
    id: sampleId('exercise', row.slug),
    labels: row.labels as string[],
    prescription_mode: row.prescription_mode as Exercise['prescription_mode'],
    media_assets: assets,
    media_path: assets[0]?.media_path ?? '/media/exercises/placeholder.webp',
    media_type: assets[0]?.media_type ?? 'placeholder',
    media_attribution: null,
  };
}

/** The exercise library, best known exercises first. It never changes, so all instances of the service share it. */
const exercises = exerciseData.map(readExercise);
/**
 * Slugs must be unique: of two equal ones, the map would keep the later exercise while the list
 * held both.
 */
const bySlug = new Map(exercises.map((exercise) => [exercise.slug, exercise]));
const byId = new Map(exercises.map((exercise) => [exercise.id, exercise]));

export type TrainingLocation = { training_location: string; home_training_setup: string | null };

/** A gym is assumed to have all equipment. */
export const hasEquipmentFor = (
  { equipment }: Exercise,
  { training_location, home_training_setup }: TrainingLocation,
): boolean => {
  const atHome = equipmentForHomeTrainingSetup(home_training_setup as HomeTrainingSetup);
  // An exercise that needs no equipment passes everywhere, since `every` is true for an empty
  // list.
  return training_location === 'gym' || equipment.every((item) => atHome.includes(item));
};

type Search = Omit<ExerciseListFilters, 'page' | 'page_size'>;

/**
 * These functions hand out the shared objects themselves, so callers must copy an exercise before
 * changing it.
 */
export const openExercises = () => ({
  all: (): readonly Exercise[] => exercises,
  bySlug: (slug: string) => bySlug.get(slug),
  byId: (id: string) => byId.get(id),
  // `codes` holds the filters that are compared directly with the field of the same name; unset
  // ones are skipped. Equipment and labels are lists on the exercise and need their own tests. All
  // conditions must hold, though a match in either name is enough, and the result keeps the
  // library's order.
  search({ search = '', equipment, labels = [], ...codes }: Search): Exercise[] {
    return exercises.filter(
      (exercise) =>
        Object.entries(codes).every(([key, code]) => !code || exercise[key as keyof typeof codes] === code) &&
        (!equipment || exercise.equipment.includes(equipment)) &&
        labels.every((label) => exercise.labels.includes(label)) &&
        [exercise.name_fa, exercise.name_en].some((name) => holds(name, search)),
    );
  },
});
