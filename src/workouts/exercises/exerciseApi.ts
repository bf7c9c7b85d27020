/*
 * Reads exercises, single or as a list, and their categories from the service. A reply first
 * passes a check of its basic shape through `checkedReply`. Then the `whole…` functions fill in
 * missing fields and clean up lists, so callers can use names, lists and paths without checking
 * for null. Filters become a query string in a fixed order.
 */
import { checkedReply, recordsOf } from '@/core/checkedReply';
import { textsIn } from '@/core/partialRecords';
import { pathId } from '@/core/pathId';
import { optionalRead } from '@/session/optionalRead';
import { type SessionRequest } from '@/session/transport/nativeTransport';
import {
  type ExerciseCategories,
  type ExerciseDetail,
  type ExerciseListFilters,
  type ExerciseMediaAsset,
  type ExercisePage,
  type ExerciseSummary,
} from './exerciseRecords';

export type ExercisePresentation = 'male' | 'female' | 'unspecified';

export function createExerciseApi(request: SessionRequest) {
  // A string slug is the one field the check asks for; `wholeDetail` supplies defaults for the
  // rest.
  const readDetail = async (path: string) =>
    wholeDetail(
      checkedReply<ExerciseDetail>('exercise', await request({ path }), ({ slug }) => typeof slug === 'string'),
    );

  return {
    list: async (filters?: ExerciseListFilters) => {
      const query = serializeExerciseFilters(filters);
      // An empty query stays an empty string here, so a list without filters has no trailing
      // question mark.
      const reply = await request({ path: `/api/v1/exercises${query && `?${query}`}` });
      const page = checkedReply<ExercisePage>('exercise list', reply, ({ items }) => Array.isArray(items));
      // Entries without a slug are dropped before `wholeSummary` runs, since the slug is what
      // opens an exercise and stands in for a missing id. The paging fields stay as received, so a
      // page can hold fewer items than `page_size`.
      return {
        ...page,
        items: recordsOf<ExerciseSummary>(page.items)
          .filter(({ slug }) => slug)
          .map(wholeSummary),
      };
    },
    /** Null if the exercise doesn't exist. */
    get: (slug: string, presentation?: ExercisePresentation) =>
      optionalRead(
        readDetail(`/api/v1/exercises/${pathId(slug)}${presentation ? `?presentation=${presentation}` : ''}`),
      ),
    getCategories: async () => {
      const reply = await request({ path: '/api/v1/exercise-categories' });
      return wholeCategories(
        checkedReply<ExerciseCategories>('exercise categories', reply, ({ body_regions }) =>
          Array.isArray(body_regions),
        ),
      );
    },
  };
}

/**
 * Missing names become empty strings, which the title functions treat like blank ones.
 */
const wholeSummary = (exercise: ExerciseSummary): ExerciseSummary => ({
  ...exercise,
  id: exercise.id ?? exercise.slug,
  name_fa: exercise.name_fa ?? '',
  name_en: exercise.name_en ?? '',
  media_path: exercise.media_path ?? '',
  equipment: textsIn(exercise.equipment),
});

/**
 * Media without a path are dropped, as there would be nothing to load. Lists that may be missing
 * are passed through `textsIn` or `recordsOf`, so the page can map over them.
 */
const wholeDetail = (exercise: ExerciseDetail): ExerciseDetail => ({
  ...exercise,
  name_fa: exercise.name_fa ?? '',
  name_en: exercise.name_en ?? '',
  media_path: exercise.media_path ?? '',
  media_assets: recordsOf<ExerciseMediaAsset>(exercise.media_assets).filter(({ media_path }) => media_path),
  equipment: textsIn(exercise.equipment),
  secondary_muscles: textsIn(exercise.secondary_muscles),
  instructions_fa: textsIn(exercise.instructions_fa),
  instructions_en: textsIn(exercise.instructions_en),
  safety_notes_fa: textsIn(exercise.safety_notes_fa),
  safety_notes_en: textsIn(exercise.safety_notes_en),
});

/**
 * Names each list explicitly, so the result has all five even if the reply contains only
 * `body_regions`. Missing focuses become an empty object.
 */
const wholeCategories = ({ muscle_focuses, ...choices }: ExerciseCategories): Required<ExerciseCategories> => ({
  body_regions: recordsOf(choices.body_regions),
  upper_body: recordsOf(choices.upper_body),
  lower_body: recordsOf(choices.lower_body),
  core: recordsOf(choices.core),
  muscle_focuses: Object.fromEntries(
    Object.entries(muscle_focuses ?? {}).map(([muscle, focuses]) => [muscle, recordsOf(focuses)]),
  ),
});

// A fixed order, so that the same search always has the same URL.
const filterKeys = Object.keys({
  content_type: true,
  body_region: true,
  primary_muscle: true,
  muscle_focus: true,
  equipment: true,
  difficulty: true,
  exercise_type: true,
  labels: true,
  search: true,
  page: true,
  page_size: true,
} satisfies Record<keyof ExerciseListFilters, true>) as (keyof ExerciseListFilters)[];

/** The query string of a list request, without its question mark. */
export function serializeExerciseFilters(filters: ExerciseListFilters = {}): string {
  // Each key yields zero or more pairs. Two labels give two "labels" pairs, a missing value gives
  // an empty array and thus none, and an empty string is filtered out. The comparison is with the
  // empty string rather than for truthiness, so a number 0 would be kept.
  const pairs = filterKeys.flatMap((key) =>
    [filters[key] ?? []]
      .flat()
      .filter((value) => value !== '')
      .map((value) => [key, String(value)]),
  );
  return new URLSearchParams(pairs).toString();
}
