/*
 * Reads exercise categories, lists and single exercises through the session's API client and the
 * shared query cache. Both hooks for a single exercise extend the key `exerciseKeys.detail(slug)`
 * with a different last part, so answers for different demonstrators are cached apart.
 */
import { useApi } from '@/session/useApi';
import { exerciseKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';
import { type MediaPresentation } from '../media/exerciseMediaItems';
import { createExerciseApi } from './exerciseApi';
import { type ExerciseListFilters } from './exerciseRecords';

export function useExerciseCategories() {
  const { getCategories } = useApi(createExerciseApi);
  return useQuery({ queryKey: exerciseKeys.categories(), queryFn: getCategories, staleTime: 'static' });
}

export function useExerciseList(filters: ExerciseListFilters, enabled: boolean) {
  const { list } = useApi(createExerciseApi);
  // The filters are part of the key, so a new combination is a new entry.
  return useQuery({ queryKey: exerciseKeys.list(filters), queryFn: () => list(filters), enabled, staleTime: 'static' });
}

/** If `presentation` is null, the service chooses the demonstrator. */
export function useExercise(slug: string, presentation: MediaPresentation | null) {
  const { get } = useApi(createExerciseApi);
  return useQuery({
    queryKey: [...exerciseKeys.detail(slug), presentation ?? 'profile'],
    // Null is sent as undefined, while the key says 'profile', which keeps the service's own
    // choice apart from an explicit 'male' or 'female'.
    queryFn: () => get(slug, presentation ?? undefined),
    enabled: slug !== '',
  });
}

/** Returns the media of every demonstrator that the exercise has. */
export function useExerciseMediaInventory(slug: string) {
  const { get } = useApi(createExerciseApi);
  return useQuery({
    queryKey: [...exerciseKeys.detail(slug), 'media-inventory'],
    queryFn: () => get(slug, 'unspecified'),
    staleTime: 'static',
    enabled: slug !== '',
  });
}
