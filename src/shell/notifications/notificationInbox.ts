import { supportTicketDestination } from '@/core/support/supportApi';
import { type NotificationInboxItem, type NotificationInboxPage } from '@/session/communicationApi';
import { recordsNotIn } from '../communication/polledPages';
import { isSpecialistDesk } from '../routing/specialistRoles';
import { notificationPathFromData } from './notificationRoutes';

/** Puts the newest page above the items on screen, without duplicates. */
export function withNewestPage(
  shown: NotificationInboxPage | undefined,
  newest: NotificationInboxPage,
): NotificationInboxPage {
  const earlier = recordsNotIn(newest.items, shown?.items ?? []);
  // If the pages don't overlap, there may be more notifications between them, so only the newest page is kept.
  if (!shown || earlier.length === shown.items.length) return newest;
  return { ...newest, older_cursor: shown.older_cursor, items: [...newest.items, ...earlier] };
}

export function withOlderPage(shown: NotificationInboxPage, older: NotificationInboxPage): NotificationInboxPage {
  return { ...older, items: [...shown.items, ...recordsNotIn(shown.items, older.items)] };
}

export function withItemRead(shown: NotificationInboxPage, id: string, now: Date): NotificationInboxPage {
  const wasRead = shown.items.some((item) => item.id === id && item.read_at);
  return {
    ...shown,
    unread_count: wasRead ? shown.unread_count : Math.max(shown.unread_count - 1, 0),
    items: shown.items.map((item) => (item.id === id ? { ...item, read_at: now.toISOString() } : item)),
  };
}

/** Returns the route that an inbox item opens. The push notification for the same event may open a different route. */
export function inboxItemDestination({ event_type: eventType, payload }: NotificationInboxItem): string {
  const data = payload.data ?? {};
  const supportTicket = supportTicketDestination(eventType, data, 'mobile');
  if (supportTicket) return supportTicket;

  const { kind, review_id: reviewId } = data;
  if (eventType === 'program_message' && (kind === 'workout' || kind === 'nutrition') && typeof reviewId === 'string') {
    return `/conversation?kind=${kind}&reviewId=${encodeURIComponent(reviewId)}`;
  }
  if (eventType === 'training_reminder') return '/member/workouts';
  if (eventType === 'nutrition_reminder') return '/member/nutrition';

  // Specialists go to their desk, because the member area would redirect them to the onboarding.
  const tapped = notificationPathFromData({ ...data, event_type: eventType });
  return tapped && isSpecialistDesk(tapped) ? tapped : '/member';
}
