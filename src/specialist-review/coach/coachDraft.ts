/*
 * Edits a coach's workout draft without changing the object it is given, and compares the result
 * with the saved draft. The exercise edits go through `withExercises`, which finds the day and
 * copies only the path to the change. Moving and removing renumber what is left, so the stored
 * numbers keep following the array order. `currentDraft` picks the draft to show: an unsaved one
 * based on another revision gives way to the saved one as soon as its content is saved.
 */
import { isRecord } from '@/core/isRecord';
import { numericValue } from '@/core/numericValue';
import { formatPersianNumber } from '@/design/text/persianNumber';
import {
  type ReviewExerciseOption,
  type WorkoutReviewDraft,
  type WorkoutReviewDraftDay,
  type WorkoutReviewDraftExercise,
} from './coachReviewRecords';

// Each edit returns the changed draft, or the same object if the change isn't possible. Indexes count from 0.

export const MOST_DAYS = 6;
/**
 * The limit for one day. `addExercise` refuses at this count; the other edits don't look at it.
 */
export const MOST_EXERCISES = 10;

/**
 * A note that is empty or only spaces becomes null, so it counts as equal to having no note.
 */
export const withTrimmedNote = (draft: WorkoutReviewDraft): WorkoutReviewDraft => ({
  ...draft,
  coach_note: draft.coach_note?.trim() || null,
});

/** Whether `whole` has all the values of `part`. It may have more fields, such as ids from the service. */
function holds(whole: unknown, part: unknown): boolean {
  // A missing field counts as null, so a field that one side leaves out and the other sets to null
  // is no difference.
  if (Object.is(whole ?? null, part ?? null)) return true;
  // Extra entries are not tolerated in a list, unlike extra fields in a record: without the length
  // check, a removed last exercise would go unnoticed.
  if (Array.isArray(part)) {
    return (
      Array.isArray(whole) && whole.length === part.length && part.every((item, index) => holds(whole[index], item))
    );
  }
  // Two different plain values, such as 3 and 4, are not records and end here as false.
  return (
    isRecord(part) && isRecord(whole) && Object.entries(part).every(([field, value]) => holds(whole[field], value))
  );
}

/** Compares the content, not the revisions. */
export const isSaved = (saved: WorkoutReviewDraft, draft: WorkoutReviewDraft): boolean =>
  holds(withTrimmedNote(saved), withTrimmedNote({ ...draft, expected_revision: saved.expected_revision }));

/** The coach's unsaved draft after an edit; null if it equals the saved one again. */
export const ownDraft = (saved: WorkoutReviewDraft, edited: WorkoutReviewDraft): WorkoutReviewDraft | null =>
  holds(saved, edited) ? null : edited;

/** The draft on screen: the coach's unsaved draft, or the saved one if there is none. */
export const currentDraft = (saved: WorkoutReviewDraft, typed: WorkoutReviewDraft | null): WorkoutReviewDraft =>
  typed && (typed.expected_revision === saved.expected_revision || !isSaved(saved, typed)) ? typed : saved;

/**
 * Collects the note, titles and exercise notes, trimmed. `flatMap` drops the blank ones, because
 * an empty array adds nothing.
 */
const textsIn = ({ coach_note, days }: WorkoutReviewDraft) =>
  [
    coach_note,
    ...days.flatMap(({ title_fa, title_en, exercises }) => [
      title_fa,
      title_en,
      ...exercises.flatMap(({ notes_fa, notes_en }) => [notes_fa, notes_en]),
    ]),
  ].flatMap((text) => text?.trim() || []);

/** The texts in the coach's unsaved draft that are missing from the saved one. */
export function unsavedTexts(saved: WorkoutReviewDraft, typed: WorkoutReviewDraft): string[] {
  // Looks at the text alone and not at its place, so a note that has merely moved to another
  // exercise doesn't count as missing.
  const known = new Set(textsIn(saved));
  return textsIn(typed).filter((text) => !known.has(text));
}

/**
 * Numbers from 1 in array order and copies each exercise, so the previous draft keeps its old
 * numbers.
 */
const numberedExercises = (exercises: WorkoutReviewDraftExercise[]) =>
  exercises.map((exercise, index) => ({ ...exercise, order_index: index + 1 }));

/**
 * Leaves the titles alone: a day titled "Workout day 3" that moves to second place gets
 * `day_number` 2 and keeps its title.
 */
const numberedDays = (days: WorkoutReviewDraftDay[]) =>
  days.map((day, index) => ({ ...day, day_number: index + 1, exercises: numberedExercises(day.exercises) }));

const without = <Item>(items: readonly Item[], changed: number) => items.filter((_, index) => index !== changed);

const replaced = <Item>(items: readonly Item[], changed: number, item: Item) =>
  items.map((kept, index) => (index === changed ? item : kept));

/**
 * Returns null if the step would leave the list. `from` itself isn't checked and must be a valid
 * index.
 */
export function moved<Item>(items: readonly Item[], from: number, step: -1 | 1): Item[] | null {
  const to = from + step;
  if (to < 0 || to >= items.length) return null;
  const rest = without(items, from);
  // With [A, B, C], `from` 2 and step -1, `to` is 1 and `rest` is [A, B], which gives [A, C, B].
  return [...rest.slice(0, to), items[from]!, ...rest.slice(to)];
}

/**
 * Gives a new exercise its starting values. The fields of the other mode are null, so a timed
 * exercise carries no repetitions. An option without its own durations gets 30 to 60 seconds.
 */
function seededExercise(option: ReviewExerciseOption, order_index: number): WorkoutReviewDraftExercise {
  const isTimed = option.prescription_mode === 'duration';
  return {
    exercise_id: option.id,
    order_index,
    prescription_mode: option.prescription_mode,
    sets: 3,
    reps_min: isTimed ? null : 8,
    reps_max: isTimed ? null : 12,
    rir: isTimed ? null : 2,
    rest_seconds: 90,
    duration_min_seconds: isTimed ? (option.duration_min_seconds ?? 30) : null,
    duration_max_seconds: isTimed ? (option.duration_max_seconds ?? 60) : null,
    notes_fa: null,
    notes_en: null,
  };
}

/**
 * The new day starts with one exercise, so adding never creates an empty day. With two days in the
 * draft, the new one gets number 3 and a title with that number.
 */
export function addDay(draft: WorkoutReviewDraft, option: ReviewExerciseOption): WorkoutReviewDraft {
  if (draft.days.length >= MOST_DAYS) return draft;
  const number = draft.days.length + 1;
  const day = {
    day_number: number,
    title_fa: `روز تمرین ${formatPersianNumber(number, { useGrouping: false })}`,
    title_en: `Workout day ${number}`,
    exercises: [seededExercise(option, 1)],
  };
  return { ...draft, days: [...draft.days, day] };
}

export function moveDay(draft: WorkoutReviewDraft, day: number, step: -1 | 1): WorkoutReviewDraft {
  const days = moved(draft.days, day, step);
  return days ? { ...draft, days: numberedDays(days) } : draft;
}

export function removeDay(draft: WorkoutReviewDraft, day: number): WorkoutReviewDraft {
  // The last day can't be removed.
  return draft.days.length <= 1 ? draft : { ...draft, days: numberedDays(without(draft.days, day)) };
}

export function updateDay(
  draft: WorkoutReviewDraft,
  day: number,
  change: Partial<Pick<WorkoutReviewDraftDay, 'title_fa' | 'title_en'>>,
): WorkoutReviewDraft {
  const changedDay = draft.days[day];
  return changedDay ? { ...draft, days: replaced(draft.days, day, { ...changedDay, ...change }) } : draft;
}

/** Changes the exercises of one day; if `change` returns null, the draft stays as it is. */
function withExercises(
  draft: WorkoutReviewDraft,
  day: number,
  change: (exercises: WorkoutReviewDraftExercise[]) => WorkoutReviewDraftExercise[] | null,
): WorkoutReviewDraft {
  const changedDay = draft.days[day];
  // An unknown day gives undefined and a refused change gives null; either way the next line
  // returns the original draft.
  const exercises = changedDay && change(changedDay.exercises);
  return exercises ? { ...draft, days: replaced(draft.days, day, { ...changedDay, exercises }) } : draft;
}

/**
 * Appending shifts no other exercise, so only the new one needs a number: with two present it gets
 * 3.
 */
export const addExercise = (draft: WorkoutReviewDraft, day: number, option: ReviewExerciseOption) =>
  withExercises(draft, day, (exercises) =>
    exercises.length >= MOST_EXERCISES ? null : [...exercises, seededExercise(option, exercises.length + 1)],
  );

export const moveExercise = (draft: WorkoutReviewDraft, day: number, index: number, step: -1 | 1) =>
  withExercises(draft, day, (exercises) => {
    const inNewOrder = moved(exercises, index, step);
    // Passes the null of a refused move on to `withExercises`.
    return inNewOrder && numberedExercises(inNewOrder);
  });

export const removeExercise = (draft: WorkoutReviewDraft, day: number, index: number) =>
  withExercises(draft, day, (exercises) =>
    exercises.length <= 1 ? null : numberedExercises(without(exercises, index)),
  );

/**
 * Merges the change without checking its values, so numbers typed by the coach must go through
 * `draftNumber` first.
 */
export const updateExercise = (
  draft: WorkoutReviewDraft,
  day: number,
  index: number,
  change: Partial<WorkoutReviewDraftExercise>,
) =>
  withExercises(draft, day, (exercises) => {
    const exercise = exercises[index];
    return exercise ? replaced(exercises, index, { ...exercise, ...change }) : null;
  });

/** Replaces an exercise but keeps its sets, rest and notes. Selecting the same one again changes nothing. */
export function updateExerciseSelection(
  draft: WorkoutReviewDraft,
  day: number,
  index: number,
  option: ReviewExerciseOption,
) {
  // Stops before the reset below, which would replace repetitions that the coach has already
  // adjusted.
  if (draft.days[day]?.exercises[index]?.exercise_id === option.id) return draft;
  const isTimed = option.prescription_mode === 'duration';
  // A different exercise gets the default repetitions even if the mode stays the same. Durations
  // are copied from the option and may be null; the 30 and 60 seconds of a newly added exercise
  // don't apply here.
  return updateExercise(draft, day, index, {
    exercise_id: option.id,
    prescription_mode: isTimed ? 'duration' : 'reps',
    reps_min: isTimed ? null : 8,
    reps_max: isTimed ? null : 12,
    rir: isTimed ? null : 2,
    duration_min_seconds: isTimed ? option.duration_min_seconds : null,
    duration_max_seconds: isTimed ? option.duration_max_seconds : null,
  });
}

/**
 * Lowest and highest value, both included. Durations have no upper limit here.
 */
const bounds = {
  sets: [1, 10],
  reps_min: [1, 100],
  reps_max: [1, 100],
  rir: [0, 5],
  rest_seconds: [0, 600],
  duration_min_seconds: [0, Infinity],
  duration_max_seconds: [0, Infinity],
} as const;

export type DraftNumberField = keyof typeof bounds;

/** Parses a typed number and limits it to the field's bounds. An invalid text returns the current value. */
export function draftNumber(field: DraftNumberField, typed: string, current: number | null): number {
  const [lowest, highest] = bounds[field];
  const number = numericValue(typed);
  const isDuration = field.startsWith('duration');
  // A field that is still null falls back to 0 for `rir` and to 1 for the others.
  const kept = current ?? (field === 'rir' ? 0 : 1);
  // The negated comparison also catches NaN, which `number < 0` would let through. A duration of 0
  // is refused here, before its lower bound could accept it.
  if (!(number >= 0) || (isDuration && number === 0)) return kept;
  // For `sets`, 25 becomes 10 and 0 becomes 1.
  return Math.min(highest, Math.max(lowest, number));
}
