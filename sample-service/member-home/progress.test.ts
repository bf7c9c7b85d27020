/*
 * Calls a newly opened test service in each test and checks the progress overview where dates meet
 * the edge of a period. The clock starts at 12:30 on Saturday 1 March 2025 in Tehran, as the first
 * test's wait of 6.5 days shows. The fixed dates below are counted from there and have to move
 * with it.
 */
import { DAY, HOUR } from '../days';
import { openTestService } from '../testing/openTestService';

test('a weight measured just after midnight in Tehran counts for the new day and week', async () => {
  const { call, wait } = openTestService();
  // 00:30 on Saturday the 8th in Tehran, but still Friday in UTC.
  wait(6 * DAY + 12 * HOUR);
  const weight = { weight_kg: 65.5, request_id: '7b0c2f4e-5a3d-4c1b-9e8f-0a1b2c3d4e5f' };
  await call('/api/v1/profile/body-measurements', { as: 'both', body: weight });

  // The new week is half an hour old. Dated in UTC, the weight would belong to Friday the 7th and
  // drop out of the range.
  const progress = await call('/api/v1/progress/overview?preset=week&timezone=Asia/Tehran', { as: 'both' });
  expect(progress.body.body_measurements.weight.points).toMatchObject([{ value: 65.5 }]);
  const adherence = await call('/api/v1/nutrition/adherence?start=2025-03-08&end=2025-03-08', { as: 'both' });
  expect(adherence.body.weight_trend).toMatchObject([{ weight_kg: 65.5 }]);
});

const PROGRAM = '/api/v1/progress/overview?preset=current_program';

test.each(['training', 'both', 'finishing'] as const)(
  'sample member %s has the same waist in the profile and in the latest progress point',
  async (as) => {
    const { call } = openTestService();
    const { waist_circumference_cm } = (await call('/api/v1/profile', { as })).body;
    const { waist } = (await call(PROGRAM, { as })).body.body_measurements;
    expect(waist.points.length).toBeGreaterThan(1);
    expect([waist.latest_value, waist.points.at(-1).value]).toEqual([waist_circumference_cm, waist_circumference_cm]);
  },
);

test('a day before the registration only counts if something was eaten on it', async () => {
  const { call } = openTestService();
  const eaten = { entry_date: '2025-02-20', display_name: 'نان', calories: 200, protein_g: null };
  await call('/api/v1/nutrition/tracking/entries/quick', { as: 'waiting', body: eaten });
  // The range starts on 8 February. Of its past days, 24 to 28 February count since the
  // registration and the 20th for its entry: 5 + 1 = 6. Today is left out.
  const { nutrition } = (await call('/api/v1/progress/overview?preset=four_weeks', { as: 'waiting' })).body;
  // She registered five days ago.
  expect(nutrition).toMatchObject({ elapsed_days: 6, logged_days: 1 });
});

test('a session that was moved is counted as such', async () => {
  const { call } = openTestService();
  const { workout } = (await call('/api/v1/program-timeline/today?timezone=Asia/Tehran', { as: 'training' })).body;
  const { id } = workout.today_session ?? workout.next_session;
  // Friday the 7th is the last day of the current week. A later date would leave the range, and
  // the session wouldn't be counted.
  const body = { scheduled_date: '2025-03-07' };
  await call(`/api/v1/workout-cycles/current/sessions/${id}/reschedule`, { as: 'training', body });
  expect((await call(PROGRAM, { as: 'training' })).body.training.rescheduled_sessions).toBe(1);
});

test('a program that is over stays in its last week', async () => {
  const { call, wait } = openTestService();
  wait(100 * DAY);
  // 100 days are more than 14 weeks, so the number has to stop at the last week.
  expect((await call(PROGRAM, { as: 'training' })).body.context.week_number).toBe(8);
});

test('a weekly check-in shows in the progress at once, even before its week ends', async () => {
  const { call, wait } = openTestService();
  wait(4 * DAY);
  const body = {
    sessions_completed: 1,
    perceived_difficulty: 'hard',
    recovery_rating: 'poor',
    has_pain_or_limitation: false,
    pain_follow_up: null,
    note_optional: null,
  };
  await call('/api/v1/workout-cycles/current/weekly-check-in', { as: 'training', method: 'PUT', body });
  const { recovery } = (await call(PROGRAM, { as: 'training' })).body;
  // Four days after 1 March is the 5th. The week ends later, so the check-in is dated today.
  expect(recovery.at(-1)).toMatchObject({ recorded_at: '2025-03-05', recovery: 'poor' });
});
