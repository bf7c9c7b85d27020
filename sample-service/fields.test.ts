/*
 * Sends one profile change in which each field is wrong in its own way, and compares the full list
 * of errors. The comparison also fixes their order: the unknown nickname comes last although it is
 * sent first.
 */
import { openTestService } from './testing/openTestService';

test('a 422 names each invalid field once, with a code and a message', async () => {
  const { call } = openTestService();
  // Some values are only just wrong. 2001 was no leap year, so the date has the right form but
  // doesn't exist. An emoji takes two UTF-16 units, so 41 of them count as 82 and exceed the limit
  // of 80.
  const change = {
    nickname: 'سارا',
    birth_date: '2001-02-29',
    current_weight_kg: '80',
    display_name: '😀'.repeat(41),
    fitness_goal: 'Lose weight',
    height_cm: 1e20,
    training_days_per_week: '3',
    preferred_weekdays: 'saturday',
    priority_muscles: [],
    training_cautions: ['knee', 7],
  };
  const { status, body } = await call('/api/v1/profile', { method: 'PATCH', as: 'training', body: change });
  expect([status, body.fields]).toEqual([
    422,
    [
      { field: 'birth_date', code: 'date', message: 'A real date expected' },
      { field: 'current_weight_kg', code: 'float_type', message: 'Number expected' },
      { field: 'display_name', code: 'string_too_long', message: 'At most 80 characters expected' },
      { field: 'fitness_goal', code: 'string_pattern_mismatch', message: 'Unexpected form' },
      { field: 'height_cm', code: 'less_than_equal', message: 'At most 230 expected' },
      { field: 'training_days_per_week', code: 'int_type', message: 'Whole number expected' },
      { field: 'preferred_weekdays', code: 'list_type', message: 'List expected' },
      { field: 'priority_muscles', code: 'too_short', message: 'At least 1 items expected' },
      {
        field: 'training_cautions.1',
        code: 'enum',
        message: 'One of lower_back, knee, shoulder, neck, wrist, other expected',
      },
      { field: 'nickname', code: 'extra_forbidden', message: 'Unknown field' },
    ],
  ]);
});
