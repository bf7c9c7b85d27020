import { openTestService } from '../testing/openTestService';

const requestId = '3f0c2a52-6a52-4a5e-9d0e-0a4a3b1c2d3e';

test('a conversation stores a retried message once, counts unread ones and refuses other members', async () => {
  const { call, service, signIn } = openTestService();
  const [member, coach, stranger] = [await signIn('training'), await signIn('coach'), await signIn('both')];
  const inbox = (await call('/api/v1/notifications/inbox', { token: member })).body;
  const notice = inbox.items.find(({ event_type }: { event_type: string }) => event_type === 'program_message');
  const path = `/api/v1/program-conversations/workout/${notice.payload.data.review_id}`;

  const newest = (await call(path, { token: member })).body;
  const older = (await call(`${path}?before=${encodeURIComponent(newest.older_cursor)}`, { token: member })).body;
  const times = [...older.messages, ...newest.messages].map(({ created_at }) => created_at);
  expect(newest).toMatchObject({ available: true, unread_count: 2 });
  expect(times).toEqual([...new Set(times)].sort());
  expect(older.older_cursor).toBeNull();
  expect(
    (await call(`/api/v1/program-conversations/workout/by-plan/${newest.plan_id}`, { token: member })).body,
  ).toEqual(newest);

  const message = { body: 'سلام، جلسهٔ شنبه عالی بود.', request_id: requestId };
  service.fail({ path, method: 'POST', answer: 'lost', times: 1 });
  await expect(call(path, { token: member, body: message })).rejects.toThrow(TypeError);
  const sent = (await call(path, { token: member, body: message })).body;
  expect((await call(path, { token: member, body: { ...message, body: 'متن دیگر' } })).status).toBe(409);

  const seenByCoach = (await call(path, { token: coach })).body;
  expect(seenByCoach.messages.filter(({ body }: { body: string }) => body === message.body)).toEqual([sent]);
  expect(seenByCoach.unread_count).toBe(1);
  expect((await call('/api/v1/notifications/inbox', { token: coach })).body.items[0]).toMatchObject({
    event_type: 'program_message',
    read_at: null,
  });
  await call(`${path}/read`, { method: 'PUT', token: coach, body: { message_id: sent.id } });
  expect((await call(path, { token: coach })).body.unread_count).toBe(0);
  expect((await call(path, { token: stranger })).status).toBe(403);
});

test('an edit awaiting review gets its own conversation, and the active plan keeps its old one', async () => {
  const { call } = openTestService();
  const plan = (await call('/api/v1/nutrition/plans/active', { as: 'both' })).body;
  const reviewOf = async (planId: string) =>
    (await call(`/api/v1/program-conversations/nutrition/by-plan/${planId}`, { as: 'both' })).body.review_id;
  const earlier = await reviewOf(plan.id);
  const body = { expected_plan_revision_id: plan.id, meal_id: plan.days[0].meals[0].id };
  const edited = await call(`/api/v1/nutrition/plans/${plan.id}/edits/remove-meal/confirm`, { as: 'both', body });
  expect(await reviewOf(plan.id)).toBe(earlier);
  expect(await reviewOf(edited.body.id)).not.toBe(earlier);
});
