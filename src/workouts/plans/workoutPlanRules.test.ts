/*
 * Checks the plan rules, mostly with tables whose rows pair an input with the expected result.
 */
import { ApiError, TransportError } from '@/core/errors/apiError';
import { type WorkoutPlan } from './workoutPlanRecords';
import {
  classifyWorkoutGenerationError,
  findPendingWorkoutPlanId,
  getUserVisibleWorkoutWarnings,
  getWorkoutDayDisplayTitle,
  getWorkoutPlanSummaryStatus,
  isWorkoutPlanExecutable,
  workoutPlanAverageDuration,
  workoutPlanPdfFilename,
} from './workoutPlanRules';

type ReviewState = NonNullable<WorkoutPlan['coach_review']>['state'];

/**
 * Contains little more than the fields that the rules read. The id equals the status, so two plans
 * with the same status need an override to be told apart.
 */
const plan = (status: string, state?: ReviewState) =>
  ({ id: status, status, coach_review: state && { state }, days: [] }) as unknown as WorkoutPlan;

// A rejected review leaves an active plan executable; a pending one doesn't. The last row shows
// that `historical` outranks the status.
test.each([
  [plan('active'), false, 'active', true],
  [plan('active', 'coach_approved'), false, 'active', true],
  [plan('active', 'coach_rejected'), false, 'active', true],
  [plan('active', 'pending_coach_review'), false, 'pending', false],
  [plan('pending_review'), false, 'pending', false],
  [plan('failed'), false, 'inactive', false],
  [plan('superseded'), false, 'inactive', false],
  [plan('active'), true, 'inactive', false],
])('the plan %j, historical: %s, has the status %s', (shown, historical, status, isExecutable) => {
  expect(getWorkoutPlanSummaryStatus(shown, historical)).toBe(status);
  expect(isWorkoutPlanExecutable(shown, historical)).toBe(isExecutable);
});

// Two plans match here, and the first in the list wins: the history is taken to be sorted newest
// first.
test('the newest plan that waits for a coach is the pending one', () => {
  expect(findPendingWorkoutPlanId([])).toBeNull();
  expect(
    findPendingWorkoutPlanId([plan('active'), { ...plan('pending_review'), id: 'b' }, plan('pending_review')]),
  ).toBe('b');
});

// (30 + 45) / 2 is 37.5, which rounds up to 38.
test('the average session duration is rounded, and null without days', () => {
  const days = [30, 45].map((estimated_duration_minutes) => ({ estimated_duration_minutes }));
  expect(workoutPlanAverageDuration({ days } as WorkoutPlan)).toBe(38);
  expect(workoutPlanAverageDuration(plan('active'))).toBeNull();
});

test('warnings with an unknown code are hidden', () => {
  expect(getUserVisibleWorkoutWarnings(null)).toEqual([]);
  expect(getUserVisibleWorkoutWarnings(['NEW_ONE', 'SESSION_DURATION_EXTENDED_TO_PRESERVE_CORE'])).toHaveLength(1);
});

// `روز۳` lacks the space before the number and `day` the capital letter, so both titles stay
// whole.
test.each([
  ['روز ۳: پا', '', 'پا'],
  ['', 'Day 2 : Legs', 'Legs'],
  ['روز۳: پا', '', 'روز۳: پا'],
  ['', 'day 2: Legs', 'day 2: Legs'],
])('a day called %j and %j is shown as %j', (title_fa, title_en, shown) => {
  expect(getWorkoutDayDisplayTitle({ title_fa, title_en })).toBe(shown);
});

// The six Persian letters of the last row become a single dash, while an empty id becomes `plan`.
test.each([
  ['abc-123', 'abc-123'],
  ['a/b c', 'a-b-c'],
  ['', 'plan'],
  ['برنامه', '-'],
])('the PDF of the plan %j has %j in its name', (id, part) => {
  expect(workoutPlanPdfFilename(id)).toBe(`korvanta-workout-plan-${part}.pdf`);
});

// The two 500-like cases differ by type: an `ApiError` with a code is unsupported, a
// `TransportError` has merely failed.
test.each([
  [new ApiError(429, '429', undefined, 'WORKOUT_GENERATION_COOLDOWN'), 'cooldown'],
  [new ApiError(409, '409'), 'in_progress'],
  [new ApiError(422, '422'), 'unsupported'],
  [new ApiError(500, '500', undefined, 'INTERNAL_SERVER_ERROR'), 'unsupported'],
  [new TransportError('timeout', 'id'), 'failed'],
])('a generation that fails with %p is classified as %s', (failure, kind) => {
  expect(classifyWorkoutGenerationError(failure)).toBe(kind);
});
