/*
 * Wraps the conversation and notification endpoints around a given `SessionRequest`, so this code
 * handles no tokens itself. Conversations, inbox pages and preferences are checked before they are
 * returned, and a malformed reply throws. Paging goes backwards: a page's `older_cursor` is passed
 * as `before` to get the previous one. `mergeConversationLatest` then joins a freshly loaded
 * newest page to the messages already on screen.
 */
import { checkedReply } from '@/core/checkedReply';
import { isRecord } from '@/core/isRecord';
import { pathId } from '@/core/pathId';
import { randomUuid } from '@/platform/random';
import { type SessionRequest } from './transport/nativeTransport';

export type ConversationKind = 'workout' | 'nutrition';

/** Identifies a conversation by `reviewId`, or by `planId` if `reviewId` is missing. */
export type ConversationAddress = { reviewId?: string | null; planId?: string | null };

export type ConversationMessage = {
  id: string;
  sender_id: string;
  body: string;
  created_at: string;
};

/** One page of the messages between a member and the specialist who reviews the program. */
export type ProgramConversation = {
  review_id: string;
  /** False while no specialist is assigned. */
  available: boolean;
  viewer_id: string;
  unread_count: number;
  older_cursor: string | null;
  /** Oldest first. */
  messages: ConversationMessage[];
};

type NotificationPayloadData = {
  event_type?: string;
  recipient_role?: string;
  ticket_id?: string;
  kind?: ConversationKind;
  review_id?: string;
};

export type NotificationInboxItem = {
  id: string;
  event_type: string;
  payload: { title?: string | null; body?: string | null; data?: NotificationPayloadData };
  read_at: string | null;
};

export type NotificationInboxPage = {
  /** Newest first. */
  items: NotificationInboxItem[];
  unread_count: number;
  older_cursor: string | null;
};

export type NotificationPreferences = {
  enabled: boolean;
  messages: boolean;
  training_reminders: boolean;
  nutrition_reminders: boolean;
  return_reminders: boolean;
  /** In `reminder_timezone`, as "18:30". */
  training_time: string | null;
  nutrition_time: string | null;
  /** An IANA time zone. */
  reminder_timezone: string;
  updated_at?: string;
};

const CONVERSATIONS = '/api/v1/program-conversations';
const INBOX = '/api/v1/notifications/inbox';
const PREFERENCES = '/api/v1/notifications/preferences';

export function createCommunicationApi(request: SessionRequest) {
  return {
    conversation: async (kind: ConversationKind, { reviewId, planId }: ConversationAddress, before?: string | null) => {
      // An empty `reviewId` also falls back to the plan. The id is encoded, so a slash inside it
      // can't add a path segment.
      const address = reviewId ? pathId(reviewId) : `by-plan/${pathId(planId ?? '')}`;
      const reply = await request({ path: `${CONVERSATIONS}/${kind}/${address}${pageBefore(before)}` });
      return checkedReply<ProgramConversation>('conversation', reply, isConversation);
    },
    // The caller supplies `requestId`, because only the caller knows whether this is a new message
    // or another try at the same one.
    send: (kind: ConversationKind, reviewId: string, body: string, requestId: string) =>
      request({
        path: `${CONVERSATIONS}/${kind}/${pathId(reviewId)}`,
        method: 'POST',
        body: { body, request_id: requestId },
      }),
    // Takes a message id rather than marking everything as read, so the service learns which
    // message the reader had reached.
    readConversation: (kind: ConversationKind, reviewId: string, messageId: string) =>
      request({
        path: `${CONVERSATIONS}/${kind}/${pathId(reviewId)}/read`,
        method: 'PUT',
        body: { message_id: messageId },
      }),
    inbox: async (before?: string | null) => {
      const reply = await request({ path: `${INBOX}${pageBefore(before)}` });
      const page = checkedReply<NotificationInboxPage>('notification inbox', reply, isInboxPage);
      // The check guarantees only that each item has an id, so a missing payload is filled in here
      // before the page is passed on.
      return { ...page, items: page.items.map(withPayload) };
    },
    readNotification: (id: string) => request({ path: `${INBOX}/${pathId(id)}/read`, method: 'PUT' }),
    preferences: async () => checkedPreferences(await request({ path: PREFERENCES })),
    // The service's answer to a save goes through the same check as a loaded set of preferences.
    savePreferences: async (preferences: NotificationPreferences) =>
      checkedPreferences(await request({ path: PREFERENCES, method: 'PUT', body: { ...preferences } })),
  };
}

/** Creates an idempotency key. A retry with the same content reuses it, so that the service stores the content once. */
export function createMessageRequestId(): string {
  return randomUuid();
}

/** Adds the newest messages to the loaded ones. If there is a gap between them, only the newest remain. */
export function mergeConversationLatest(
  shown: ProgramConversation | null | undefined,
  latest: ProgramConversation,
): ProgramConversation {
  const latestIds = new Set(latest.messages.map(({ id }) => id));
  // If nothing is shown, the ids differ and the second half isn't evaluated. One shared message is
  // enough to prove that there is no gap. An empty latest page shares none, so it replaces what is
  // shown.
  const pagesMeet = shown?.review_id === latest.review_id && shown.messages.some(({ id }) => latestIds.has(id));
  if (!pagesMeet) return latest;

  // A later entry with the same id replaces the earlier one, so the latest version of an edited
  // message wins. Shown messages a, b, c and latest c, d give four entries, with c taken from the
  // latest page.
  const messages = new Map([...shown.messages, ...latest.messages].map((message) => [message.id, message]));
  // The shown cursor is kept because it points before the oldest loaded message; the latest page's
  // cursor would load messages again that are already there. Sorting is needed because a map keeps
  // the order of first insertion.
  return { ...latest, older_cursor: shown.older_cursor, messages: [...messages.values()].sort(byTime) };
}

function pageBefore(cursor: string | null | undefined): string {
  // Encoding matters for cursors that are times: a plain "+" in a query is commonly decoded as a
  // space. Null, undefined and empty cursors ask for the newest page.
  return cursor ? `?before=${encodeURIComponent(cursor)}` : '';
}

/**
 * Also refuses null entries in a list, so one broken item makes the whole reply invalid.
 */
const hasId = (reply: unknown) => isRecord(reply) && typeof reply.id === 'string';

const isConversation = ({ messages, available }: Partial<ProgramConversation>) =>
  Array.isArray(messages) && messages.every(hasId) && typeof available === 'boolean';

const isInboxPage = ({ items }: Partial<NotificationInboxPage>) => Array.isArray(items) && items.every(hasId);

/** Some events have no payload. */
const withPayload = (item: NotificationInboxItem): NotificationInboxItem =>
  isRecord(item.payload) ? item : { ...item, payload: {} };

/**
 * The three texts may be null or missing, but not of another type: a `training_time` of 18 is
 * refused, while "18:30" passes. The remaining switches aren't checked.
 */
const isPreferences = ({
  enabled,
  training_time,
  nutrition_time,
  reminder_timezone,
}: Partial<NotificationPreferences>) =>
  typeof enabled === 'boolean' &&
  [training_time, nutrition_time, reminder_timezone].every((text) => text == null || typeof text === 'string');

const checkedPreferences = (reply: unknown) =>
  checkedReply<NotificationPreferences>('notification preferences', reply, isPreferences);

/**
 * Orders by time, then by id, so messages with equal times keep the same order after each merge. A
 * time that can't be parsed gives NaN, which also falls through to the ids.
 */
function byTime(first: ConversationMessage, second: ConversationMessage): number {
  const difference = Date.parse(first.created_at) - Date.parse(second.created_at);
  return difference || (first.id < second.id ? -1 : 1);
}
