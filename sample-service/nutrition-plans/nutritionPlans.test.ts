/*
 * Follows nutrition plans through their life: generation, edits, the physician's review, approval
 * and start. An edit creates a new revision with its own id, so the tests pass on the id from the
 * last reply and name it again as the expected revision. Much of the file is about which revision
 * counts when several exist: the active one, the latest one, or the one planned for a given date.
 * The tests act as several people on one service, whose clock begins on 1 March 2025.
 */
import { datesFrom, DAY } from '../days';
import { planIds } from '../lives/planIds';
import { people } from '../people';
import { expectRefusals, openTestService } from '../testing/openTestService';
import { serviceCalls } from '../testing/serviceCalls';

/**
 * These ids are known without a request, so the refusals below can use them directly.
 */
const { planId, reviewId } = planIds('nutrition', people.waiting.id, 0);
const desk = '/api/v1/nutrition/physician';

// The plan belongs to `waiting`, so for another member it doesn't exist. In the stale case, the
// review's id stands where the plan's id is expected, which makes it a well-formed id that doesn't
// match the plan. The last case has the right revision and fails only because a rejection needs
// notes.
test('plan requests without access, in the wrong state or with a stale revision are refused', () =>
  expectRefusals([
    { path: `/api/v1/nutrition/plans/${planId}`, as: 'both', status: 404, code: 'NUTRITION_PLAN_NOT_FOUND' },
    { path: `${desk}/reviews?view=pending`, as: 'coach', status: 403, code: 'PHYSICIAN_ROLE_REQUIRED' },
    {
      path: `/api/v1/nutrition/plans/${planId}/start`,
      as: 'waiting',
      body: { start_date: '2025-03-05', timezone: 'Asia/Tehran' },
      status: 409,
      code: 'NUTRITION_PLAN_NOT_READY',
    },
    {
      path: `${desk}/plans/${planId}/action`,
      as: 'physician',
      body: { expected_plan_revision_id: reviewId, action: 'approve', notes: null, internal_notes: null },
      status: 409,
      code: 'STALE_PLAN_REVISION',
    },
    {
      path: `${desk}/plans/${planId}/action`,
      as: 'physician',
      body: { expected_plan_revision_id: planId, action: 'reject', notes: null, internal_notes: null },
      status: 422,
      code: 'REVIEW_NOTES_REQUIRED',
    },
  ]));

test('a member gets the plan as the physician edited and approved it, and can start it', async () => {
  const { call } = openTestService();
  const plan = (await call(`${desk}/plans/${planId}`, { as: 'physician' })).body;
  const meal = plan.days[0].meals[0];
  const edited = await call(`${desk}/plans/${planId}/edits/food-quantity`, {
    as: 'physician',
    body: { expected_plan_revision_id: planId, meal_id: meal.id, food_id: meal.foods[0].food_id, grams: 35 },
  });
  // The edit has made a new revision, so the approval must name this id. The old one would be
  // stale.
  const { id } = edited.body;
  await call(`${desk}/plans/${id}/action`, {
    as: 'physician',
    body: { expected_plan_revision_id: id, action: 'approve', notes: 'نمک کمتر', internal_notes: null },
  });

  const latest = (await call('/api/v1/nutrition/plans/latest', { as: 'waiting' })).body;
  expect(latest).toMatchObject({
    id,
    revision: 2,
    lifecycle_status: 'ready_to_start',
    physician_approved: true,
    physician_user_visible_notes: 'نمک کمتر',
  });
  // The member sees the physician's amount, not the one first planned.
  expect(latest.days[0].meals[0].foods[0].grams).toBe(35);
  // The review stays the same across revisions: asking with the new plan id leads to the review
  // that the first revision had.
  const talk = (await call(`/api/v1/program-conversations/nutrition/by-plan/${id}`, { as: 'waiting' })).body;
  expect(talk).toMatchObject({ review_id: reviewId, available: true });

  const body = { start_date: '2025-03-01', timezone: 'Asia/Tehran' };
  expect((await call(`/api/v1/nutrition/plans/${id}/start`, { as: 'waiting', body })).status).toBe(200);
  const today = (await call('/api/v1/program-timeline/today?timezone=Asia/Tehran', { as: 'waiting' })).body;
  // 1 March 2025 was a Saturday.
  expect(today.nutrition).toMatchObject({ state: 'active', plan_id: id, absolute_day_number: 1, pattern_day_index: 0 });
});

test("a member's edit takes effect on the day when the physician approves it, not on the days before", async () => {
  const { service, wait } = openTestService();
  // Not a constant, because the test signs in again after the clock has moved.
  let { call } = serviceCalls(service);
  const plans = '/api/v1/nutrition/plans';
  const active = async () => (await call(`${plans}/active`, { as: 'both' })).body;
  const before = await active();
  // Start and end are the same date, so the reply's first day is the one asked for.
  const plannedOn = async (date: string) =>
    (await call(`/api/v1/nutrition/adherence?start=${date}&end=${date}`, { as: 'both' })).body.days[0].planned
      .energy_kcal;
  // Both dates fall on the first day of the weekly pattern, so they would have the same energy if
  // the plan didn't change.
  const [thisSaturday, nextSaturday] = ['2025-03-01', '2025-03-08'];
  // Read before any edit, as the value that the past day must keep.
  const planned = await plannedOn(thisSaturday);
  const revision = { expected_plan_revision_id: before.id, meal_id: before.days[0].meals[0].id };
  const changed = (await call(`${plans}/${before.id}/edits/remove-meal/confirm`, { as: 'both', body: revision })).body;
  // The edit waits for the physician, and until then the member continues with the old plan.
  expect([changed.lifecycle_status, (await active()).id]).toEqual(['pending_physician_review', before.id]);

  const queue = (await call(`${desk}/reviews?view=pending`, { as: 'physician' })).body;
  const { review_id } = queue.find(({ plan_id }: { plan_id: string }) => plan_id === changed.id);
  await call(`${desk}/reviews/${review_id}/claim`, { as: 'physician', method: 'POST' });
  // Changes the second day, so the physician's edit has no effect on the energy of the Saturdays
  // compared below.
  const meal = changed.days[1].meals[0];
  const weighed = { meal_id: meal.id, food_id: meal.foods[0].food_id, grams: 35 };
  const { id } = (
    await call(`${desk}/plans/${changed.id}/edits/food-quantity`, {
      as: 'physician',
      body: { expected_plan_revision_id: changed.id, ...weighed },
    })
  ).body;
  // Neither the member's edit nor the physician's counts before the approval.
  expect(await plannedOn(thisSaturday)).toBe(planned);
  // Meanwhile, the member edits the active plan.
  const days = { expected_plan_revision_id: before.id, day_indexes: [2] };
  // The approval below must still take effect although the active plan has been edited since the
  // case was opened.
  await call(`${plans}/${before.id}/edits/partial-regenerate`, { as: 'both', body: days });

  // Moves the clock to 8 March, so that the approval falls on `nextSaturday`.
  wait(7 * DAY);
  // Signs in again, as the access tokens have expired.
  ({ call } = serviceCalls(service));
  const body = { expected_plan_revision_id: id, action: 'approve', notes: null, internal_notes: null };
  await call(`${desk}/plans/${id}/action`, { as: 'physician', body });
  expect((await active()).id).toBe(id);
  // The removed meal was on the pattern's first day, so this Saturday has less energy than the one
  // before.
  expect(await plannedOn(nextSaturday)).toBeLessThan(planned);
  // The approval doesn't rewrite days that have passed.
  expect(await plannedOn(thisSaturday)).toBe(planned);
});

test('a plan never counts if another one has started before its first day', async () => {
  const { call } = openTestService();
  const startNew = async (start_date: string) => {
    await call('/api/v1/nutrition/plans', { as: 'both', method: 'POST' });
    // Generating makes two plans. The latest one is taken here, and its id is needed for the
    // start.
    const { id } = (await call('/api/v1/nutrition/plans/latest', { as: 'both' })).body;
    const body = { start_date, timezone: 'Asia/Tehran' };
    return (await call(`/api/v1/nutrition/plans/${id}/start`, { as: 'both', body })).body;
  };
  // The order matters: the plan for 8 March is started first, and then one that begins a week
  // earlier takes its place.
  await startNew('2025-03-08');
  const { days } = await startNew('2025-03-01');
  const adherence = await call('/api/v1/nutrition/adherence?start=2025-03-08&end=2025-03-08', { as: 'both' });
  // 8 March is seven days after the second plan's start, so its weekly pattern is back at
  // `days[0]`. The first plan would have begun on this day, but doesn't count.
  expect(adherence.body.days[0].planned.energy_kcal).toBe(days[0].nutrient_totals.energy_kcal);
});

test('an edit that still awaits its approval stays the latest plan when an earlier one is approved', async () => {
  const { call } = openTestService();
  const plans = '/api/v1/nutrition/plans';
  const planOf = async (which: string) => (await call(`${plans}/${which}`, { as: 'both' })).body;
  const withoutMeal = async (day: number) => {
    // Asks for the active plan on each call, so the edit never names an outdated revision.
    const { id, days } = await planOf('active');
    const body = { expected_plan_revision_id: id, meal_id: days[day].meals[0].id };
    return (await call(`${plans}/${id}/edits/remove-meal/confirm`, { as: 'both', body })).body;
  };
  // Stays pending while the active plan is edited further, so `first` and `second` are two open
  // edits with different content.
  const first = await withoutMeal(0);
  const { id } = await planOf('active');
  const days = { expected_plan_revision_id: id, day_indexes: [2] };
  await call(`${plans}/${id}/edits/partial-regenerate`, { as: 'both', body: days });
  const second = await withoutMeal(1);
  // The conversation gives the review's id, so there is no need to search the queue for it.
  const talk = (await call(`/api/v1/program-conversations/nutrition/by-plan/${first.id}`, { as: 'both' })).body;
  await call(`${desk}/reviews/${talk.review_id}/claim`, { as: 'physician', method: 'POST' });
  const body = { expected_plan_revision_id: first.id, action: 'approve', notes: null, internal_notes: null };
  await call(`${desk}/plans/${first.id}/action`, { as: 'physician', body });
  // The approved edit becomes active although a newer one exists, and the newer one remains the
  // latest.
  expect([(await planOf('active')).id, (await planOf('latest')).id]).toEqual([first.id, second.id]);
});

test("approving the ideal plan makes it the latest, and starting it ends the budget plan's review", async () => {
  const { call } = openTestService();
  const plans = '/api/v1/nutrition/plans';
  const latest = async () => (await call(`${plans}/latest`, { as: 'nutrition' })).body;
  const waiting = async (): Promise<{ plan_id: string; review_id: string }[]> =>
    (await call(`${desk}/reviews?view=pending`, { as: 'physician' })).body;
  // Read before the plans are generated, so the later checks can tell the new cases from those of
  // other members.
  const others = await waiting();
  await call(plans, { as: 'nutrition', method: 'POST' });
  const { ideal_plan, budget_plan } = (await call('/api/v1/nutrition/plan-bundles/latest', { as: 'nutrition' })).body;
  // The two plans share one series of revision numbers with the member's earlier plan, which has
  // number 1.
  expect([ideal_plan.revision, budget_plan.revision]).toEqual([2, 3]);
  // With neither plan approved, the higher revision is the latest.
  expect(await latest()).toMatchObject({ id: budget_plan.id });

  const { id } = ideal_plan;
  const { review_id } = (await waiting()).find(({ plan_id }) => plan_id === id)!;
  await call(`${desk}/reviews/${review_id}/claim`, { as: 'physician', method: 'POST' });
  const approval = { expected_plan_revision_id: id, action: 'approve', notes: null, internal_notes: null };
  await call(`${desk}/plans/${id}/action`, { as: 'physician', body: approval });
  // Approval now outweighs the revision number: 2 comes before 3.
  expect(await latest()).toMatchObject({ id, physician_approved: true });
  // Two cases were added and the approved one has left the queue, so only the budget plan's is
  // still there.
  expect(await waiting()).toHaveLength(others.length + 1);
  const body = { start_date: '2025-03-01', timezone: 'Asia/Tehran' };
  await call(`${plans}/${id}/start`, { as: 'nutrition', body });
  // Starting one plan of the bundle closes the other's case. The queue is back to what it was, in
  // the same order.
  expect(await waiting()).toEqual(others);
});

// Without a choice, the approved plan counts. A choice of the budget plan outweighs the approval
// of the ideal one.
test.each([
  { chosen: null, counts: 'ideal' },
  { chosen: 'budget', counts: 'budget' },
])(
  'the $counts plan is the latest if the ideal one is approved and the member has chosen $chosen',
  async ({ chosen, counts }) => {
    const { call } = openTestService();
    const plans = '/api/v1/nutrition/plans';
    const bundles = '/api/v1/nutrition/plan-bundles';
    const latest = async (path: string) => (await call(`${path}/latest`, { as: 'nutrition' })).body;
    await call(plans, { as: 'nutrition', method: 'POST' });
    const { bundle_id, ideal_plan, budget_plan } = await latest(bundles);
    const choice = { selected_plan_role: chosen };
    // With `null` no request is sent, which leaves the bundle as it was generated.
    if (chosen) await call(`${bundles}/${bundle_id}/select`, { as: 'nutrition', body: choice });
    // The two new cases are at the end of the queue. Both are claimed, since the physician edits
    // one plan and approves the other.
    for (const { review_id } of (await call(`${desk}/reviews?view=pending`, { as: 'physician' })).body.slice(-2)) {
      await call(`${desk}/reviews/${review_id}/claim`, { as: 'physician', method: 'POST' });
    }
    const removal = { expected_plan_revision_id: budget_plan.id, meal_id: budget_plan.days[0].meals[0].id };
    const path = `${desk}/plans/${budget_plan.id}/edits/remove-meal`;
    const edited = (await call(path, { as: 'physician', body: removal })).body;
    const approval = { expected_plan_revision_id: ideal_plan.id, action: 'approve', notes: null, internal_notes: null };
    await call(`${desk}/plans/${ideal_plan.id}/action`, { as: 'physician', body: approval });

    // The bundle took numbers 2 and 3, so the edit gets 4.
    expect(edited.revision).toBe(4);
    expect(await latest(plans)).toMatchObject({ plan_role: counts });
    // The bundle shows the edited revision in place of the budget plan it began with. It also
    // names a selected role when the member has made no choice.
    expect(await latest(bundles)).toMatchObject({ selected_plan_role: counts, budget_plan: { id: edited.id } });
  },
);

test('the ideal plan counts as better only if it misses fewer limits than the budget plan', async () => {
  const { call } = openTestService();
  const bundle = async () => (await call('/api/v1/nutrition/plan-bundles/latest', { as: 'both' })).body;
  await call('/api/v1/nutrition/plans', { as: 'both', method: 'POST' });
  const { comparison, budget_plan } = await bundle();
  // Both plans keep to the limits at first, so the ideal one is shown but isn't called an
  // improvement.
  expect(comparison).toMatchObject({ show_ideal_plan: true, meaningful_quality_improvement: false });

  let { id } = budget_plan;
  // Takes the first meal from each of the seven days, so that the budget plan falls short of its
  // limits. The meal ids from the first revision remain usable in the later ones.
  for (const { meals } of budget_plan.days) {
    const body = { expected_plan_revision_id: id, meal_id: meals[0].id };
    // Each edit replaces the revision, so the next request needs the new id. The edits must run
    // one after the other.
    ({ id } = (await call(`/api/v1/nutrition/plans/${id}/edits/remove-meal/confirm`, { as: 'both', body })).body);
  }
  expect((await bundle()).comparison).toMatchObject({ meaningful_quality_improvement: true });
});

test('a plan that has not begun yet shows the week and the weekday of its start', async () => {
  const { call } = openTestService();
  const read = async (path: string) => (await call(`/api/v1/${path}`, { as: 'finishing' })).body;
  const datesOf = ({ days }: { days: { plan_date: string }[] }) => days.map(({ plan_date }) => plan_date);
  const today = async () => (await read('program-timeline/today?timezone=Asia/Tehran')).nutrition;
  const plan = await read('nutrition/plans/latest');
  // The plan was generated last week, but shows this week's dates.
  expect(datesOf(plan)).toEqual(datesFrom('2025-03-01', 7));
  // The plan has no start date yet, so the index is that of today, a Saturday.
  expect(await today()).toMatchObject({ state: 'ready_to_start', pattern_day_index: 0 });

  const body = { start_date: '2025-03-12', timezone: 'Asia/Tehran' };
  const started = await call(`/api/v1/nutrition/plans/${plan.id}/start`, { as: 'finishing', body });
  // 12 March 2025 is a Wednesday. The plan shows the whole week around it, from Saturday 8 March
  // to Friday 14 March.
  expect(datesOf(started.body)).toEqual(datesFrom('2025-03-08', 7));
  // Counted from Saturday as 0, Wednesday is 4.
  expect(await today()).toMatchObject({ state: 'scheduled_start', pattern_day_index: 4 });
});

test('a plan asks for a refresh once the member dislikes one of its foods', async () => {
  const { call } = openTestService();
  const active = async () => (await call('/api/v1/nutrition/plans/active', { as: 'both' })).body;
  const { days, preference_refresh_required } = await active();
  expect(preference_refresh_required).toBe(false);
  const profile = (await call('/api/v1/nutrition/profile', { as: 'both' })).body;
  // Takes a food from the active plan itself, so the dislike is certain to affect it.
  const disliked_catalogue_items = [{ target_type: 'food', target_id: days[0].meals[0].foods[0].food_id }];
  const body = { ...profile, disliked_catalogue_items };
  await call('/api/v1/nutrition/profile', { as: 'both', method: 'PUT', body });
  // No new plan was generated in between: the same plan is checked against the profile as it is
  // now.
  expect((await active()).preference_refresh_required).toBe(true);
});

test('the pending and approved queues hold only cases with that status', async () => {
  const { call } = openTestService();
  const statuses = async (view: string) =>
    (await call(`${desk}/reviews?view=${view}`, { as: 'physician' })).body.map(
      ({ status }: { status: string }) => status,
    );
  const [pending, claimed, approved] = [
    await statuses('pending'),
    await statuses('claimed'),
    await statuses('approved'),
  ];
  // Shows that the queues are well filled. Claimed cases count here, but their statuses aren't
  // checked below.
  expect(pending.length + claimed.length + approved.length).toBeGreaterThan(30);
  // An empty queue would fail too, since an empty set doesn't equal a set with one status.
  expect([new Set(pending), new Set(approved)]).toEqual([new Set(['pending']), new Set(['approved'])]);
});
