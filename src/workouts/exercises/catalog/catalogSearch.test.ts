import { type ExerciseCategories } from '../exerciseRecords';
import {
  activeFilters,
  advancedFilterCount,
  canListExercises,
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

const chest = withMuscle(withRegion(emptySearch, 'upper_body'), 'chest');

test.each<[string, CatalogSearch, boolean]>([
  ['nothing', emptySearch, false],
  ['a region', withRegion(emptySearch, 'core'), false],
  ['a muscle', chest, true],
  ['blanks', narrowed(emptySearch, { search: '  ' }), false],
  ['a word', narrowed(emptySearch, { search: ' پرس ' }), true],
  ['equipment', narrowed(emptySearch, { equipment: 'dumbbell' }), false],
  ['the whole library', quickFiltered(chest, 'all'), true],
  ['mobility in the sheet', withExerciseType(emptySearch, 'mobility'), true],
])('%s names a list: %s', (_, search, isNamed) => expect(canListExercises(search)).toBe(isNamed));

test('every new choice begins on the first page and drops what no longer fits', () => {
  const third = { ...narrowed(chest, { muscleFocus: 'mid_chest' }), page: 3 };
  expect(withRegion(third, 'lower_body')).toMatchObject({
    page: 1,
    filters: { bodyRegion: 'lower_body', primaryMuscle: null, muscleFocus: null },
  });
  expect(quickFiltered(third, 'cardio').filters).toMatchObject({ label: 'cardio', bodyRegion: null });
  expect(selectedQuickFilter(withExerciseType(quickFiltered(third, 'cardio'), 'mobility'))).toBe('mobility');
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

test('what narrows the list is named, and can be taken back alone', () => {
  const search = narrowed(withExerciseType(chest, 'mobility'), { contentType: 'guide', equipment: 'bench' });
  const filters = activeFilters(search.filters);
  expect(filters.map(({ label }) => label)).toEqual([
    'نوع محتوا: راهنماها',
    'ناحیه بدن: بالاتنه',
    'عضله: سینه',
    'تجهیزات: نیمکت',
  ]);
  expect(advancedFilterCount(search.filters)).toBe(1);
  expect(activeFilters({ ...search.filters, ...filters[1]!.removal })).toHaveLength(2);
});

test('a region that the app does not know has the muscles of the core', () => {
  const categories = { upper_body: [], lower_body: [], core: [{ value: 'abs' }] } as unknown as ExerciseCategories;
  expect([muscleOptions(categories, 'whole'), muscleOptions(categories, null)]).toEqual([categories.core, []]);
});
