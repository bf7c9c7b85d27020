/*
 * Holds the state of the exercise catalog's search as plain immutable values, with the functions
 * that change and read it. A choice by the member goes through a transition, which returns a new
 * `CatalogSearch` on page 1 and clears the filters that conflict with the choice. The readers then
 * derive from that state whether a list may be requested, what the request contains and which
 * labels describe the filters. A label carries the change that removes it, in a form that
 * `narrowed` accepts.
 */
import { exerciseCopy } from '../exerciseCopy';
import { type ExerciseCategories, type ExerciseCategoryOption, type ExerciseListFilters } from '../exerciseRecords';

/**
 * Null means that a filter is not set. `contentType` has no null, because a request always names
 * one; its neutral value is "exercise", which `activeFilters` doesn't label.
 */
export type CatalogFilterState = {
  bodyRegion: string | null;
  contentType: 'exercise' | 'guide';
  difficulty: string | null;
  equipment: string | null;
  exerciseType: string | null;
  label: 'full_body' | 'cardio' | null;
  muscleFocus: string | null;
  primaryMuscle: string | null;
  /** As typed; trimmed for the request. */
  search: string;
};

export type CatalogSearch = {
  filters: CatalogFilterState;
  /** 1-based. */
  page: number;
  /** «همه حرکات» is chosen. */
  showsAll: boolean;
};

export type QuickFilter = 'all' | 'full_body' | 'cardio' | 'mobility';

/**
 * Sent with each list request, so a page number refers to steps of 12 exercises.
 */
const PAGE_SIZE = 12;

const noFilters: CatalogFilterState = {
  bodyRegion: null,
  contentType: 'exercise',
  difficulty: null,
  equipment: null,
  exerciseType: null,
  label: null,
  muscleFocus: null,
  primaryMuscle: null,
  search: '',
};

export const emptySearch: CatalogSearch = { filters: noFilters, page: 1, showsAll: false };

/** Changes the filters and returns to the first page. */
export const narrowed = (
  { filters, showsAll }: CatalogSearch,
  change: Partial<CatalogFilterState>,
  options: Partial<Pick<CatalogSearch, 'showsAll'>> = {},
): CatalogSearch => ({ filters: { ...filters, ...change }, page: 1, showsAll, ...options });

/**
 * A focus belongs to a muscle and a muscle to a region, so clearing one level clears those below
 * it. These constants serve both as changes in the transitions and as removals in `activeFilters`.
 */
const noMuscle = { primaryMuscle: null, muscleFocus: null };
const noRegion = { bodyRegion: null, ...noMuscle };

/**
 * "All" starts over from `emptySearch`, dropping even the typed text and the equipment. The other
 * quick filters keep the text, equipment, difficulty and content type, and clear the region with
 * its muscle.
 */
export function quickFiltered(search: CatalogSearch, quickFilter: QuickFilter): CatalogSearch {
  if (quickFilter === 'all') return { ...emptySearch, showsAll: true };
  const isMobility = quickFilter === 'mobility';
  // Mobility is an exercise type in the request, while the other two are labels. "cardio" gives
  // label "cardio" and a null type; "mobility" gives a null label and type "mobility". Setting
  // both fields each time stops the previous quick filter from lingering.
  const change = { ...noRegion, label: isMobility ? null : quickFilter, exerciseType: isMobility ? 'mobility' : null };
  return narrowed(search, change, { showsAll: false });
}

export function selectedQuickFilter({ filters, showsAll }: CatalogSearch): QuickFilter | null {
  // Checked before `showsAll`, since `withExerciseType` leaves `showsAll` as it was: after "all",
  // choosing mobility must select "mobility".
  if (filters.exerciseType === 'mobility') return 'mobility';
  return showsAll ? 'all' : filters.label;
}

/**
 * Starts a new choice by body: the old muscle, type, label and content type go, while text,
 * equipment and difficulty stay. Without clearing the muscle, a chest filter could remain under
 * the lower body.
 */
export const withRegion = (search: CatalogSearch, bodyRegion: string): CatalogSearch =>
  narrowed(
    search,
    { bodyRegion, contentType: 'exercise', exerciseType: null, label: null, ...noMuscle },
    { showsAll: false },
  );

/**
 * Keeps the region, which `canListExercises` requires next to the muscle. The old focus is cleared
 * because it refers to the previous muscle.
 */
export const withMuscle = (search: CatalogSearch, primaryMuscle: string): CatalogSearch =>
  narrowed(search, { primaryMuscle, muscleFocus: null }, { showsAll: false });

/** An exercise type and a label exclude each other, so setting a type clears the label. */
export const withExerciseType = (search: CatalogSearch, exerciseType: string | null): CatalogSearch =>
  narrowed(search, exerciseType ? { exerciseType, label: null } : { exerciseType });

/** Exercises are only listed once the member has typed a search, or chosen a quick filter or a muscle. */
export function canListExercises({ filters, showsAll }: CatalogSearch): boolean {
  // A muscle counts only together with its region. Equipment, difficulty and exercise types other
  // than mobility narrow a list but don't open one.
  const { search, label, exerciseType, bodyRegion, primaryMuscle } = filters;
  return (
    showsAll ||
    search.trim() !== '' ||
    label !== null ||
    exerciseType === 'mobility' ||
    (bodyRegion !== null && primaryMuscle !== null)
  );
}

/**
 * Spreading null or an empty string adds no key, so filters that are not set are absent from the
 * request. A text of "  " is trimmed to an empty string and left out as well. The single label
 * becomes a one-element array.
 */
export function listFilters({ filters, page }: CatalogSearch): ExerciseListFilters {
  const search = filters.search.trim();
  return {
    content_type: filters.contentType,
    ...(filters.bodyRegion && { body_region: filters.bodyRegion }),
    ...(filters.primaryMuscle && { primary_muscle: filters.primaryMuscle }),
    ...(filters.muscleFocus && { muscle_focus: filters.muscleFocus }),
    ...(filters.equipment && { equipment: filters.equipment }),
    ...(filters.difficulty && { difficulty: filters.difficulty }),
    ...(filters.exerciseType && { exercise_type: filters.exerciseType }),
    ...(filters.label && { labels: [filters.label] }),
    ...(search && { search }),
    page,
    page_size: PAGE_SIZE,
  };
}

export function muscleOptions(
  categories: ExerciseCategories | undefined,
  bodyRegion: string | null,
): ExerciseCategoryOption[] {
  if (!categories || !bodyRegion) return [];
  // A region other than the upper or lower body gets the core's muscles, so "whole" offers the
  // same options as "core".
  return categories[bodyRegion === 'upper_body' || bodyRegion === 'lower_body' ? bodyRegion : 'core'];
}

/** The number of filters set in the sheet, except "mobility", which counts as a quick filter. */
export const advancedFilterCount = ({ equipment, difficulty, exerciseType }: CatalogFilterState): number =>
  [equipment, difficulty, exerciseType === 'mobility' ? null : exerciseType].filter(Boolean).length;

export type ActiveFilter = { label: string; removal: Partial<CatalogFilterState> };

/**
 * A code without a label is shown as it is, so a new code from the service still appears as a
 * filter that can be removed.
 */
const labelIn = (labels: Readonly<Record<string, string>>, code: string): string => labels[code] ?? code;

/**
 * Describes the filters in a fixed order. The mobility type and `label` get no entry, as both are
 * quick filters. A region's name comes from `categories` if they are loaded and contain it, then
 * from `exerciseCopy`, and finally from the code itself.
 */
export function activeFilters(filters: CatalogFilterState, categories?: ExerciseCategories): ActiveFilter[] {
  const { bodyRegion, primaryMuscle, muscleFocus, equipment, difficulty, exerciseType, contentType } = filters;
  const search = filters.search.trim();
  const region = categories?.body_regions.find(({ value }) => value === bodyRegion)?.name_fa;
  const active: (ActiveFilter | '' | null | false)[] = [
    search && { label: `جست‌وجو: ${search}`, removal: { search: '' } },
    contentType !== 'exercise' && {
      label: `نوع محتوا: ${exerciseCopy.contentTypes[contentType]}`,
      removal: { contentType: 'exercise' },
    },
    bodyRegion && {
      label: `ناحیه بدن: ${region ?? labelIn(exerciseCopy.bodyRegions, bodyRegion)}`,
      removal: noRegion,
    },
    primaryMuscle && { label: `عضله: ${labelIn(exerciseCopy.muscles, primaryMuscle)}`, removal: noMuscle },
    muscleFocus && {
      label: `تمرکز: ${labelIn(exerciseCopy.muscleFocuses, muscleFocus)}`,
      removal: { muscleFocus: null },
    },
    equipment && { label: `تجهیزات: ${labelIn(exerciseCopy.equipments, equipment)}`, removal: { equipment: null } },
    difficulty && { label: `سختی: ${labelIn(exerciseCopy.difficulties, difficulty)}`, removal: { difficulty: null } },
    exerciseType !== 'mobility' &&
      exerciseType && {
        label: `نوع حرکت: ${labelIn(exerciseCopy.exerciseTypes, exerciseType)}`,
        removal: { exerciseType: null },
      },
  ];
  // Filters that are not set left an empty string, null or false in the array; this drops them and
  // narrows the type.
  return active.filter((filter): filter is ActiveFilter => Boolean(filter));
}
