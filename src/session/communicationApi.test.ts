/*
 * Tests the communication API with stubbed request functions: how conversation paths are built,
 * which replies are refused, and how a newest page joins the messages already shown.
 */
import { createCommunicationApi, mergeConversationLatest, type ProgramConversation } from './communicationApi';

/**
 * Builds a conversation page from short tuples. `minute` sets the time within one fixed hour, and
 * the body defaults to the id, so a test can recognise messages by their bodies.
 */
function page(messages: [id: string, minute: number, body?: string][], fields: Partial<ProgramConversation> = {}) {
  return {
    review_id: 'r1',
    available: true,
    viewer_id: 'u1',
    unread_count: 0,
    older_cursor: null,
    messages: messages.map(([id, minute, body = id]) => ({
      id,
      sender_id: 'u1',
      body,
      created_at: new Date(Date.UTC(2025, 0, 1, 8, minute)).toISOString(),
    })),
    ...fields,
  };
}

// An empty `reviewId` counts as missing and leads to the plan's path. Ids and cursors are encoded:
// "r/1" becomes "r%2F1", and the "+" in a time becomes "%2B", as it could otherwise be read as a
// space.
test.each([
  { address: { reviewId: 'r/1', planId: 'p1' }, before: undefined, path: 'workout/r%2F1' },
  { address: { reviewId: '', planId: 'p 1' }, before: null, path: 'workout/by-plan/p%201' },
  { address: {}, before: undefined, path: 'workout/by-plan/' },
  {
    address: { reviewId: 'r1' },
    before: '2025-01-01T08:00:00+00:00',
    path: 'workout/r1?before=2025-01-01T08%3A00%3A00%2B00%3A00',
  },
])('a conversation is requested from $path', async ({ address, before, path }) => {
  const request = jest.fn().mockResolvedValue(page([]));
  await createCommunicationApi(request).conversation('workout', address, before);
  expect(request).toHaveBeenCalledWith({ path: `/api/v1/program-conversations/${path}` });
});

test('a conversation response is rejected if it lacks messages or a boolean availability', async () => {
  const fetchFrom = (reply: unknown) => createCommunicationApi(async () => reply).conversation('nutrition', {});

  // An empty, unavailable conversation is still a valid reply.
  await expect(fetchFrom(page([], { available: false }))).resolves.toMatchObject({ messages: [] });
  for (const reply of [undefined, { messages: [] }, { messages: [], available: 'yes' }, { available: true }]) {
    await expect(fetchFrom(reply)).rejects.toThrow('Invalid conversation response');
  }
});

test.each<{ of: string; ask: (api: ReturnType<typeof createCommunicationApi>) => unknown; replies: unknown[] }>([
  { of: 'notification inbox', ask: (api) => api.inbox(), replies: [undefined, {}, { items: null }, { items: [null] }] },
  {
    of: 'notification preferences',
    ask: (api) => api.preferences(),
    replies: [undefined, {}, { enabled: 1 }, { enabled: true, training_time: 18 }],
  },
])('a malformed $of response is rejected', async ({ of, ask, replies }) => {
  for (const reply of replies) {
    await expect(ask(createCommunicationApi(async () => reply))).rejects.toThrow(`Invalid ${of} response`);
  }
});

test('an inbox item without a payload gets an empty one', async () => {
  const { items } = await createCommunicationApi(async () => ({
    items: [{ id: 'a' }, { id: 'b', payload: null }],
  })).inbox();
  // Both a missing payload and a null one become an empty object, so readers can access its fields
  // directly.
  expect(items.map(({ payload }) => payload)).toEqual([{}, {}]);
});

test('an overlapping latest page adds its new messages to the shown ones and updates edited ones', () => {
  // Shares message "c" with the latest page, which is what allows the two to be merged.
  const shown = page(
    [
      ['a', 1],
      ['b', 2],
      ['c', 3],
    ],
    { older_cursor: 'older', unread_count: 2 },
  );
  const latest = page(
    [
      ['c', 3, 'edited'],
      ['e', 4],
      ['d', 4],
    ],
    { older_cursor: 'b' },
  );

  const merged = mergeConversationLatest(shown, latest);

  // "c" appears once, with its new text. "d" and "e" have the same time, so their ids decide the
  // order, although the page lists "e" first.
  expect(merged.messages.map(({ body }) => body)).toEqual(['a', 'b', 'edited', 'd', 'e']);
  // The cursor comes from the shown page, which reaches further back; the unread count comes from
  // the latest one.
  expect(merged).toMatchObject({ older_cursor: 'older', unread_count: 0 });
});

test.each([
  ['nothing is shown', null],
  ['the pages do not overlap', page([['a', 1]])],
  ['another review is shown', page([['c', 3]], { review_id: 'r2' })],
])('the latest page is not merged when %s', (_, shown) => {
  const latest = page([['c', 3]], { older_cursor: 'b' });
  // The same object comes back. In the last row both pages contain "c", but the different review
  // still prevents a merge.
  expect(mergeConversationLatest(shown, latest)).toBe(latest);
});
