/*
 * Exercises program conversations through HTTP calls to a test service. The tests follow a message
 * from sending to reading, and check which earlier messages a conversation shows after a plan is
 * edited or regenerated, or its review is claimed by someone else. They rely on two rules of the
 * conversation store: a message belongs to a conversation if it was written about the same review
 * or with the same specialist, and it keeps the specialist it was written with.
 */
import { MINUTE } from '../days';
import { openTestService } from '../testing/openTestService';
import { serviceCalls } from '../testing/serviceCalls';

/**
 * Request ids are remembered per sender, so a second post by one person with this id and the same
 * body counts as a retry, not as a new message.
 */
const requestId = '3f0c2a52-6a52-4a5e-9d0e-0a4a3b1c2d3e';

test('a conversation stores a retried message once, counts unread ones and refuses other members', async () => {
  const { call, service, signIn } = openTestService();
  const [member, coach, stranger] = [await signIn('training'), await signIn('coach'), await signIn('both')];
  const inbox = (await call('/api/v1/notifications/inbox', { token: member })).body;
  const notice = inbox.items.find(({ event_type }: { event_type: string }) => event_type === 'program_message');
  const path = `/api/v1/program-conversations/workout/${notice.payload.data.review_id}`;

  const newest = (await call(path, { token: member })).body;
  // The cursor is encoded because it may contain characters that have a meaning of their own in a
  // query string.
  const older = (await call(`${path}?before=${encodeURIComponent(newest.older_cursor)}`, { token: member })).body;
  const times = [...older.messages, ...newest.messages].map(({ created_at }) => created_at);
  expect(newest).toMatchObject({ available: true, unread_count: 2 });
  // Comparing with the sorted set of distinct times checks two things at once: the joined pages
  // run from oldest to newest, and no message is on both, since a repeated time would make the
  // left side longer.
  expect(times).toEqual([...new Set(times)].sort());
  expect(older.older_cursor).toBeNull();
  expect(
    (await call(`/api/v1/program-conversations/workout/by-plan/${newest.plan_id}`, { token: member })).body,
  ).toEqual(newest);

  const message = { body: 'سلام، جلسهٔ شنبه عالی بود.', request_id: requestId };
  // With 'lost' the service stores the message and the connection breaks afterwards, so the client
  // can't tell whether it arrived. One affected request is enough: the retry below has to get
  // through.
  service.fail({ path, method: 'POST', answer: 'lost', times: 1 });
  await expect(call(path, { token: member, body: message })).rejects.toThrow(TypeError);
  const sent = (await call(path, { token: member, body: message })).body;
  // Reusing the id with different text is a conflict, because answering with the stored message
  // would hide that the new text was not saved.
  expect((await call(path, { token: member, body: { ...message, body: 'متن دیگر' } })).status).toBe(409);

  const seenByCoach = (await call(path, { token: coach })).body;
  // Exactly one copy may exist, and it must be the message that the retry returned.
  expect(seenByCoach.messages.filter(({ body }: { body: string }) => body === message.body)).toEqual([sent]);
  // The sample messages already count as read by their specialist, which leaves the new one.
  expect(seenByCoach.unread_count).toBe(1);
  expect((await call('/api/v1/notifications/inbox', { token: coach })).body.items[0]).toMatchObject({
    event_type: 'program_message',
    read_at: null,
  });
  await call(`${path}/read`, { method: 'PUT', token: coach, body: { message_id: sent.id } });
  expect((await call(path, { token: coach })).body.unread_count).toBe(0);
  expect((await call(path, { token: stranger })).status).toBe(403);
});

test('an edit awaiting review gets its own review id, but goes on with the messages of the active plan', async () => {
  const { call } = openTestService();
  const plan = (await call('/api/v1/nutrition/plans/active', { as: 'both' })).body;
  const conversationOf = async (planId: string) =>
    (await call(`/api/v1/program-conversations/nutrition/by-plan/${planId}`, { as: 'both' })).body;
  // Read before the edit, to show below that the edit leaves the active plan's conversation as it
  // was.
  const earlier = await conversationOf(plan.id);
  const body = { expected_plan_revision_id: plan.id, meal_id: plan.days[0].meals[0].id };
  const edited = await call(`/api/v1/nutrition/plans/${plan.id}/edits/remove-meal/confirm`, { as: 'both', body });
  expect(await conversationOf(plan.id)).toEqual(earlier);
  const { review_id, available, messages } = await conversationOf(edited.body.id);
  // The new nutrition review has no claim yet, so its conversation takes over the physician of the
  // member's previous one. That makes it available and lets it match the earlier messages through
  // the shared physician.
  expect(review_id).not.toBe(earlier.review_id);
  expect({ available, messages }).toEqual({ available: true, messages: earlier.messages });

  // Another physician who claims the edit reads what was asked about it, but nothing older.
  const question = { body: 'صبحانه را حذف کنم؟', request_id: requestId };
  await call(`/api/v1/program-conversations/nutrition/${review_id}`, { as: 'both', body: question });
  await call(`/api/v1/nutrition/physician/reviews/${review_id}/claim`, { as: 'secondPhysician', method: 'POST' });
  // After the claim the earlier messages match neither the review nor the new physician. The
  // question still matches, because it was written about this review.
  expect((await conversationOf(edited.body.id)).messages).toMatchObject([{ body: question.body }]);
  // The question was stored while the first physician was still on the conversation, so it also
  // shows in the active plan's conversation with that physician.
  expect((await conversationOf(plan.id)).messages).toMatchObject([...earlier.messages, { body: question.body }]);
});

test('both plans that a member can choose from go on with the physician who has claimed one of them', async () => {
  const { call } = openTestService();
  await call('/api/v1/nutrition/plans', { as: 'nutrition', method: 'POST' });
  const { ideal_plan, budget_plan } = (await call('/api/v1/nutrition/plan-bundles/latest', { as: 'nutrition' })).body;
  const conversationOf = async ({ id }: { id: string }) =>
    (await call(`/api/v1/program-conversations/nutrition/by-plan/${id}`, { as: 'nutrition' })).body;
  const { review_id } = await conversationOf(ideal_plan);
  await call(`/api/v1/nutrition/physician/reviews/${review_id}/claim`, { as: 'secondPhysician', method: 'POST' });
  const question = { body: 'ناشتا هستید؟', request_id: requestId };
  await call(`/api/v1/program-conversations/nutrition/${review_id}`, { as: 'secondPhysician', body: question });
  // The question was sent through the ideal plan's review. As toMatchObject also compares the
  // length of arrays, the budget plan's conversation must show that question and nothing else.
  expect((await conversationOf(budget_plan)).messages).toMatchObject([{ body: question.body }]);
});

test('what a coach has written about a case stays there when another coach claims it', async () => {
  const { service, wait } = openTestService();
  // Signs in for each request, as the access tokens expire meanwhile.
  const call: ReturnType<typeof serviceCalls>['call'] = (...request) => serviceCalls(service).call(...request);
  const { plan } = (await call('/api/v1/workout-plans/generate', { as: 'training', method: 'POST' })).body;
  const read = async () =>
    (await call(`/api/v1/program-conversations/workout/by-plan/${plan.id}`, { as: 'training' })).body;
  const { review_id } = await read();
  const question = { body: 'زانویت درد دارد؟', request_id: requestId };
  // The second coach claims the case twice, with the other coach in between, so both a handover
  // and a return are covered.
  for (const as of ['secondCoach', 'coach', 'secondCoach'] as const) {
    await call(`/api/v1/coach/workout-reviews/${review_id}/claim`, { as, method: 'POST' });
    if (as === 'secondCoach') {
      await call(`/api/v1/program-conversations/workout/${review_id}`, { as, body: question });
    }
    // In the second round the specialist has changed, and the message is found by its review id
    // alone.
    expect((await read()).messages.at(-1)).toMatchObject({ body: question.body });
    wait(11 * MINUTE);
  }
  // The second coach posts in the first and third rounds with the same id and text, so the last
  // post is a retry and the count stays at one.
  expect((await read()).messages).toHaveLength(1);
});

test('the review of a new training plan goes on with the messages once the same coach has claimed it', async () => {
  const { call } = openTestService();
  const active = (await call('/api/v1/workout-plans/active', { as: 'training' })).body;
  const { plan } = (await call('/api/v1/workout-plans/generate', { as: 'training', method: 'POST' })).body;
  const conversationOf = async (planId: string) =>
    (await call(`/api/v1/program-conversations/workout/by-plan/${planId}`, { as: 'training' })).body;
  const { available, messages, review_id } = await conversationOf(plan.id);
  // Unlike a nutrition review, a workout review takes over no specialist from an earlier
  // conversation. Until a coach claims it, it is unavailable and shows none of the older messages.
  expect({ available, messages }).toEqual({ available: false, messages: [] });

  await call(`/api/v1/coach/workout-reviews/${review_id}/claim`, { as: 'coach', method: 'POST' });
  const question = { body: 'زانویت بهتر شد؟', request_id: requestId };
  await call(`/api/v1/program-conversations/workout/${review_id}`, { as: 'coach', body: question });
  expect((await conversationOf(active.id)).messages.at(-1)).toMatchObject({ body: question.body });
  // Once both conversations have the same member, kind and coach, each shows what was written in
  // the other, so their lists are equal.
  expect((await conversationOf(plan.id)).messages).toEqual((await conversationOf(active.id)).messages);
});
