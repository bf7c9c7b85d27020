import { pathId } from '../pathId';

export const supportCategories = [
  'technical',
  'account',
  'workout',
  'nutrition',
  'body_analysis',
  'feature_request',
  'other',
] as const;
export type SupportCategory = (typeof supportCategories)[number];

export const supportStatuses = ['open', 'awaiting_user', 'resolved', 'closed'] as const;
export type SupportStatus = (typeof supportStatuses)[number];

export type SupportTicket = { id: string; subject: string; status: SupportStatus; last_activity_at: string };
/** `sender_role` is "admin" for support staff; any other value means the member. */
export type SupportMessage = { id: string; sender_role: string; body: string; created_at: string };

/** `older_cursor` fetches the next older page; null on the oldest one. */
export type SupportTicketPage = { items: SupportTicket[]; older_cursor: string | null };
export type SupportTicketThread = { ticket: SupportTicket; messages: SupportMessage[]; older_cursor: string | null };

/** `request_id` is the idempotency key: a retry with the same id never opens a second ticket. */
export type SupportTicketRequest = {
  category: SupportCategory;
  subject: string;
  description: string;
  request_id: string;
  metadata?: Record<string, string | null> | null;
};

type SupportRequest = (options: {
  path: string;
  method?: 'POST' | 'PUT' | 'PATCH';
  body?: Record<string, unknown>;
}) => Promise<unknown>;

/** For the signed-in member's tickets, or with `admin` for everyone's. */
export function createSupportApi(request: SupportRequest, admin = false) {
  const ticketsPath = admin ? '/api/v1/support/admin/tickets' : '/api/v1/support/tickets';
  const ticketPath = (ticketId: string) => `${ticketsPath}/${pathId(ticketId)}`;
  return {
    list: (filter: Readonly<Record<string, string | null | undefined>> = {}) =>
      request({ path: ticketsPath + queryOf(filter) }) as Promise<SupportTicketPage>,
    create: (ticket: SupportTicketRequest) =>
      request({
        path: ticketsPath,
        method: 'POST',
        body: { ...ticket, metadata: ticket.metadata ? { ...ticket.metadata } : null },
      }) as Promise<SupportTicket>,
    detail: (ticketId: string, before?: string | null) =>
      request({ path: ticketPath(ticketId) + queryOf({ before }) }) as Promise<SupportTicketThread>,
    reply: (ticketId: string, body: string, requestId: string) =>
      request({
        path: `${ticketPath(ticketId)}/messages`,
        method: 'POST',
        body: { body, request_id: requestId },
      }) as Promise<SupportMessage>,
    read: (ticketId: string, messageId: string) =>
      request({ path: `${ticketPath(ticketId)}/read`, method: 'PUT', body: { message_id: messageId } }),
    status: (ticketId: string, status: SupportStatus, requestId: string) =>
      request({ path: `${ticketPath(ticketId)}/status`, method: 'PATCH', body: { status, request_id: requestId } }),
  };
}

/** Merges both lists, oldest first; if a message is in both, the second list's copy wins. */
export function mergeSupportMessages(
  first: readonly SupportMessage[],
  second: readonly SupportMessage[],
): SupportMessage[] {
  const messages = new Map([...first, ...second].map((message) => [message.id, message]));
  return [...messages.values()].sort(
    (a, b) => Date.parse(a.created_at) - Date.parse(b.created_at) || a.id.localeCompare(b.id),
  );
}

export function isSupportTicketId(value: unknown): value is string {
  return typeof value === 'string' && /^[0-9a-f]{8}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{12}$/i.test(value);
}

/** The route that a notification about a support reply opens; null for any other notification. */
export function supportTicketDestination(eventType: unknown, data: unknown, platform: string): string | null {
  if (eventType !== 'support_ticket_reply' || typeof data !== 'object' || data === null) return null;
  const ticketId = 'ticket_id' in data ? data.ticket_id : null;
  if (!isSupportTicketId(ticketId)) return null;
  return platform === 'web' ? `/support/tickets/${ticketId}` : `/member/support-ticket/${ticketId}`;
}

function queryOf(filter: Readonly<Record<string, string | null | undefined>>): string {
  const fields = Object.entries(filter).flatMap(([key, value]) => (value ? `${key}=${encodeURIComponent(value)}` : []));
  return fields.length > 0 ? `?${fields.join('&')}` : '';
}
