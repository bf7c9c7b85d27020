import { type ConversationMessage, createMessageRequestId, type ProgramConversation } from '@/session/communicationApi';

/** The draft and the sent messages that the conversation's history doesn't contain yet. */
export type Outbox = {
  draft: string;
  /** In the order in which they were sent. Only the last one can be underway or failed. */
  messages: readonly OutgoingMessage[];
};

export type OutgoingMessage = ConversationMessage & {
  /** The idempotency key: the service stores the message once, however often it is sent. */
  id: string;
  reviewId: string;
  step: 'underway' | 'accepted' | 'failed';
  /** The id of the newest message in the history when this one was first sent. */
  previousId: string | undefined;
  /** How many earlier messages in the outbox have the same text, so that `isInHistory` can tell them apart. */
  earlierTwins: number;
};

export const emptyOutbox: Outbox = { draft: '', messages: [] };

export function canSend({ draft, messages }: Outbox): boolean {
  return draft.trim() !== '' && messages.every(({ step }) => step !== 'underway');
}

/** A failed message whose text is unchanged is sent again under the same id. */
export function messageToSend({ draft, messages }: Outbox, conversation: ProgramConversation): OutgoingMessage {
  const body = draft.trim();
  const twins = messages.filter((message) => message.body === body);
  const failed = twins.find(({ step }) => step === 'failed');
  if (failed) return { ...failed, step: 'underway' };
  return {
    id: createMessageRequestId(),
    body,
    created_at: new Date().toISOString(),
    sender_id: conversation.viewer_id,
    reviewId: conversation.review_id,
    step: 'underway',
    previousId: conversation.messages.at(-1)?.id,
    earlierTwins: twins.length,
  };
}

/** Adds a message and empties the draft. Drops a failed message, because its text was put back into the draft. */
export function withMessage({ messages }: Outbox, message: OutgoingMessage): Outbox {
  return { draft: '', messages: [...messages.filter(({ step }) => step === 'accepted'), message] };
}

/** Marks a message as accepted or failed. The text of a failed message is put back at the start of the draft. */
export function withOutcome(outbox: Outbox, { id, body }: OutgoingMessage, step: 'accepted' | 'failed'): Outbox {
  const { draft, messages } = outbox;
  // If the history already contains the message, it is no longer in the outbox.
  if (messages.every((message) => message.id !== id)) return outbox;
  return {
    draft: step === 'failed' ? [body, draft].filter(Boolean).join('\n') : draft,
    messages: messages.map((message) => (message.id === id ? { ...message, step } : message)),
  };
}

export function withoutAccepted({ draft, messages }: Outbox): Outbox {
  return { draft, messages: messages.filter(({ step }) => step !== 'accepted') };
}

/** Removes the messages that the history contains. These can include a failed message whose response was lost. */
export function withoutHistory(outbox: Outbox, conversation: ProgramConversation | undefined): Outbox {
  const stored = conversation ? outbox.messages.filter((message) => isInHistory(message, conversation)) : [];
  if (stored.length === 0) return outbox;
  const failed = stored.find(({ step }) => step === 'failed');
  return {
    draft: failed ? withoutText(outbox.draft, failed.body) : outbox.draft,
    messages: outbox.messages.filter((message) => !stored.includes(message)),
  };
}

/** Removes the text from the start of the draft, if it is still there unchanged. */
function withoutText(draft: string, text: string): string {
  const start = draft.trimStart();
  const rest = start.slice(text.length);
  return start.startsWith(text) && /^\s*(\n|$)/.test(rest) ? rest.trimStart() : draft;
}

/** Recognises a sent message by its sender, text and position, because the history gives it a new id. */
function isInHistory(
  { body, earlierTwins, previousId, sender_id }: OutgoingMessage,
  { messages }: ProgramConversation,
) {
  const newer = messages.slice(messages.findIndex(({ id }) => id === previousId) + 1);
  return newer.filter((message) => message.sender_id === sender_id && message.body === body).length > earlierTwins;
}
