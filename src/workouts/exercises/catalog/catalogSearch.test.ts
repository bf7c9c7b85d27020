/*
 * Checks the pure functions that turn catalog choices into search state, request filters and
 * removable labels. The cases start from `emptySearch` and chain transitions on it, so they need
 * neither rendering nor a service. One test passes the result on to the request serializer, to
 * show that no filter is lost between the state and the URL.
 */
import { serializeExerciseFilters } from '../exerciseApi';
import { type ExerciseCategories } from '../exerciseRecords';
import {
  activeFilters,
  advancedFilterCount,
  canListExercises,
  type CatalogFilterState,
  type CatalogSearch,
  emptySearch,
  listFilters,
  muscleOptions,
  narrowed,
  quickFiltered,
  selectedQuickFilter,
  withExerciseType,
  withMuscle,
  withRegion,
} from './catalogSearch';

/**
 * The region has to come first: `withRegion` clears the muscle, so the other order would leave
 * `primaryMuscle` null.
 */
const chest = withMuscle(withRegion(emptySearch, 'upper_body'), 'chest');

test.each<[string, CatalogSearch, boolean]>([
  ['an empty search is not enough', emptySearch, false],
  ['a region is not enough', withRegion(emptySearch, 'core'), false],
  ['a muscle is enough', chest, true],
  ['a blank text is not enough', narrowed(emptySearch, { search: '  ' }), false],
  ['a word is enough', narrowed(emptySearch, { search: ' پرس ' }), true],
  ['equipment is not enough', narrowed(emptySearch, { equipment: 'dumbbell' }), false],
  ['the filter for all exercises is enough', quickFiltered(chest, 'all'), true],
  ['the mobility type is enough', withExerciseType(emptySearch, 'mobility'), true],
])('%s to list exercises', (_, search, isNamed) => expect(canListExercises(search)).toBe(isNamed));

test('a new filter returns to page 1 and clears the filters that no longer apply', () => {
  // Page 3 is set by hand after `narrowed`, which would put it back to 1.
  const third = { ...narrowed(chest, { muscleFocus: 'mid_chest' }), page: 3 };
  expect(withRegion(third, 'lower_body')).toMatchObject({
    page: 1,
    filters: { bodyRegion: 'lower_body', primaryMuscle: null, muscleFocus: null },
  });
  expect(quickFiltered(third, 'cardio').filters).toMatchObject({ label: 'cardio', bodyRegion: null });
  // `withExerciseType` clears the "cardio" label, so only the mobility type is left to be
  // selected.
  expect(selectedQuickFilter(withExerciseType(quickFiltered(third, 'cardio'), 'mobility'))).toBe('mobility');
  // Page 3 becomes 1 because the text was changed through `narrowed`. Filters that are null have
  // no key in the request at all.
  expect(listFilters(narrowed(third, { search: ' نیمکت ' }))).toEqual({
    content_type: 'exercise',
    body_region: 'upper_body',
    primary_muscle: 'chest',
    muscle_focus: 'mid_chest',
    search: 'نیمکت',
    page: 1,
    page_size: 12,
  });
});

test('the request contains every filter', () => {
  // The type requires a value for each new filter.
  const filters: { [Filter in keyof CatalogFilterState]-?: NonNullable<CatalogFilterState[Filter]> } = {
    bodyRegion: 'upper_body',
    contentType: 'guide',
    difficulty: 'beginner',
    equipment: 'dumbbell',
    exerciseType: 'strength',
    label: 'cardio',
    muscleFocus: 'mid_chest',
    primaryMuscle: 'chest',
    search: 'press',
  };
  const query = new URLSearchParams(serializeExerciseFilters(listFilters(narrowed(emptySearch, filters))));
  // Compares values only, in whatever order; the query also holds `page` and `page_size`, which
  // `arrayContaining` ignores.
  expect([...query.values()]).toEqual(expect.arrayContaining(Object.values(filters)));
});

test('active filters are labelled, and removing the region also removes its muscle', () => {
  // The mobility type is set here but gets no label below, and `advancedFilterCount` skips it too,
  // which leaves only the equipment to count.
  const search = narrowed(withExerciseType(chest, 'mobility'), { contentType: 'guide', equipment: 'bench' });
  const filters = activeFilters(search.filters);
  expect(filters.map(({ label }) => label)).toEqual([
    'نوع محتوا: راهنماها',
    'ناحیه بدن: بالاتنه',
    'عضله: سینه',
    'تجهیزات: نیمکت',
  ]);
  expect(advancedFilterCount(search.filters)).toBe(1);
  // Entry 1 is the region. Its removal also clears the muscle, so 4 labels become 2: content type
  // and equipment.
  expect(activeFilters({ ...search.filters, ...filters[1]!.removal })).toHaveLength(2);
});

test('an unknown body region offers the muscles of the core', () => {
  // The cast allows a partial record; `muscleOptions` reads just these three lists.
  const categories = { upper_body: [], lower_body: [], core: [{ value: 'abs' }] } as unknown as ExerciseCategories;
  expect([muscleOptions(categories, 'whole'), muscleOptions(categories, null)]).toEqual([categories.core, []]);
});
