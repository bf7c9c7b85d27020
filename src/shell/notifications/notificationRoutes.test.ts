/*
 * Checks which route a push notification opens and which paths count as notification routes. The
 * two have to agree, because a route may have to wait in storage until the user has signed in.
 */
import { isNotificationRoutePath, NOTIFICATION_EVENT_ROUTES, notificationPathFromData } from './notificationRoutes';

/**
 * In capital letters, to show that the id is accepted and enters the path unchanged.
 */
const ticketId = '5F0E8F4C-52D1-4F6B-9F53-0A7C1B2D3E4F';

test.each([
  { data: { event_type: 'training_reminder' }, path: '/member/workouts' },
  { data: { data: { event_type: 'training_reminder' } }, path: '/member/workouts' },
  { data: { event_type: 'support_ticket_reply', ticket_id: ticketId }, path: `/member/support-ticket/${ticketId}` },
  { data: { event_type: 'support_ticket_reply', ticket_id: '../../coach' }, path: null },
  { data: { event_type: 'body_analysis_review_required', recipient_role: 'coach' }, path: '/coach' },
  { data: { event_type: 'body_analysis_review_required', recipient_role: 'doctor' }, path: '/physician' },
  { data: { event_type: 'body_analysis_review_required', recipient_role: 'member' }, path: null },
  { data: { event_type: 'constructor' }, path: null },
  { data: { event_type: 7 }, path: null },
  { data: null, path: null },
])('the path of a notification with $data is $path', ({ data, path }) => {
  // `constructor` exists on every plain object by inheritance, so a simple lookup would find a
  // function instead of nothing. The payload may also be nested one level deeper, under `data`.
  expect(notificationPathFromData(data)).toBe(path);
  if (path) expect(isNotificationRoutePath(path)).toBe(true);
});

test('only routes that a notification can open may be saved for after the sign-in', () => {
  expect(Object.values(NOTIFICATION_EVENT_ROUTES).every(isNotificationRoutePath)).toBe(true);
  // Near misses: a trailing slash, or anything after the ticket id, makes it a different path.
  const others = ['/', '/member/', '/account-deletion', 'https://example.com', `/member/support-ticket/${ticketId}/x`];
  expect(others.filter(isNotificationRoutePath)).toEqual([]);
});
