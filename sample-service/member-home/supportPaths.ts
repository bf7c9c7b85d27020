/*
 * Keeps support tickets in memory and serves the routes to list, open, view, answer and change
 * them. Requests see only the tickets of the signed-in person. New tickets and messages pass
 * through `once`, so a repeated request creates nothing twice, and `addMessage` then appends the
 * text and moves the ticket to the end of `tickets`. The ticket list depends on that order: a page
 * is taken from the oldest-first array and reversed for the response.
 */
import { randomUUID } from 'node:crypto';
import { z } from 'zod';
import { type SupportMessage, type SupportTicket, supportCategories, supportStatuses } from '@/core/support/supportApi';
import { HOUR } from '../days';
import { text, uuid } from '../fields';
import { people } from '../people';
import { conflict, invalidFields, notFound } from '../problem';
import { readBody, readPage } from '../requests';
import { sampleId } from '../sampleId';
import { type Subject } from '../serviceContext';

const PAGE_SIZE = 20;

/**
 * The owner and the messages are for use in here; `publicTicket` takes them off again.
 */
type Ticket = SupportTicket & { memberId: string; messages: SupportMessage[] };

const versionText = text({ max: 40 }).nullable().optional();
/**
 * `metadata` has to be sent but may be null, while the keys inside it may be left out.
 */
const newTicket = z.strictObject({
  category: z.enum(supportCategories),
  subject: text({ max: 160 }),
  description: text({ max: 4000 }),
  request_id: uuid,
  metadata: z
    .strictObject({
      platform: text({ max: 20 }).nullable().optional(),
      locale: z.enum(['fa', 'en']).nullable().optional(),
      app_version: versionText,
      build_version: versionText,
    })
    .nullable(),
});
const newMessage = z.strictObject({ body: text({ max: 4000 }), request_id: uuid });
const readReceipt = z.strictObject({ message_id: uuid });
const statusChange = z.strictObject({ status: z.enum(supportStatuses), request_id: uuid });

export const supportPaths: Subject = ({ api, signedIn, now }) => {
  const hoursAgo = (hours: number) => new Date(now() - hours * HOUR).toISOString();
  // The hours also go into the id, so the messages of one ticket need different hours.
  const sample = (id: string, hours: number, sender_role: string, body: string): SupportMessage => ({
    id: sampleId(id, hours),
    sender_role,
    body,
    created_at: hoursAgo(hours),
  });
  // The sample notice about the support reply builds its `ticket_id` from the same three parts.
  // Change them together, or the notice leads to no ticket.
  const videoTicket = sampleId('ticket', 'training', 'video');
  /** Oldest activity first. */
  const tickets: Ticket[] = [
    {
      id: videoTicket,
      memberId: people.training.id,
      subject: 'نمایش ندادن ویدئوی حرکت',
      status: 'awaiting_user',
      last_activity_at: hoursAgo(240),
      messages: [
        sample(videoTicket, 262, 'member', 'ویدئوی حرکت اسکوات باز نمی‌شود و فقط تصویر سیاه است.'),
        sample(videoTicket, 240, 'admin', 'ممنون از گزارشت. مشکل رفع شد؛ اگر باز هم دیدی همین‌جا بنویس.'),
      ],
    },
  ];
  /** Responses by sender and request id. */
  const replies = new Map<string, { content: string; reply: object }>();

  /** A retry gets the first response; the same request id with other content is rejected. */
  function once<Reply extends object>(
    memberId: string,
    requestId: string,
    content: unknown,
    answer: () => Reply,
  ): Reply {
    // With the member in the key, two members can use the same request id independently.
    const [key, wanted] = [`${memberId}/${requestId}`, JSON.stringify(content)];
    const earlier = replies.get(key);
    if (earlier && earlier.content !== wanted) throw conflict('The request id belongs to another request.');
    // If `answer` throws, nothing is stored and the request can be tried again. Nothing is awaited
    // between lookup and storing, so two equal requests can't both run `answer`.
    const reply = earlier?.reply ?? answer();
    replies.set(key, { content: wanted, reply });
    return reply as Reply;
  }

  function find(memberId: string, id: string): Ticket {
    // Somebody else's ticket gives the same error as an id that doesn't exist.
    const ticket = tickets.find((known) => known.id === id && known.memberId === memberId);
    if (!ticket) throw notFound('The ticket', 'SUPPORT_TICKET_NOT_FOUND');
    return ticket;
  }

  // Builds a new object, so a reply kept by `once` doesn't change along with the ticket.
  const publicTicket = ({ memberId, messages, ...ticket }: Ticket): SupportTicket => ticket;

  function addMessage(ticket: Ticket, body: string): SupportMessage {
    const message = { id: randomUUID(), sender_role: 'member', body, created_at: new Date(now()).toISOString() };
    ticket.messages.push(message);
    ticket.last_activity_at = message.created_at;
    // Keeps the order by activity. The ticket has to be in `tickets` already: for a missing one
    // `indexOf` gives -1, and `splice` would move the last ticket instead.
    tickets.push(...tickets.splice(tickets.indexOf(ticket), 1));
    return message;
  }

  api.get('/support/tickets', signedIn, (c) => {
    const own = tickets.filter(({ memberId }) => memberId === c.var.person.id);
    const { items, older_cursor } = readPage(c, own, PAGE_SIZE);
    return c.json({ items: items.toReversed().map(publicTicket), older_cursor });
  });

  api.post('/support/tickets', signedIn, async (c) => {
    const { request_id, ...content } = await readBody(c, newTicket);
    const reply = once(c.var.person.id, request_id, content, () => {
      const ticket: Ticket = {
        id: randomUUID(),
        memberId: c.var.person.id,
        subject: content.subject,
        status: 'open',
        last_activity_at: '',
        messages: [],
      };
      // Has to come before `addMessage`, which moves the ticket within the list and fills in
      // `last_activity_at`.
      tickets.push(ticket);
      addMessage(ticket, content.description);
      return publicTicket(ticket);
    });
    return c.json(reply, 201);
  });

  api.get('/support/tickets/:id', signedIn, (c) => {
    const ticket = find(c.var.person.id, c.req.param('id'));
    // Messages stay oldest first, unlike the tickets in the list.
    const { items, older_cursor } = readPage(c, ticket.messages, PAGE_SIZE);
    return c.json({ ticket: publicTicket(ticket), messages: items, older_cursor });
  });

  api.post('/support/tickets/:id/messages', signedIn, async (c) => {
    const ticket = find(c.var.person.id, c.req.param('id'));
    const { request_id, body } = await readBody(c, newMessage);
    // The ticket id is part of the content, so reusing a request id for the same text in another
    // ticket is a conflict, not a retry.
    const reply = once(c.var.person.id, request_id, [ticket.id, body], () => {
      // Checked inside `once`, so the retry of a message sent before the ticket was closed still
      // gets its first response.
      if (ticket.status === 'closed') throw conflict('The ticket is closed.', 'SUPPORT_TICKET_CLOSED');
      ticket.status = 'open';
      return addMessage(ticket, body);
    });
    return c.json(reply, 201);
  });

  api.put('/support/tickets/:id/read', signedIn, async (c) => {
    const { messages } = find(c.var.person.id, c.req.param('id'));
    const { message_id } = await readBody(c, readReceipt);
    if (!messages.some(({ id }) => id === message_id)) {
      throw invalidFields([{ field: 'message_id', code: 'unknown', message: 'Unknown message' }]);
    }
    return c.body(null, 204);
  });

  api.patch('/support/tickets/:id/status', signedIn, async (c) => {
    const ticket = find(c.var.person.id, c.req.param('id'));
    // Leaves `last_activity_at` and the place in the list alone; only a message moves a ticket.
    ticket.status = (await readBody(c, statusChange)).status;
    return c.json(publicTicket(ticket));
  });
};
