/*
 * Checks the notification routes from outside, through requests to a test service. One test covers
 * refused input, the other compares the training reminders in the inbox with the workout plan that
 * they should follow.
 */
import { expectRefusals, openTestService } from '../testing/openTestService';

const preferencesPath = '/api/v1/notifications/preferences';

test('unknown inbox cursors, and preferences that include updated_at, are refused', async () => {
  // The preferences go back exactly as they were read, so `updated_at` is the one field that the
  // refusal names.
  const { body: preferences } = await openTestService().call(preferencesPath, { as: 'training' });
  await expectRefusals([
    {
      path: preferencesPath,
      method: 'PUT',
      as: 'training',
      body: preferences,
      status: 422,
      code: 'VALIDATION_ERROR',
      fields: ['updated_at'],
    },
    {
      path: '/api/v1/notifications/inbox?before=gone',
      as: 'training',
      status: 422,
      code: 'VALIDATION_ERROR',
      fields: ['before'],
    },
  ]);
});

test("the reminders name the sessions of the member's cycle up to today's", async () => {
  const { call } = openTestService();
  const read = async (path: string) => (await call(`/api/v1/${path}`, { as: 'training' })).body;
  const newest = await read('notifications/inbox');
  const older = await read(`notifications/inbox?before=${encodeURIComponent(newest.older_cursor)}`);
  const reminders = [...newest.items, ...older.items].filter(({ event_type: type }) => type === 'training_reminder');

  const { workout } = await read('program-timeline/today?timezone=Asia/Tehran');
  const { days } = await read('workout-plans/active');
  const { scheduled_date, session_number, title_fa, week_number } = workout.today_session;
  // In week 2 of a plan with 3 days, session 2 gives (2 - 1) * 3 + 2 = 5 titles. The fifth has
  // index 4, and 4 % 3 picks `days[1]`.
  const count = (week_number - 1) * days.length + session_number;
  const titles = Array.from({ length: count }, (_, index) => days[index % days.length].title_fa);
  expect(titles.at(-1)).toBe(title_fa);
  // The inbox lists the newest first, so the titles are reversed to match.
  expect(reminders.map(({ payload }) => payload.body)).toEqual(titles.toReversed());
  const dates = reminders.map(({ created_at }) => created_at.slice(0, 10));
  expect([dates[0], dates.at(-1)]).toEqual([scheduled_date, workout.start_date]);
});
