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

/** By review id, because a plan's id changes with every edit. */
export type Outboxes = Record<string, Outbox>;

type OutboxSource = {
  outboxes: Outboxes;
  setOutboxes: Dispatch<SetStateAction<Outboxes>>;
  queryKey: QueryKey;
  kind: ConversationKind;
  conversation: ProgramConversation | undefined;
  refresh: () => Promise<{ isSuccess: boolean }>;
};

/** Keeps a conversation's draft, and its sent messages until the history contains them. */
export function useOutbox({ outboxes, setOutboxes, queryKey, kind, conversation, refresh }: OutboxSource) {
  const api = useApi(createCommunicationApi);
  const queryClient = useQueryClient();
  const reviewId = conversation?.review_id ?? '';
  /** The query cache keeps a failed message under this key, to offer it again after the panel has unmounted. */
  const failedKey = ['unsent message', conversation?.viewer_id, reviewId];
  const outboxIn = (all: Outboxes) => all[reviewId] ?? queryClient.getQueryData<Outbox>(failedKey) ?? emptyOutbox;
  const outbox = withoutHistory(outboxIn(outboxes), conversation);
  // Prevents sending a message twice: React may not re-render between two quick taps.
  const sentFrom = useRef<Outbox | null>(null);

  function change(update: (latest: Outbox) => Outbox) {
    // Uses the latest outbox and history, which may have changed since the last render.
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
    // Stores the message, not only its text, so that `withoutHistory` can recognize it.
    const unsent = withOutcome({ draft: '', messages: [message] }, message, 'failed');
    if (!isAccepted) queryClient.setQueryData(failedKey, unsent);
    if (isAccepted) announce(conversationLanguage().copy.sent);
    // Refetches the history even after a failure: if only the response got lost, the history contains the message.
    if ((await refresh()).isSuccess) change(withoutAccepted);
  }

  function write(draft: string) {
    change((latest) => ({ ...latest, draft }));
    if (!draft && outbox.messages.length > 0) queryClient.removeQueries({ queryKey: failedKey });
  }

  return { outbox, write, send };
}
