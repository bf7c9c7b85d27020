import { checkedReply } from '@/core/checkedReply';
import { pathId } from '@/core/pathId';
import { optionalRead } from '@/session/optionalRead';
import { type SessionRequest } from '@/session/transport/nativeTransport';
import {
  type ExerciseCategories,
  type ExerciseDetail,
  type ExerciseListFilters,
  type ExercisePage,
} from './exerciseRecords';

export type ExercisePresentation = 'male' | 'female' | 'unspecified';

export function createExerciseApi(request: SessionRequest) {
  const readDetail = async (path: string) =>
    checkedReply<ExerciseDetail>('exercise', await request({ path }), ({ slug }) => typeof slug === 'string');

  return {
    list: async (filters?: ExerciseListFilters) => {
      const query = serializeExerciseFilters(filters);
      const reply = await request({ path: `/api/v1/exercises${query && `?${query}`}` });
      return checkedReply<ExercisePage>('exercise list', reply, ({ items }) => Array.isArray(items));
    },
    /** Null when there is no such exercise. */
    get: (slug: string, presentation?: ExercisePresentation) =>
      optionalRead(
        readDetail(`/api/v1/exercises/${pathId(slug)}${presentation ? `?presentation=${presentation}` : ''}`),
      ),
    getCategories: async () => {
      const reply = await request({ path: '/api/v1/exercise-categories' });
      return checkedReply<ExerciseCategories>('exercise categories', reply, ({ body_regions }) =>
        Array.isArray(body_regions),
      );
    },
  };
}

// The order is fixed, so that one search has one address.
const filterKeys = [
  'content_type',
  'body_region',
  'primary_muscle',
  'muscle_focus',
  'equipment',
  'difficulty',
  'exercise_type',
  'labels',
  'search',
  'page',
  'page_size',
] as const;

/** The query of a list request, without its question mark. */
export function serializeExerciseFilters(filters: ExerciseListFilters = {}): string {
  const pairs = filterKeys.flatMap((key) =>
    [filters[key] ?? []]
      .flat()
      .filter((value) => value !== '')
      .map((value) => [key, String(value)]),
  );
  return new URLSearchParams(pairs).toString();
}
