import { type QueryKey, useQueryClient } from '@tanstack/react-query';
import { type Dispatch, type SetStateAction, useRef } from 'react';
import { type ConversationKind, createCommunicationApi, type ProgramConversation } from '@/session/communicationApi';
import { useApi } from '@/session/useApi';
import { announce } from '@/design/accessibility/announce';
import { conversationLanguage } from './conversationLanguage';
import {
  canSend,
  emptyOutbox,
  messageToSend,
  type Outbox,
  withMessage,
  withoutAccepted,
  withoutHistory,
  withOutcome,
} from './outbox';

/** Those of an open panel, by review: a plan gets another id with each edit, and its conversation goes on. */
export type Outboxes = Record<string, Outbox>;

type OutboxSource = {
  outboxes: Outboxes;
  setOutboxes: Dispatch<SetStateAction<Outboxes>>;
  queryKey: QueryKey;
  kind: ConversationKind;
  conversation: ProgramConversation | undefined;
  refresh: () => Promise<{ isSuccess: boolean }>;
};

/** What is being written, and the way of each message from there into the history. */
export function useOutbox({ outboxes, setOutboxes, queryKey, kind, conversation, refresh }: OutboxSource) {
  const api = useApi(createCommunicationApi);
  const queryClient = useQueryClient();
  const reviewId = conversation?.review_id ?? '';
  /** Of a message that failed: it is offered again, also after its sender has left. */
  const failedKey = ['unsent message', conversation?.viewer_id, reviewId];
  const outboxIn = (all: Outboxes) => all[reviewId] ?? queryClient.getQueryData<Outbox>(failedKey) ?? emptyOutbox;
  const outbox = withoutHistory(outboxIn(outboxes), conversation);
  // Between two quick taps nothing is drawn: both meet the same outbox.
  const sentFrom = useRef<Outbox | null>(null);

  function change(update: (latest: Outbox) => Outbox) {
    // The outbox and the history may both have changed since the last render.
    const history = queryClient.getQueryData<ProgramConversation>(queryKey);
    setOutboxes((all) => ({ ...all, [reviewId]: update(withoutHistory(outboxIn(all), history)) }));
  }

  async function send() {
    if (!conversation?.available || !reviewId || !canSend(outbox) || sentFrom.current === outbox) return;
    sentFrom.current = outbox;
    const message = messageToSend(outbox, conversation);
    change((latest) => withMessage(latest, message));
    queryClient.removeQueries({ queryKey: failedKey });

    const isAccepted = await api.send(kind, message.reviewId, message.body, message.id).then(
      () => true,
      () => false,
    );
    change((latest) => withOutcome(latest, message, isAccepted ? 'accepted' : 'failed'));
    // As it was sent: of nothing else can the history tell that it has arrived after all.
    const unsent = withOutcome({ draft: '', messages: [message] }, message, 'failed');
    if (!isAccepted) queryClient.setQueryData(failedKey, unsent);
    if (isAccepted) announce(conversationLanguage().copy.sent);
    // After a failure too: perhaps only the answer got lost, and the history has the message.
    if ((await refresh()).isSuccess) change(withoutAccepted);
  }

  function write(draft: string) {
    change((latest) => ({ ...latest, draft }));
    if (!draft && outbox.messages.length > 0) queryClient.removeQueries({ queryKey: failedKey });
  }

  return { outbox, write, send };
}
