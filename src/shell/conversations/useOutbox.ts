import { type QueryKey, useQueryClient } from '@tanstack/react-query';
import { useSyncExternalStore } from 'react';
import { type ConversationKind, createCommunicationApi, type ProgramConversation } from '@/session/communicationApi';
import { useApi } from '@/session/useApi';
import { announce } from '@/design/accessibility/announce';
import { useOwnTypedWork } from '../typedWork/useTypedWork';
import { conversationLanguage } from './conversationLanguage';
import {
  afterRestart,
  canSend,
  emptyOutbox,
  messageToSend,
  type Outbox,
  withMessage,
  withoutAccepted,
  withoutHistory,
  withOutcome,
} from './outbox';

type OutboxSource = {
  queryKey: QueryKey;
  kind: ConversationKind;
  conversation: ProgramConversation | undefined;
  refresh: () => Promise<{ isSuccess: boolean }>;
};

/** What is being written, and the way of each message from there into the history. */
export function useOutbox({ queryKey, kind, conversation, refresh }: OutboxSource) {
  const api = useApi(createCommunicationApi);
  const queryClient = useQueryClient();
  const typed = useOwnTypedWork();
  // A plan gets another id with each edit, and its conversation goes on.
  const place = `message ${kind} ${conversation?.review_id}`;
  const readKept = () => typed.read(place, emptyOutbox, afterRestart);
  const kept = useSyncExternalStore(typed.subscribe, readKept);

  // The outbox and the history may both have changed since the last render.
  const read = () => withoutHistory(readKept(), queryClient.getQueryData<ProgramConversation>(queryKey));
  const change = (update: (outbox: Outbox) => Outbox) => typed.write(place, emptyOutbox, update(read()));

  async function send() {
    const outbox = read();
    if (!conversation?.available || !conversation.review_id || !canSend(outbox)) return;
    const message = messageToSend(outbox, conversation);
    change(() => withMessage(outbox, message));

    const isAccepted = await api.send(kind, message.reviewId, message.body, message.id).then(
      () => true,
      () => false,
    );
    change((current) => withOutcome(current, message, isAccepted ? 'accepted' : 'failed'));
    if (isAccepted) announce(conversationLanguage().copy.sent);
    // After a failure too: perhaps only the answer got lost, and the history has the message.
    if ((await refresh()).isSuccess) change(withoutAccepted);
  }

  return {
    outbox: withoutHistory(kept, conversation),
    write: (draft: string) => change((outbox) => ({ ...outbox, draft })),
    send,
  };
}
