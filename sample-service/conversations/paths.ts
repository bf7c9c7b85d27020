/*
 * Serves conversations between a member and a specialist: reading a page, sending a message and
 * marking messages as read. Conversations and inboxes come from stores shared through the context,
 * while the map of handled request ids belongs to this registration. Each handler gets its
 * conversation through find, which also checks access, before it touches any message. Sending
 * stores the message, remembers its request id and then delivers a notice to the other person.
 */
import { randomUUID } from 'node:crypto';
import { type Context } from 'hono';
import { z } from 'zod';
import { text, uuid } from '../fields';
import { openInboxes } from '../notifications/inboxes';
import { messageNotice } from '../notifications/notificationSamples';
import { type Person } from '../people';
import { conflict, forbidden, invalidFields, notFound } from '../problem';
import { readBody, readPage } from '../requests';
import { type SignedIn, type Subject } from '../serviceContext';
import { type Conversation, type Message, openConversations } from './conversations';

const PAGE_SIZE = 20;

/**
 * The pattern demands at least one character that isn't whitespace, so a blank message is refused.
 */
const newMessage = z.strictObject({ body: text({ max: 2000 }).regex(/\S/), request_id: uuid });
const readReceipt = z.strictObject({ message_id: uuid });

export const conversationPaths: Subject = (context) => {
  const { api, signedIn, now } = context;
  const inboxes = context.shared(openInboxes);
  const conversations = context.shared(openConversations);
  /** Messages by sender and request id, so that a retry doesn't add a message twice. */
  const sent = new Map<string, Message>();

  // Counts over the whole conversation, not just the page being shown. The sender is excluded by
  // id, because a new message is stored with an empty set of readers.
  const unreadCount = (conversation: Conversation, reader: Person) =>
    conversations
      .messagesOf(conversation)
      .filter(({ message, readerIds }) => message.sender_id !== reader.id && !readerIds.has(reader.id)).length;

  // Throws instead of returning nothing, so callers can use the result at once. A missing
  // conversation is reported as not found and someone else's as forbidden. Access follows the
  // current specialistId, so a specialist who is no longer named there is refused.
  function find(viewer: Person, isAsked: (conversation: Conversation) => boolean): Conversation {
    const conversation = conversations.find(isAsked);
    if (!conversation) throw notFound('The conversation');
    if (viewer.id === conversation.memberId || viewer.id === conversation.specialistId) return conversation;
    throw viewer.specialty
      ? forbidden('Only the assigned specialist may read this.', 'SPECIALIST_RELATIONSHIP_REQUIRED')
      : forbidden('This conversation belongs to someone else.');
  }

  // The kind in the path isn't validated; an unknown one matches no conversation and ends as not
  // found.
  const byReview = (c: Context<SignedIn>) =>
    find(c.var.person, ({ kind, reviewId }) => kind === c.req.param('kind') && reviewId === c.req.param('reviewId'));

  function page(c: Context<SignedIn>, conversation: Conversation) {
    const messages = conversations.messagesOf(conversation).map(({ message }) => message);
    const { items, older_cursor } = readPage(c, messages, PAGE_SIZE);
    return c.json({
      review_id: conversation.reviewId,
      plan_id: conversation.planId,
      kind: conversation.kind,
      available: conversation.specialistId !== null,
      viewer_id: c.var.person.id,
      unread_count: unreadCount(conversation, c.var.person),
      older_cursor,
      messages: items,
    });
  }

  api.get('/program-conversations/:kind/by-plan/:planId', signedIn, (c) => {
    const { kind, planId } = c.req.param();
    const conversation = find(c.var.person, (asked) => asked.kind === kind && asked.planId === planId);
    return page(c, conversation);
  });

  api.get('/program-conversations/:kind/:reviewId', signedIn, (c) => page(c, byReview(c)));

  api.post('/program-conversations/:kind/:reviewId', signedIn, async (c) => {
    const sender = c.var.person;
    const conversation = byReview(c);
    const { body, request_id } = await readBody(c, newMessage);
    // This also narrows specialistId to a string, which the choice of recipient below depends on.
    if (!conversation.specialistId) throw conflict('No specialist is assigned to this program.');

    const request = `${sender.id}/${request_id}`;
    // Nothing is awaited from this lookup until the message is recorded, so two simultaneous
    // retries can't both miss it and add the message twice.
    const earlier = sent.get(request);
    if (earlier && earlier.body !== body) throw conflict('The request id belongs to another message.');
    // A retry gets the original message with status 200 instead of 201, and no second notice is
    // delivered.
    if (earlier) return c.json(earlier);

    const message = { id: randomUUID(), sender_id: sender.id, body, created_at: new Date(now()).toISOString() };
    conversations.add(conversation, message);
    sent.set(request, message);
    const recipientId = sender.id === conversation.memberId ? conversation.specialistId : conversation.memberId;
    inboxes.deliver(recipientId, messageNotice(conversation, sender.name ?? 'طرف گفت‌وگو'));
    return c.json(message, 201);
  });

  api.put('/program-conversations/:kind/:reviewId/read', signedIn, async (c) => {
    const reader = c.var.person;
    const conversation = byReview(c);
    const { message_id } = await readBody(c, readReceipt);
    const messages = conversations.messagesOf(conversation);
    const index = messages.findIndex(({ message }) => message.id === message_id);
    // The id is looked up within this conversation, so a message from an unrelated one is refused
    // as unknown.
    if (index < 0) throw invalidFields([{ field: 'message_id', code: 'unknown', message: 'Unknown message' }]);
    // Reading a message implies having read those before it: index 2 marks the messages 0, 1 and
    // 2. Repeating the request changes nothing, as the readers are a set.
    for (const { readerIds } of messages.slice(0, index + 1)) readerIds.add(reader.id);
    return c.json({ unread_count: unreadCount(conversation, reader) });
  });
};
