import { type ConversationMessage, createMessageRequestId, type ProgramConversation } from '@/session/communicationApi';

/** What somebody has written in a conversation and its history does not have yet. */
export type Outbox = {
  /** The text in the field. */
  draft: string;
  /** In the order in which they were sent; the service has accepted all but the last. */
  messages: readonly OutgoingMessage[];
};

export type OutgoingMessage = ConversationMessage & {
  /** The request id: the service stores the message once, however often it is sent under it. */
  id: string;
  reviewId: string;
  step: 'underway' | 'accepted' | 'failed';
  /** The newest message of the history when this one was written. */
  previousId: string | undefined;
  /** How many messages with the same text go into the history between the two. */
  earlierTwins: number;
};

export const emptyOutbox: Outbox = { draft: '', messages: [] };

export function canSend({ draft, messages }: Outbox): boolean {
  return draft.trim() !== '' && messages.every(({ step }) => step !== 'underway');
}

/** The same text after a failure is the same message, sent under the same id. */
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

/** A failed message drops out: its text came back to the draft, and leaves with it. */
export function withMessage({ messages }: Outbox, message: OutgoingMessage): Outbox {
  return { draft: '', messages: [...messages.filter(({ step }) => step === 'accepted'), message] };
}

/** The text of a failed message comes back to the field, before what has been written since. */
export function withOutcome(outbox: Outbox, { id, body }: OutgoingMessage, step: 'accepted' | 'failed'): Outbox {
  const { draft, messages } = outbox;
  // The history may have had the message before its answer came.
  if (messages.every((message) => message.id !== id)) return outbox;
  return {
    draft: step === 'failed' ? [body, draft].filter(Boolean).join('\n') : draft,
    messages: messages.map((message) => (message.id === id ? { ...message, step } : message)),
  };
}

export function withoutAccepted({ draft, messages }: Outbox): Outbox {
  return { draft, messages: messages.filter(({ step }) => step !== 'accepted') };
}

/** Without what the history has, also where the service had taken a message and only its answer got lost. */
export function withoutHistory(outbox: Outbox, conversation: ProgramConversation | undefined): Outbox {
  const stored = conversation ? outbox.messages.filter((message) => isInHistory(message, conversation)) : [];
  if (stored.length === 0) return outbox;
  const failed = stored.find(({ step }) => step === 'failed');
  return {
    draft: failed ? withoutText(outbox.draft, failed.body) : outbox.draft,
    messages: outbox.messages.filter((message) => !stored.includes(message)),
  };
}

/** Leaves what stands below the text. */
function withoutText(draft: string, text: string): string {
  const start = draft.trimStart();
  const rest = start.slice(text.length);
  return start.startsWith(text) && /^\s*(\n|$)/.test(rest) ? rest.trimStart() : draft;
}

/** The history gives messages ids of its own, so this one is known by its sender, its text and its place. */
function isInHistory(
  { body, earlierTwins, previousId, sender_id }: OutgoingMessage,
  { messages }: ProgramConversation,
) {
  const newer = messages.slice(messages.findIndex(({ id }) => id === previousId) + 1);
  return newer.filter((message) => message.sender_id === sender_id && message.body === body).length > earlierTwins;
}
