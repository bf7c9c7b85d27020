/*
 * Tests workout plans, their reviews and the cycles through the HTTP routes, with the sample
 * members as callers. One table covers the refusals; the other tests follow a plan from generation
 * to acceptance, and a cycle from its first session to its end. Each of those opens its own
 * service and moves time forward with `wait`, so leases, overdue sessions and weekdays can be
 * checked without real delays.
 */
import { preferredWeekdays } from '@/core/profile/profileOptions';
import { type WorkoutPlan } from '@/workouts/plans/workoutPlanRecords';
import { DAY, MINUTE } from '../days';
import { people } from '../people';
import { planIds } from '../lives/planIds';
import { expectRefusals, openTestService } from '../testing/openTestService';

const PLANS = '/api/v1/workout-plans';
const CYCLE = '/api/v1/workout-cycles/current';
const TODAY = '/api/v1/program-timeline/today?timezone=Asia/Tehran';

const idsOf = (person: 'training' | 'both' | 'waiting', index = 0) => planIds('workout', people[person].id, index);
/**
 * `both` has several plans; index 2 picks the one whose review is still unclaimed, which
 * `pendingCase` relies on.
 */
const [training, both, waiting] = [idsOf('training'), idsOf('both', 2), idsOf('waiting')];
const proposal = `/api/v1/workout-reviews/${waiting.reviewId}`;
const pendingCase = `/api/v1/coach/workout-reviews/${both.reviewId}`;
/**
 * Valid as it stands, so the refusal below that overrides one field can only be caused by that
 * field.
 */
const checkIn = {
  sessions_completed: 3,
  perceived_difficulty: 'hard',
  recovery_rating: 'good',
  has_pain_or_limitation: false,
  pain_follow_up: null,
  note_optional: null,
};
const start = { start_date: '2025-03-01', timezone: 'Asia/Tehran', workout_plan_id: training.planId };

// Each entry names a request, who sends it and the expected refusal. The entries are built to fail
// for a single reason: `both` sends the right revision 2 for someone else's proposal and gets a
// 404, while its owner sends revision 1 and gets a conflict. Likewise, `training` can't start a
// cycle because one is already running, and `waiting` can't because the plan isn't approved yet.
test('plan, review and cycle requests are refused if invalid, without access or in the wrong state', () =>
  expectRefusals([
    { path: `${PLANS}/generate`, method: 'POST', as: 'newcomer', status: 422, code: 'PROFILE_INCOMPLETE' },
    { path: `${PLANS}/active`, as: 'waiting', status: 404, code: 'WORKOUT_ACTIVE_PLAN_NOT_FOUND' },
    { path: `${PLANS}/${both.planId}`, as: 'training', status: 404, code: 'WORKOUT_PLAN_NOT_FOUND' },
    {
      path: `${PLANS}/${training.planId}`,
      method: 'DELETE',
      as: 'training',
      status: 409,
      code: 'WORKOUT_PLAN_DELETE_FAILED',
    },
    {
      path: '/api/v1/program-timeline/today',
      as: 'training',
      status: 422,
      code: 'VALIDATION_ERROR',
      fields: ['timezone'],
    },
    { path: '/api/v1/workout-reviews/current', as: 'training', status: 404, code: 'REVIEW_NOT_FOUND' },
    {
      path: `${proposal}/accept`,
      as: 'waiting',
      body: { expected_revision: 1 },
      status: 409,
      code: 'STALE_DRAFT_REVISION',
    },
    { path: `${proposal}/accept`, as: 'both', body: { expected_revision: 2 }, status: 404, code: 'REVIEW_NOT_FOUND' },
    {
      path: `${proposal}/reject`,
      as: 'waiting',
      body: { expected_revision: 2, explanation: ' ' },
      status: 422,
      code: 'REVIEW_EXPLANATION_REQUIRED',
    },
    { path: '/api/v1/coach/workout-reviews?view=mine', as: 'training', status: 403, code: 'COACH_ROLE_REQUIRED' },
    {
      path: `/api/v1/coach/workout-reviews/${training.reviewId}`,
      as: 'secondCoach',
      status: 403,
      code: 'SPECIALIST_RELATIONSHIP_REQUIRED',
    },
    { path: `${pendingCase}/renew`, method: 'POST', as: 'coach', status: 409, code: 'REVIEW_NOT_CLAIMED' },
    {
      path: '/api/v1/workout-cycles/start',
      as: 'training',
      body: start,
      status: 409,
      code: 'WORKOUT_CYCLE_ALREADY_STARTED',
    },
    {
      path: '/api/v1/workout-cycles/start',
      as: 'waiting',
      body: { ...start, workout_plan_id: waiting.planId },
      status: 409,
      code: 'WORKOUT_PLAN_NOT_EXECUTABLE',
    },
    { path: CYCLE, as: 'waiting', status: 404, code: 'WORKOUT_ACTIVE_CYCLE_NOT_FOUND' },
    {
      path: `${CYCLE}/sessions/none/complete`,
      method: 'POST',
      as: 'training',
      status: 404,
      code: 'WORKOUT_SESSION_NOT_FOUND',
    },
    { path: `${CYCLE}/weekly-check-in`, as: 'training', status: 404, code: 'WORKOUT_WEEKLY_CHECKIN_NOT_FOUND' },
    {
      path: `${CYCLE}/weekly-check-in`,
      method: 'PUT',
      as: 'training',
      body: { ...checkIn, has_pain_or_limitation: true },
      status: 422,
      code: 'WORKOUT_CHECKIN_INVALID',
      fields: ['pain_follow_up'],
    },
    {
      path: `${CYCLE}/completion-feedback`,
      method: 'PUT',
      as: 'training',
      body: {
        overall_difficulty: 'hard',
        overall_recovery: 'good',
        overall_satisfaction: 'satisfied',
        strength_progress: 'improved',
        muscle_progress: 'improved',
        endurance_progress: 'improved',
        energy_progress: 'improved',
        performance_changes: null,
        pain_or_limitation_feedback: null,
        note_optional: null,
      },
      status: 409,
      code: 'WORKOUT_CYCLE_NOT_COMPLETE',
    },
  ]));

test('a generated plan becomes active as the coach edited it, once the member accepts the review', async () => {
  const { call, wait } = openTestService();
  const patch = { training_days_per_week: 2, preferred_weekdays: [0, 3] };
  await call('/api/v1/profile', { method: 'PATCH', as: 'both', body: patch });
  // The same key returns the same plan. Without a key the request counts as a new one and runs
  // into the cooldown.
  const key = { 'Idempotency-Key': 'generation-1' };
  const { plan } = (await call(`${PLANS}/generate`, { method: 'POST', as: 'both', headers: key })).body;
  const again = await call(`${PLANS}/generate`, { method: 'POST', as: 'both', headers: key });
  expect(again.body.plan.id).toBe(plan.id);
  expect((await call(`${PLANS}/generate`, { method: 'POST', as: 'both' })).body.code).toBe(
    'WORKOUT_GENERATION_COOLDOWN',
  );
  const history: WorkoutPlan[] = (await call(`${PLANS}/history`, { as: 'both' })).body;
  // The newest plan comes first. Only one plan is pending, so generating has closed the case that
  // was open before, while the active plan stays active until the new one is accepted.
  expect(history.map(({ status }) => status)).toEqual(['pending_review', 'superseded', 'active', 'superseded']);

  const talk = `/api/v1/program-conversations/workout/by-plan/${plan.id}`;
  // The conversation about a plan opens only once a coach has claimed its review, as the second
  // check after the claim shows.
  expect((await call(talk, { as: 'both' })).body.available).toBe(false);
  // A plan record doesn't carry its review id, so the test takes it from the coach's latest
  // notification.
  const { review_id } = (await call('/api/v1/notifications/inbox', { as: 'coach' })).body.items[0].payload.data;
  const path = `/api/v1/coach/workout-reviews/${review_id}`;
  const claimed = (await call(`${path}/claim`, { method: 'POST', as: 'coach' })).body;
  expect((await call(talk, { as: 'both' })).body.available).toBe(true);
  expect((await call(`${path}/claim`, { method: 'POST', as: 'secondCoach' })).body.code).toBe('REVIEW_ALREADY_CLAIMED');

  const [firstDay, ...otherDays] = claimed.draft.days;
  // Renames the first day and keeps only its first exercise. These are the only edits, which is
  // why the summary below must hold one title change followed by nothing but removed exercises.
  const days = [{ ...firstDay, title_fa: 'روز تازه', exercises: firstDay.exercises.slice(0, 1) }, ...otherDays];
  const draft = { coach_note: 'آرام شروع کن.', days, expected_revision: claimed.draft_revision };
  const saved = (await call(`${path}/draft`, { method: 'PUT', as: 'coach', body: draft })).body;
  // The first save has raised the revision, so sending the same body again is based on an outdated
  // draft.
  expect((await call(`${path}/draft`, { method: 'PUT', as: 'coach', body: draft })).body.code).toBe(
    'STALE_DRAFT_REVISION',
  );
  // One minute longer than `COACH_LEASE`, so the claim has run out and submitting is refused.
  wait(11 * MINUTE);
  const decision = { expected_revision: saved.draft_revision };
  expect((await call(`${path}/submit`, { as: 'coach', body: decision })).body.code).toBe('REVIEW_LEASE_EXPIRED');
  // Claiming again is enough to go on: the saved draft and its revision have survived the lapse,
  // so the same `decision` is now accepted. It also serves for the member's acceptance, because
  // submitting doesn't change the revision.
  await call(`${path}/claim`, { method: 'POST', as: 'coach' });
  await call(`${path}/submit`, { as: 'coach', body: decision });

  const review = (await call('/api/v1/workout-reviews/current', { as: 'both' })).body;
  expect(review).toMatchObject({ status: 'awaiting_member_acceptance', coach_note: draft.coach_note });
  // The title change comes first because `planDifferences` compares the title of a day before its
  // exercises.
  expect(review.difference_summary[0].change_type).toBe('day_title_changed');
  expect(
    new Set(review.difference_summary.slice(1).map(({ change_type }: { change_type: string }) => change_type)),
  ).toEqual(new Set(['exercise_removed']));
  await call(`/api/v1/workout-reviews/${review.id}/accept`, { as: 'both', body: decision });
  const active = (await call(`${PLANS}/active`, { as: 'both' })).body;
  expect(active).toMatchObject({ id: plan.id, coach_review: { state: 'coach_approved' } });
  // Shows that the member now follows the coach's version and not the generated days.
  expect(active.days[0].exercises).toHaveLength(1);
  // Accepting a plan doesn't start a cycle; the member still has to do that.
  expect((await call(TODAY, { as: 'both' })).body.workout.state).toBe('ready_to_start');
});

test('a session can be completed once, skipped or moved, and the end of the cycle asks for feedback', async () => {
  const { call, signIn, wait } = openTestService();
  let token = await signIn('training');
  // Signs in again after each jump, so that later calls don't depend on a token issued days
  // earlier. The helpers below read `token` when they are called and so use the new one.
  const pass = async (days: number) => {
    wait(days * DAY);
    token = await signIn('training');
  };
  const today = async () => (await call(TODAY, { token })).body.workout;
  // Returns the error code of a refusal. A successful action has no body, so `undefined` means
  // that it worked.
  const act = async (id: string, action: string, body?: object) =>
    (await call(`${CYCLE}/sessions/${id}/${action}`, { method: 'POST', token, body })).body?.code;

  const { state, today_session: session, next_session: next } = await today();
  expect(state).toBe('workout_today');
  // A session planned for a later day can't be completed yet.
  expect(await act(next.id, 'complete')).toBe('WORKOUT_SESSION_NOT_ACTIONABLE');
  // Two sessions can't share a date, so moving today's session onto the day of the next one is
  // refused.
  expect(await act(session.id, 'reschedule', { scheduled_date: next.scheduled_date })).toBe(
    'WORKOUT_SESSION_DATE_CONFLICT',
  );
  expect(await act(session.id, 'complete')).toBeUndefined();
  expect(await act(session.id, 'complete')).toBe('WORKOUT_SESSION_ALREADY_FINISHED');
  expect((await today()).state).toBe('completed_today');

  await pass(2);
  // The date of the next session has passed without any action, so that same session is now the
  // overdue one.
  expect(await today()).toMatchObject({ state: 'overdue', overdue_session: next });
  // Takes today's date from the service, which knows the moved clock and the time zone, instead of
  // working it out here.
  const { local_date } = (await call(TODAY, { token })).body;
  expect(await act(next.id, 'reschedule', { scheduled_date: local_date })).toBeUndefined();
  expect(await today()).toMatchObject({ state: 'workout_today', today_session: { id: next.id } });
  expect(await act(next.id, 'skip')).toBeUndefined();
  // A skipped session leaves a rest day, not a completed one.
  expect((await today()).state).toBe('rest_day');

  expect((await call(`${CYCLE}/completion-feedback`, { token })).body.is_due).toBe(false);
  // Goes past the last session, so all those still open are overdue. The timeline names one at a
  // time; each skip brings up the next, until none is left and the cycle counts as completed.
  await pass(60);
  for (let open = await today(); open.state === 'overdue'; open = await today())
    await act(open.overdue_session.id, 'skip');
  expect((await today()).state).toBe('cycle_completed');
  expect((await call(`${CYCLE}/completion-feedback`, { token })).body).toMatchObject({
    is_due: true,
    feedback: null,
  });
});

// Weekdays are counted from Saturday as 0, and the plan has three days. In the first case, 0, 2
// and 5 are Saturday, Monday and Thursday, so the first session after the start falls on Thursday
// the 6th. With four chosen days, the first three from the start are used each week, and Monday
// the 10th stays free. With only Sunday and Thursday chosen, Tuesday is added as the third day.
test.each([
  { chosen: [0, 2, 5], dates: ['06', '08', '10', '13', '15', '17'], case: 'if the plan has as many days' },
  { chosen: [0, 2, 4, 5], dates: ['05', '06', '08', '12', '13', '15'], case: 'if the plan has fewer days' },
  { chosen: [1, 5], dates: ['04', '06', '09', '11', '13', '16'], case: 'and on others if the plan has more days' },
])('sessions fall on the weekdays that the member chose, $case', async ({ chosen, dates }) => {
  const { call, signIn, wait } = openTestService();
  const patch = { training_days_per_week: chosen.length, preferred_weekdays: chosen };
  await call('/api/v1/profile', { method: 'PATCH', as: 'waiting', body: patch });
  // The plan has to be accepted before the start, because a cycle can't begin with an unapproved
  // plan.
  await call(`${proposal}/accept`, { as: 'waiting', body: { expected_revision: 2 } });
  // A Tuesday, which nobody chose.
  const body = { ...start, start_date: '2025-03-04', workout_plan_id: waiting.planId };
  await call('/api/v1/workout-cycles/start', { as: 'waiting', body });

  const trained: string[] = [];
  // Looks at 17 days in a row, up to 17 March. That covers two weeks of sessions in each case and
  // stops a day before the third case would have another one, on Tuesday the 18th.
  for (let day = 1; day <= 17; day += 1) {
    const { workout } = (await call(TODAY, { token: await signIn('waiting') })).body;
    // No session is ever finished here, so the test reads `today_session` and not the state, which
    // earlier open sessions could affect.
    if (workout.today_session) trained.push(workout.today_session.scheduled_date);
    wait(DAY);
  }
  expect(trained).toEqual(dates.map((date) => `2025-03-${date}`));
});

test('sample members with a plan have a session today, whatever weekday it is', async () => {
  const { call, service, signIn, wait } = openTestService();
  // `waiting` has a proposal but hasn't accepted it, so there is no active plan to show.
  const states = { training: 'workout_today', both: 'workout_today', waiting: 'no_plan' };
  for (const weekday of preferredWeekdays) {
    for (const person of ['training', 'both', 'waiting'] as const) {
      const token = await signIn(person);
      expect((await call('/api/v1/profile', { token })).body.preferred_weekdays).toContain(weekday);
      expect((await call(TODAY, { token })).body.workout.state).toBe(states[person]);
    }
    wait(DAY);
    // Sets up the samples afresh for the new day. Without it, the next round would see the
    // schedule made for the first day, which also has rest days. The tokens are fetched inside the
    // loop, after the reset.
    service.reset();
  }
});
