/*
 * Loads and changes support tickets through the query cache. `usePages` is the common base of the
 * ticket list and the thread: it fetches pages by cursor and can fall back to the newest one.
 * `checkedReply` tests answers before they are used, so a malformed one counts as an error and
 * isn't cached as data. The two writes keep an id for the same content, so that a repeat is
 * recognisable, and a sent reply is written straight into the cached thread.
 */
import { type InfiniteData, type QueryKey, useQueryClient } from '@tanstack/react-query';
import { checkedReply } from '@/core/checkedReply';
import {
  createSupportApi,
  mergeSupportMessages,
  type SupportCategory,
  type SupportMessage,
  type SupportTicket,
  type SupportTicketPage,
  type SupportTicketRequest,
  type SupportTicketThread,
} from '@/core/support/supportApi';
import { applicationVersion, buildNumber } from '@/platform/device';
import { createMessageRequestId } from '@/session/communicationApi';
import { type SessionRequest } from '@/session/transport/nativeTransport';
import { useApi } from '@/session/useApi';
import { useInfiniteQuery } from '@/shell/queries/useQuery';
import { useIdempotencyKey } from '@/shell/queries/useIdempotencyKey';
import { useWrite } from '@/shell/queries/useWrite';
import { type FeatureLanguage } from '../progress/progressTexts';

const ticketsKey = ['support', 'tickets'];
/**
 * Differs from the list's key in the second part, so a list and a thread never share an entry.
 * Both start with `support`, which lets a query filter address them together.
 */
const threadKey = (ticketId: string) => ['support', 'ticket', ticketId];

/**
 * Defined once, outside the hook, so that `useApi` gets the same function on every render.
 */
const createMemberSupport = (request: SessionRequest) => createSupportApi(request);
const useSupportApi = () => useApi(createMemberSupport);

/**
 * The cursor leads to the page with the next older entries; null marks the oldest page.
 */
type OlderPage = { older_cursor: string | null };

/** Pages from newest to oldest. `refresh` drops all but the newest and refetches it. */
function usePages<Page extends OlderPage>(queryKey: QueryKey, load: (before: string | null) => Promise<Page>) {
  const queryClient = useQueryClient();
  const query = useInfiniteQuery({
    queryKey,
    // The first fetch passes null and so asks for the newest entries. Later ones pass the cursor
    // of the page before.
    queryFn: ({ pageParam }) => load(pageParam),
    initialPageParam: null as string | null,
    // A null cursor makes `hasNextPage` false, which also hides the `OlderPages` button.
    getNextPageParam: ({ older_cursor }) => older_cursor,
  });

  function refresh() {
    // Must come before the refetch, because an infinite query refetches all pages that it holds:
    // with four pages loaded, this makes one request instead of four. Both arrays are cut to the
    // same length, as each page belongs to the param at its index. If nothing is held, nothing is
    // written.
    queryClient.setQueryData<typeof query.data>(
      queryKey,
      (held) => held && { pageParams: held.pageParams.slice(0, 1), pages: held.pages.slice(0, 1) },
    );
    return query.refetch();
  }

  return { query, pages: query.data?.pages ?? [], refresh };
}

/**
 * Checks the id alone, since keys, routes and the merging of pages depend on it. The `?.` makes
 * null and undefined fail the check instead of throwing.
 */
const isTicket = (ticket: unknown) => typeof (ticket as SupportTicket | undefined)?.id === 'string';

export function useTickets() {
  const api = useSupportApi();
  const { pages, ...list } = usePages(ticketsKey, async (before) =>
    checkedReply<SupportTicketPage>(
      'ticket list',
      await api.list({ before }),
      ({ items }) => Array.isArray(items) && items.every(isTicket),
    ),
  );
  // Removes duplicates: new activity reorders the tickets, so two pages can contain the same one.
  const tickets = new Map(pages.flatMap(({ items }) => items).map((ticket) => [ticket.id, ticket]));
  // A map keeps the first position of an id but its last value. Pages with the ids 3, 2 and 2, 1
  // give 3, 2, 1, and ticket 2 has the fields from the second page.
  return { ...list, tickets: [...tickets.values()] };
}

export function useThread(ticketId: string) {
  const api = useSupportApi();
  // Checks the ticket and that `messages` is an array, but not the single messages.
  const { pages, ...thread } = usePages(threadKey(ticketId), async (before) => {
    const page = checkedReply<SupportTicketThread>(
      'ticket',
      await api.detail(ticketId, before),
      ({ ticket, messages }) => isTicket(ticket) && Array.isArray(messages),
    );
    // The last message of the page, or undefined if it has none; then nothing is marked. The call
    // isn't awaited, so it doesn't delay the page, and the `catch` prevents an unhandled
    // rejection.
    const latest = page.messages.at(-1);
    // If this fails, the next fetch marks the messages as read.
    if (latest) api.read(ticketId, latest.id).catch(() => undefined);
    return page;
  });
  // Goes from the last page, the oldest, to the first, so that each step merges newer messages
  // into the older ones.
  const messages = pages.reduceRight<SupportTicketThread['messages']>(
    (older, page) => mergeSupportMessages(older, page.messages),
    [],
  );
  // Every page contains a copy of the ticket. The copy that was fetched last is the newest.
  return { ...thread, ticket: pages.at(-1)?.ticket, messages };
}

export type NewTicket = { category: SupportCategory; subject: string; description: string };

/**
 * Returns the write for a new ticket. `onCreated` gets the stored ticket, whose id leads to its
 * page.
 */
export function useCreateTicket(language: FeatureLanguage, onCreated: (ticket: SupportTicket) => void) {
  const api = useSupportApi();
  const keyFor = useIdempotencyKey<Pick<SupportTicketRequest, 'request_id' | 'metadata'>>();
  return useWrite((ticket: NewTicket) => {
    // While the three values stay the same, `keyFor` returns the same `request_id` and metadata,
    // so sending again after a lost answer repeats the request. A changed description makes it a
    // new request with a new id.
    const origin = keyFor([ticket.category, ticket.subject, ticket.description], () => ({
      request_id: createMessageRequestId(),
      metadata: {
        platform: 'android',
        locale: language,
        app_version: applicationVersion?.slice(0, 40) ?? null,
        build_version: buildNumber?.slice(0, 40) ?? null,
      },
    }));
    return {
      send: async () => checkedReply<SupportTicket>('ticket', await api.create({ ...ticket, ...origin }), isTicket),
      isRepeatable: true,
      // A late answer calls `onCreated` only if `isHere` holds, so that it doesn't move a member
      // who has gone elsewhere.
      onDone: (created, caller) => caller.isHere() && onCreated(created),
    };
  });
}

/**
 * Returns the write for a reply; it takes the trimmed text.
 */
export function useReply(ticketId: string, onSent: () => void) {
  const api = useSupportApi();
  const queryClient = useQueryClient();
  const keyFor = useIdempotencyKey<string>();
  return useWrite((body: string) => {
    // The text alone identifies a reply, so a retry of the same text carries the same id.
    const requestId = keyFor([body], createMessageRequestId);
    return {
      send: async () =>
        checkedReply<SupportMessage>(
          'message',
          await api.reply(ticketId, body, requestId),
          ({ id, created_at }) => typeof id === 'string' && typeof created_at === 'string',
        ),
      isRepeatable: true,
      // Runs once the service has confirmed the message. The thread is updated first and the field
      // is cleared last.
      onDone: (message) => {
        // Shows the reply without a request, even if GETs fail. If the thread isn't cached, the
        // updater returns undefined and the cache stays as it is.
        queryClient.setQueryData<Thread>(threadKey(ticketId), (held) => held && withReply(held, message));
        // Resets the key, so that the same text can be sent again as a new message.
        keyFor([], createMessageRequestId);
        onSent();
      },
    };
  });
}

/**
 * The cached form of a thread. `pages` and `pageParams` run in parallel, so whoever drops pages
 * must cut both.
 */
type Thread = InfiniteData<SupportTicketThread>;

/** Adds the reply to the newest page, drops the older pages and reopens the ticket. */
const withReply = ({ pageParams, pages }: Thread, reply: SupportMessage): Thread => ({
  pageParams: pageParams.slice(0, 1),
  pages: pages.slice(0, 1).map((page) => ({
    ...page,
    ticket: { ...page.ticket, status: 'open', last_activity_at: reply.created_at },
    messages: mergeSupportMessages(page.messages, [reply]),
  })),
});
