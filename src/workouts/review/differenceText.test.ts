/*
 * Checks how the old and new values of a plan change turn into display text. One table pairs a
 * change type and a value with the expected text, and a second test covers the fallbacks for
 * unknown change types.
 */
import { type WorkoutPlan } from '../plans/workoutPlanRecords';
import { changeLabel, changeTypeOf, formatDifferenceValue } from './differenceText';

/**
 * The first day has no exercises, so finding `squat` needs a search beyond day one. The cast
 * allows a plan with only the fields that the name lookup reads.
 */
const plan = {
  days: [{ exercises: [] }, { exercises: [{ exercise: { id: 'squat', name_fa: 'اسکوات' } }] }],
} as unknown as WorkoutPlan;

test.each([
  ['rest_changed', 90, '۹۰ ثانیه'],
  ['sets_changed', 4, '۴'],
  ['exercise_changed', 'squat', 'اسکوات'],
  ['exercise_changed', 'unknown', 'unknown'],
  ['exercise_removed', { exercise_id: 'squat' }, 'اسکوات'],
  ['exercise_removed', null, '—'],
  ['exercise_added', {}, 'حرکت'],
  ['reps_range_changed', { min: 8, max: 12 }, '۸–۱۲ تکرار'],
  ['reps_range_changed', { min: 8 }, '{"min":8}'],
  ['prescription_changed', { mode: 'duration' }, 'زمانی'],
  ['prescription_changed', { mode: 'time' }, 'تکراری'],
  ['notes_changed', { fa: null }, 'بدون یادداشت'],
  ['day_added', { title_fa: '' }, 'روز'],
  ['rir_changed', { rir: 2 }, '{"rir":2}'],
  ['sets_changed', false, 'false'],
  ['sets_changed', [3], '[3]'],
])('the %s value %j is shown as %s', (changeType, value, text) => {
  expect(formatDifferenceValue(value, changeType, plan)).toBe(text);
});

test('an unknown change type is its own label', () => {
  expect([changeTypeOf(null), changeLabel('tempo_changed'), changeLabel('rir_changed')]).toEqual([
    'change',
    'tempo_changed',
    'RIR',
  ]);
});
