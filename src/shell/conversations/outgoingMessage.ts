import { type ConversationMessage, createMessageRequestId, type ProgramConversation } from '@/session/communicationApi';

/** A message as its sender sees it until the history has it. */
export type OutgoingMessage = ConversationMessage & {
  /** The request id: the service stores the message once, however often it is sent under it. */
  id: string;
  reviewId: string;
  /** The newest message there was when this one was first sent. */
  previousId: string | undefined;
  /** Until the service has accepted it. */
  isUnderway: boolean;
};

export function createOutgoingMessage(body: string, conversation: ProgramConversation): OutgoingMessage {
  return {
    id: createMessageRequestId(),
    body,
    created_at: new Date().toISOString(),
    sender_id: conversation.viewer_id,
    reviewId: conversation.review_id,
    previousId: conversation.messages.at(-1)?.id,
    isUnderway: true,
  };
}

/** The history gives messages ids of its own, so this one is known by its sender, its text and its place. */
export function isInHistory({ body, previousId, sender_id }: OutgoingMessage, { messages }: ProgramConversation) {
  const newer = messages.slice(messages.findIndex(({ id }) => id === previousId) + 1);
  return newer.some((message) => message.sender_id === sender_id && message.body === body);
}
