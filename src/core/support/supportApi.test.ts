/*
 * Checks the support client without a network: a mocked request function records the path, method
 * and body that each call produces. The remaining tests cover the pure helpers, which merge
 * message lists, turn a notification into a route and recognise ticket ids.
 */
import {
  createSupportApi,
  isSupportTicketId,
  mergeSupportMessages,
  supportTicketDestination,
  type SupportMessage,
  type SupportTicketRequest,
} from './supportApi';

const TICKET_ID = '0f8fad5b-d9cb-469f-a165-70867728950e';
/**
 * The member path, because the tests create the client without the `admin` argument.
 */
const TICKETS = '/api/v1/support/tickets';

/**
 * It has no metadata, and `create` is expected to send an explicit null in that case.
 */
const ticket: SupportTicketRequest = {
  category: 'technical',
  subject: 'Blank page',
  description: 'The plan stays empty.',
  request_id: 'r1',
};

describe('requests', () => {
  type Api = ReturnType<typeof createSupportApi>;

  // Ids and cursors with reserved characters show the encoding: the slash in 'a/b' becomes %2F, so
  // it can't split the path or query.
  test.each<{ call: string; send: (api: Api) => Promise<unknown>; sent: object }>([
    { call: 'the first page', send: (api) => api.list(), sent: { path: TICKETS } },
    { call: 'a blank cursor', send: (api) => api.list({ before: '', status: undefined }), sent: { path: TICKETS } },
    { call: 'an older page', send: (api) => api.list({ before: 'a/b' }), sent: { path: `${TICKETS}?before=a%2Fb` } },
    { call: 'a thread', send: (api) => api.detail('t/1'), sent: { path: `${TICKETS}/t%2F1` } },
    { call: 'older messages', send: (api) => api.detail('t1', 'c='), sent: { path: `${TICKETS}/t1?before=c%3D` } },
    {
      call: 'a new ticket',
      send: (api) => api.create(ticket),
      sent: { path: TICKETS, method: 'POST', body: { ...ticket, metadata: null } },
    },
    {
      call: 'a reply',
      send: (api) => api.reply('t1', 'Thanks', 'r2'),
      sent: { path: `${TICKETS}/t1/messages`, method: 'POST', body: { body: 'Thanks', request_id: 'r2' } },
    },
    {
      call: 'a read receipt',
      send: (api) => api.read('t1', 'm1'),
      sent: { path: `${TICKETS}/t1/read`, method: 'PUT', body: { message_id: 'm1' } },
    },
    {
      call: 'a new status',
      send: (api) => api.status('t1', 'closed', 'r3'),
      sent: { path: `${TICKETS}/t1/status`, method: 'PATCH', body: { status: 'closed', request_id: 'r3' } },
    },
  ])('the request for $call has the right path, method and body', async ({ send, sent }) => {
    const reply = {};
    const request = jest.fn().mockResolvedValue(reply);
    // `toBe` compares identity, so the client has to hand on the response object itself, not a
    // copy.
    expect(await send(createSupportApi(request))).toBe(reply);
    expect(request).toHaveBeenCalledWith(sent);
  });
});

test('merged messages are sorted by time, and a newer copy replaces the older one', () => {
  const message = (id: string, time: string, body = ''): SupportMessage => ({
    id,
    sender_role: 'user',
    body,
    created_at: `2026-03-21T${time}:00Z`,
  });
  // Message b is in both lists and keeps the second copy's body. Messages c and d share 10:01, so
  // their ids decide the order, although d comes first in the input.
  const merged = mergeSupportMessages(
    [message('b', '10:05'), message('a', '10:00')],
    [message('b', '10:05', 'changed'), message('d', '10:01'), message('c', '10:01')],
  );
  expect(merged.map(({ id, body }) => id + body)).toEqual(['a', 'c', 'd', 'bchanged']);
});

test('a notification about a support reply leads to its ticket, any other nowhere', () => {
  const data = { ticket_id: TICKET_ID };
  expect(supportTicketDestination('support_ticket_reply', data, 'mobile')).toBe(`/member/support-ticket/${TICKET_ID}`);
  expect(supportTicketDestination('support_ticket_reply', data, 'web')).toBe(`/support/tickets/${TICKET_ID}`);
  expect(supportTicketDestination('program_message', data, 'mobile')).toBeNull();
  // Null needs a case of its own because `typeof null` is 'object'. The last entry has the right
  // key, but its value isn't a ticket id.
  for (const unusable of [null, 'ticket', {}, { ticket_id: '../more' }]) {
    expect(supportTicketDestination('support_ticket_reply', unusable, 'mobile')).toBeNull();
  }
});

// Letter case doesn't matter, but the hyphens are required and nothing may surround the id, not
// even braces.
test.each([
  { value: TICKET_ID.toUpperCase(), valid: true },
  { value: TICKET_ID.replaceAll('-', ''), valid: false },
  { value: `{${TICKET_ID}}`, valid: false },
  { value: 7, valid: false },
])('$value is a valid ticket id: $valid', ({ value, valid }) => {
  expect(isSupportTicketId(value)).toBe(valid);
});
