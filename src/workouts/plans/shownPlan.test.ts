import { exerciseFigures } from './exerciseFigures';
import { shownPlan } from './shownPlan';
import { type WorkoutPlan, type WorkoutPlanExercise } from './workoutPlanRecords';

const plan = (id: string) => ({ id }) as WorkoutPlan;
const [a, b, old] = [plan('a'), plan('b'), plan('old')];
const nothing = {
  active: null,
  pendingId: null,
  pending: undefined,
  generated: undefined,
  selectedId: null,
  selected: undefined,
};

test.each([
  ['nothing', nothing, null, false],
  ['what is still unknown', { ...nothing, active: undefined }, undefined, false],
  ['the active plan', { ...nothing, active: a, pendingId: 'b', pending: b }, a, false],
  ['the waiting plan without an active one', { ...nothing, pendingId: 'b', pending: b }, b, false],
  ['a waiting plan that is still loading', { ...nothing, pendingId: 'b' }, undefined, false],
  ['the plan just made', { ...nothing, active: a, generated: b }, b, false],
  ['an older version', { ...nothing, active: a, selectedId: 'old', selected: old }, old, true],
  [
    'the active plan beside the new one',
    { ...nothing, active: a, generated: b, selectedId: 'a', selected: a },
    a,
    false,
  ],
  ['a linked plan that waits', { ...nothing, active: a, pendingId: 'b', selectedId: 'b', selected: b }, b, false],
])('%s is shown', (_, loaded, expected, historical) => {
  expect(shownPlan(loaded)).toMatchObject({ plan: expected, historical });
});

test('what has been fetched of a new plan is newer than the answer that brought it', () => {
  const fetched = { ...b, status: 'active' };
  expect(shownPlan({ ...nothing, active: fetched, generated: b }).plan).toBe(fetched);
});

test.each([
  [
    { prescription_mode: 'reps', sets: 0, reps_min: 8, reps_max: 12, rest_seconds: 90, rir: 2 },
    ['۰', '۸–۱۲', '۹۰ث', '۲'],
  ],
  [{ prescription_mode: 'reps', reps_max: 10 }, [null, '۱۰–۱۰', null, null]],
  [{ prescription_mode: 'duration', duration_min_seconds: 30 }, [null, '۳۰–۳۰ث', null, null]],
  [{ prescription_mode: 'duration', reps_min: 8 }, [null, null, null, null]],
])('%j is read as %j', (prescription, values) => {
  expect(exerciseFigures(prescription as WorkoutPlanExercise).map(({ value }) => value)).toEqual(values);
});
