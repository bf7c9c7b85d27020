import { exerciseFigures } from './exerciseFigures';
import { shownPlan } from './shownPlan';
import { type WorkoutPlan, type WorkoutPlanExercise } from './workoutPlanRecords';

const plan = (id: string, status: string, days = [{}]) => ({ id, status, days }) as WorkoutPlan;
const active = plan('a', 'active');
const waiting = plan('b', 'pending_review');
const old = plan('old', 'superseded');
const nothing = {
  active: null,
  versions: [],
  pending: undefined,
  generatedId: null,
  selectedId: null,
  selected: undefined,
};
const onlyWaiting = { ...nothing, versions: [waiting, old], pending: waiting };
const both = { ...nothing, active, versions: [waiting, active, old], pending: waiting };

test.each([
  ['nothing', nothing, null, false],
  ['what is still unknown', { ...nothing, active: undefined }, undefined, false],
  ['nothing as long as one may wait for the coach', { ...nothing, versions: undefined }, undefined, false],
  ['the active plan', both, active, false],
  ['nothing in place of an active plan that is not loaded', { ...both, active: undefined }, undefined, false],
  ['a version that has become active since there was none', { ...both, active: null }, active, false],
  [
    'nothing in place of one that the history lists without its days',
    { ...nothing, versions: [plan('a', 'active', [])] },
    undefined,
    false,
  ],
  ['the waiting plan without an active one', onlyWaiting, waiting, false],
  ['a waiting plan that is still loading', { ...onlyWaiting, pending: undefined }, undefined, false],
  ['the plan just made', { ...both, generatedId: 'b' }, waiting, false],
  [
    'the active plan once the coach has turned down the one just made',
    { ...both, versions: [plan('b', 'superseded'), active], pending: undefined, generatedId: 'b' },
    active,
    false,
  ],
  ['an older version', { ...both, selectedId: 'old', selected: old }, old, true],
  [
    'the active plan beside the new one',
    { ...both, generatedId: 'b', selectedId: 'a', selected: active },
    active,
    false,
  ],
  ['a linked plan that waits', { ...both, selectedId: 'b', selected: waiting }, waiting, false],
])('%s is shown', (_, loaded, expected, historical) => {
  expect(shownPlan(loaded)).toMatchObject({ plan: expected, historical });
});

test.each([
  [
    { prescription_mode: 'reps', sets: 0, reps_min: 8, reps_max: 12, rest_seconds: 90, rir: 2 },
    ['۰', '\u200f۸–۱۲', '۹۰ث', '۲'],
  ],
  [{ prescription_mode: 'reps', reps_max: 10 }, [null, '\u200f۱۰–۱۰', null, null]],
  [{ prescription_mode: 'duration', duration_min_seconds: 30 }, [null, '\u200f۳۰–۳۰ث', null, null]],
  [{ prescription_mode: 'duration', reps_min: 8 }, [null, null, null, null]],
])('%j is read as %j', (prescription, values) => {
  expect(exerciseFigures(prescription as WorkoutPlanExercise).map(({ value }) => value)).toEqual(values);
});
