/*
 * Tests two pure functions with tables: `shownPlan`, which picks the plan to display from what has
 * loaded so far, and `exerciseFigures`, which formats a prescription. In the first table null
 * means that there is no plan, while undefined means that it is not known yet.
 */
import { exerciseFigures } from './exerciseFigures';
import { shownPlan } from './shownPlan';
import { type WorkoutPlan, type WorkoutPlanExercise } from './workoutPlanRecords';

/**
 * One empty day is the default because a plan without days counts as not fully loaded. The cast
 * allows leaving out the other fields.
 */
const plan = (id: string, status: string, days = [{}]) =>
  ({ id, status, is_active: status === 'active', days }) as WorkoutPlan;
const active = plan('a', 'active');
const waiting = plan('b', 'pending_review');
const old = plan('old', 'superseded');
/**
 * The starting point for the cases: everything has loaded and nothing was found. Each case
 * overrides just what it is about.
 */
const nothing = {
  active: null,
  versions: [],
  pending: undefined,
  generatedId: null,
  selectedId: null,
  selected: undefined,
};
const onlyWaiting = { ...nothing, versions: [waiting, old], pending: waiting };
/**
 * Here the history lists the active plan too, so it can stand in when `active` itself is null.
 */
const both = { ...nothing, active, versions: [waiting, active, old], pending: waiting };

test.each([
  ['null without any plan', nothing, null, false],
  ['undefined while the active plan is loading', { ...nothing, active: undefined }, undefined, false],
  ['undefined while the history is loading', { ...nothing, versions: undefined }, undefined, false],
  ['the active plan rather than the pending one', both, active, false],
  ['no pending plan while the active one is loading', { ...both, active: undefined }, undefined, false],
  ['the active plan of the history if there was none before', { ...both, active: null }, active, false],
  [
    'undefined while the active plan of the history lacks its days',
    { ...nothing, versions: [plan('a', 'active', [])] },
    undefined,
    false,
  ],
  [
    'null if the active plan of the history has ended',
    { ...nothing, versions: [{ ...plan('a', 'active', []), is_active: false }] },
    null,
    false,
  ],
  ['the pending plan if there is no active one', onlyWaiting, waiting, false],
  ['undefined while the pending plan is loading', { ...onlyWaiting, pending: undefined }, undefined, false],
  ['the plan just generated', { ...both, generatedId: 'b' }, waiting, false],
  [
    'the active plan once the coach has rejected the generated one',
    { ...both, versions: [plan('b', 'superseded'), active], pending: undefined, generatedId: 'b' },
    active,
    false,
  ],
  ['a selected old version, as historical', { ...both, selectedId: 'old', selected: old }, old, true],
  [
    'the selected active plan instead of the generated one',
    { ...both, generatedId: 'b', selectedId: 'a', selected: active },
    active,
    false,
  ],
  ['a selected pending plan', { ...both, selectedId: 'b', selected: waiting }, waiting, false],
])('returns %s', (_, loaded, expected, historical) => {
  // `toMatchObject` ignores further fields of the result, so the cases name just the plan and
  // whether it is historical.
  expect(shownPlan(loaded)).toMatchObject({ plan: expected, historical });
});

// The zero sets must appear as a digit, not as an empty column. The last case has repetitions in a
// timed prescription, which are ignored, so its range stays null.
test.each([
  [
    { prescription_mode: 'reps', sets: 0, reps_min: 8, reps_max: 12, rest_seconds: 90, rir: 2 },
    ['۰', '\u200f۸–۱۲', '۹۰ث', '۲'],
  ],
  [{ prescription_mode: 'reps', reps_max: 10 }, [null, '\u200f۱۰–۱۰', null, null]],
  [{ prescription_mode: 'duration', duration_min_seconds: 30 }, [null, '\u200f۳۰–۳۰ث', null, null]],
  [{ prescription_mode: 'duration', reps_min: 8 }, [null, null, null, null]],
])('the prescription %j is shown as %j', (prescription, values) => {
  // Compares the values by position, which also fixes the order of the columns; the labels are not
  // checked.
  expect(exerciseFigures(prescription as WorkoutPlanExercise).map(({ value }) => value)).toEqual(values);
});
