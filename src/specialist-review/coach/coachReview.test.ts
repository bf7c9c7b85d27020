/*
 * Tests the coach's review desk from the draft edits up to the API. The first test runs a case
 * through the sample service with two signed-in coaches, and each step uses the reply of an
 * earlier one. The others call the pure functions directly on small drafts that `ofDays` builds
 * from an empty one. Where an edit must be refused, some tests use `toBe`, because getting the
 * same object back is part of the contract.
 */
import { ApiError, TransportError } from '@/core/errors/apiError';
import { createSampleService } from '../../../sample-service/sampleService';
import { signInWithApp } from '../../../sample-service/testing/signInWithApp';
import {
  addDay,
  addExercise,
  updateExercise,
  draftNumber,
  moveDay,
  moveExercise,
  removeDay,
  removeExercise,
  updateExerciseSelection,
} from './coachDraft';
import { createCoachWorkoutReviewApi } from './coachReviewApi';
import { type ReviewExerciseOption, type WorkoutReviewDraft } from './coachReviewRecords';
import {
  closedCaseVersion,
  coachReviewErrorMessage,
  coachReviewStatusLabel,
  getCoachDraft,
  isCoachReviewReadOnly,
} from './coachReviewRules';

/**
 * The id also serves as both names, and the mode is `reps` unless `change` says otherwise.
 */
const option = (id: string, change: Partial<ReviewExerciseOption> = {}): ReviewExerciseOption => ({
  id,
  name_fa: id,
  name_en: id,
  prescription_mode: 'reps',
  duration_min_seconds: null,
  duration_max_seconds: null,
  ...change,
});
const squat = option('squat');
/**
 * Its durations stay null, so adding it has to use the default seconds.
 */
const plank = option('plank', { prescription_mode: 'duration' });

const empty: WorkoutReviewDraft = { coach_note: null, days: [], expected_revision: 1 };
/**
 * Builds the days through `addDay`, so each has one squat and the usual numbers and titles.
 */
const ofDays = (count: number) =>
  Array.from({ length: count }).reduce<WorkoutReviewDraft>((draft) => addDay(draft, squat), empty);

test('a coach can claim, edit and submit a case, but another coach or an old revision is refused', async () => {
  // Both coaches sign in to this one service; otherwise the second couldn't run into the first
  // one's claim.
  const service = createSampleService({ log: () => {} });
  const desk = createCoachWorkoutReviewApi((await signInWithApp(service.fetch, 'coach')).request);
  const other = createCoachWorkoutReviewApi((await signInWithApp(service.fetch, 'secondCoach')).request);
  const waiting = (await desk.list('pending')).find(({ status }) => status === 'pending')!;
  const claimed = await desk.claim(waiting.id);
  expect(claimed.status).toBe('claimed');
  await expect(other.claim(waiting.id)).rejects.toMatchObject({ code: 'REVIEW_ALREADY_CLAIMED' });

  // Starts from the claimed case, because its draft carries the revision that the save has to
  // name.
  const draft = addExercise(getCoachDraft(claimed), 0, claimed.exercise_options[0]!);
  const saved = await desk.saveDraft(waiting.id, { ...draft, coach_note: 'آرام شروع کن' });
  // `toMatchObject` allows the saved days to have more fields than the ones sent.
  expect(saved.draft?.days).toMatchObject(draft.days);
  // `draft` still names the revision from before the save, so sending it again must fail.
  await expect(desk.saveDraft(waiting.id, draft)).rejects.toMatchObject({ code: 'STALE_DRAFT_REVISION' });
  // Submitting needs the revision from the save's reply, not the one from the claim.
  expect((await desk.submitForMember(waiting.id, saved.draft_revision)).status).toBe('awaiting_member_acceptance');
});

test('a draft keeps between one and six days, each between one and ten exercises', () => {
  expect(ofDays(1).days).toMatchObject([{ day_number: 1, title_fa: 'روز تمرین ۱', title_en: 'Workout day 1' }]);
  const full = ofDays(6);
  expect([addDay(full, squat), removeDay(ofDays(1), 0).days.length]).toEqual([full, 1]);
  let day = ofDays(1);
  // The day already has one exercise, so nine of the twelve additions succeed and the last three
  // change nothing.
  for (let count = 0; count < 12; count++) day = addExercise(day, 0, squat);
  expect(day.days[0]!.exercises.map(({ order_index }) => order_index)).toEqual([1, 2, 3, 4, 5, 6, 7, 8, 9, 10]);
  expect(removeExercise(ofDays(1), 0, 0)).toEqual(ofDays(1));
  // There is no day at index 5, so the same draft must come back.
  expect(addExercise(day, 5, squat)).toBe(day);
});

test('days and exercises are renumbered when they are moved', () => {
  // Moves the third day to second place. The numbers follow the new order, while the titles stay
  // with their days.
  const days = moveDay(ofDays(3), 2, -1).days;
  expect(days.map(({ day_number, title_en }) => [day_number, title_en])).toEqual([
    [1, 'Workout day 1'],
    [2, 'Workout day 3'],
    [3, 'Workout day 2'],
  ]);
  const draft = addExercise(ofDays(1), 0, plank);
  // The only day can't move up and the last exercise can't move down.
  expect([moveDay(draft, 0, -1), moveExercise(draft, 0, 1, 1)]).toEqual([draft, draft]);
  const exercises = moveExercise(draft, 0, 1, -1).days[0]!.exercises;
  expect(exercises.map(({ exercise_id, order_index }) => [exercise_id, order_index])).toEqual([
    ['plank', 1],
    ['squat', 2],
  ]);
});

test('a timed exercise is prescribed in seconds, a counted one in repetitions', () => {
  const timed = { reps_min: null, rir: null, duration_min_seconds: 30, duration_max_seconds: 60 };
  expect(addExercise(ofDays(1), 0, plank).days[0]!.exercises[1]).toMatchObject(timed);
  // Sets a value other than the default 8, so that an unwanted reset would show.
  const weighed = updateExercise(ofDays(1), 0, 0, { reps_min: 5 });
  expect(updateExerciseSelection(weighed, 0, 0, squat)).toBe(weighed);
  const chosen = updateExerciseSelection(weighed, 0, 0, plank);
  // Choosing an exercise copies the option's missing duration as null, while adding the same one
  // gives 30 seconds. The sets survive the change.
  expect(chosen.days[0]!.exercises[0]).toMatchObject({ reps_min: null, duration_min_seconds: null, sets: 3 });
  expect(updateExerciseSelection(chosen, 0, 0, squat).days[0]!.exercises[0]).toMatchObject({
    reps_min: 8,
    reps_max: 12,
    rir: 2,
  });
});

// Each row holds the field, the typed text, the current value and the expected result. The rows
// cover both bounds, Persian digits with a thousands separator, and texts that must leave the
// current value in place.
test.each([
  ['sets', '', 3, 1],
  ['sets', '۲۵', 3, 10],
  ['rest_seconds', '900', 90, 600],
  ['rir', '7', 2, 5],
  ['rir', 'x', null, 0],
  ['reps_max', '-5', 12, 12],
  ['duration_max_seconds', '۱٬۲۰۰', 30, 1200],
  ['duration_min_seconds', '0', 30, 30],
  ['duration_max_seconds', '۴۵', 30, 45],
] as const)('%s: "%s" typed over %s gives %d', (field, typed, current, expected) => {
  expect(draftNumber(field, typed, current)).toBe(expected);
});

test('a case can be edited only while it is open and the coach is online', () => {
  expect(
    ['rejected', 'member_changes_requested', 'claimed'].map((status) => isCoachReviewReadOnly(status, false)),
  ).toEqual([false, false, false]);
  // A claimed case becomes read-only through the second argument alone, a superseded one through
  // its status.
  expect([isCoachReviewReadOnly('claimed', true), isCoachReviewReadOnly('superseded', false)]).toEqual([true, true]);
  // Every plain object inherits `toString`, so a simple lookup in a label table would find a
  // function here.
  expect(coachReviewStatusLabel('toString')).toBeUndefined();
});

test('an API error has the error catalogue’s text, and a lost connection the desk’s own', () => {
  const refusal = new ApiError(409, 'stale', undefined, 'STALE_DRAFT_REVISION');
  // Both carry the same code, but only the `ApiError` gets the catalogue's text.
  expect(coachReviewErrorMessage(refusal)).not.toBe(coachReviewErrorMessage({ code: 'STALE_DRAFT_REVISION' }));
  expect(coachReviewErrorMessage(new TransportError('offline'))).toMatch(/^عملیات بازبینی انجام نشد/);
});

test('each closed case has its own label, and an open one has none', () => {
  expect(['approved', 'awaiting_member_acceptance', 'superseded', 'claimed'].map(closedCaseVersion)).toEqual([
    'نسخه تأییدشده',
    'پیشنهاد ارسال‌شده برای کاربر',
    'بایگانی‌شده',
    undefined,
  ]);
});
