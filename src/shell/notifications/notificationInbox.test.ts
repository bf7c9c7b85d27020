/*
 * Checks how inbox pages are merged and which route an inbox item opens. Pages are written as
 * strings of one-letter ids, so the order, the duplicates and the cursor can be read from a single
 * line.
 */
import { type NotificationInboxItem, type NotificationInboxPage } from '@/session/communicationApi';
import { inboxItemDestination, withNewestPage, withOlderPage } from './notificationInbox';

const item = (id: string, event_type = 'training_reminder', data = {}): NotificationInboxItem => ({
  id,
  event_type,
  payload: { title: '', body: '', data },
  read_at: null,
});

/**
 * `page('abc', …)` has the three items a, b and c, all of them unread.
 */
const page = (ids: string, older_cursor: string | null): NotificationInboxPage => ({
  items: [...ids].map((id) => item(id)),
  unread_count: ids.length,
  older_cursor,
});

/**
 * Reduces a page to its ids and its cursor, such as `['cdef', 'before f']`.
 */
const summary = ({ items, older_cursor }: NotificationInboxPage) => [items.map(({ id }) => id).join(''), older_cursor];

test('new items come on top of what is shown, and older pages stay loaded', () => {
  // Both pages contain d, which must appear once. The newest page then overlaps at c, so only a
  // and b are new. The cursor stays at f, because everything down to f is already loaded.
  const shown = withOlderPage(page('cd', 'before d'), page('def', 'before f'));
  expect(summary(shown)).toEqual(['cdef', 'before f']);
  expect(summary(withNewestPage(shown, page('abc', 'before c')))).toEqual(['abcdef', 'before f']);
});

test('a newest page that does not overlap the list replaces it', () => {
  // No id is shared, so items may be missing between c and e. The cursor is replaced too, and
  // older items are then loaded from c onwards.
  expect(summary(withNewestPage(page('ef', null), page('abc', 'before c')))).toEqual(['abc', 'before c']);
});

const ticketId = '5f0e8f4c-52d1-4f6b-9f53-0a7c1b2d3e4f';

test.each([
  { event: 'support_ticket_reply', data: { ticket_id: ticketId }, path: `/member/support-ticket/${ticketId}` },
  { event: 'support_ticket_reply', data: { ticket_id: '7' }, path: '/member' },
  {
    event: 'program_message',
    data: { kind: 'nutrition', review_id: 'a b' },
    path: '/conversation?kind=nutrition&reviewId=a%20b',
  },
  { event: 'program_message', data: { kind: 'nutrition' }, path: '/member' },
  { event: 'training_reminder', data: {}, path: '/member/workouts' },
  { event: 'body_analysis_completed', data: {}, path: '/member' },
  { event: 'workout_review_required', data: {}, path: '/coach' },
  { event: 'body_analysis_review_required', data: { recipient_role: 'physician' }, path: '/physician' },
])('a $event item with $data opens $path', ({ event, data, path }) => {
  // An unusable id or a missing `review_id` leads to `/member`. So does a completed body analysis,
  // although its push notification opens the analysis history.
  expect(inboxItemDestination(item('a', event, data))).toBe(path);
});
