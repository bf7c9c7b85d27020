/*
 * Loads a conversation, keeps it current and reports to the service what has been read. Polled
 * pages, older pages and read receipts all work on the one cache entry under `queryKey`. Each poll
 * may bring an unread count; while the user is reading, that triggers a receipt, and its success
 * sets the cached count to zero, which ends the cycle.
 */
import { type QueryKey, useMutation, useQueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import {
  type ConversationAddress,
  type ConversationKind,
  createCommunicationApi,
  mergeConversationLatest,
  type ProgramConversation,
} from '@/session/communicationApi';
import { useApi } from '@/session/useApi';
import { recordsNotIn, usePolledPages } from '../communication/polledPages';
import { useIsOnScreen } from '../communication/useIsOnScreen';

const POLL_INTERVAL = 10_000;

type ConversationSource = {
  queryKey: QueryKey;
  kind: ConversationKind;
  address: ConversationAddress;
  /** While the panel is collapsed, new messages stay unread. */
  isExpanded: boolean;
};

/**
 * `||` turns an empty id into null as well, so a missing and an empty id share one cache entry.
 * The user id keeps the entries of different accounts apart.
 */
export function conversationKey(userId: string, kind: ConversationKind, { reviewId, planId }: ConversationAddress) {
  return ['conversations', userId, kind, reviewId || null, planId || null];
}

/** The messages loaded so far, polled for new ones while the conversation is on screen. */
export function useProgramConversation({ queryKey, kind, address, isExpanded }: ConversationSource) {
  const api = useApi(createCommunicationApi);
  const queryClient = useQueryClient();
  const { latest, older } = usePolledPages<ProgramConversation>({
    queryKey,
    interval: POLL_INTERVAL,
    loadNewest() {
      // An edit gives the plan a new id, but the conversation keeps its `review_id`.
      const known = queryClient.getQueryData<ProgramConversation>(queryKey);
      // Must come after the spread to override its `reviewId`. An id in the address wins over the
      // cached one.
      return api.conversation(kind, { ...address, reviewId: address.reviewId || known?.review_id });
    },
    loadOlder: ({ review_id, older_cursor }) => api.conversation(kind, { reviewId: review_id }, older_cursor),
    withNewestPage: mergeConversationLatest,
    withOlderPage,
  });
  const { data: conversation, dataUpdatedAt } = latest;

  const sendReadReceipt = useReadReceipt(queryKey, kind);
  // The hook stands first because `&&` would skip it while the panel is collapsed, and hooks must
  // run on every render.
  const isReading = useIsOnScreen() && isExpanded;
  const reviewId = conversation?.review_id;
  const newestId = conversation?.messages.at(-1)?.id;
  // Before the first load this is `Number(undefined)`, which is NaN and not greater than 0.
  const hasUnread = Number(conversation?.unread_count) > 0;
  useEffect(() => {
    if (isReading && hasUnread && reviewId && newestId) sendReadReceipt({ reviewId, messageId: newestId });
    // `dataUpdatedAt` runs this again after each poll, in case a read receipt got lost.
  }, [dataUpdatedAt, hasUnread, isReading, newestId, reviewId, sendReadReceipt]);

  return { latest, older };
}

function useReadReceipt(queryKey: QueryKey, kind: ConversationKind) {
  const api = useApi(createCommunicationApi);
  const queryClient = useQueryClient();
  const { mutate } = useMutation({
    mutationFn: ({ reviewId, messageId }: { reviewId: string; messageId: string }) =>
      api.readConversation(kind, reviewId, messageId),
    // If a poll brought a newer message while the receipt was on its way, the count stays, and the
    // effect sends another receipt for the newer one.
    onSuccess: (_, { messageId }) =>
      queryClient.setQueryData<ProgramConversation>(queryKey, (shown) =>
        shown?.messages.at(-1)?.id === messageId ? { ...shown, unread_count: 0 } : shown,
      ),
  });
  // React Query keeps `mutate` the same between renders, so it doesn't set off the effect that
  // depends on it.
  return mutate;
}

/**
 * The cursor must come from the older page, or the next request would load the same page again.
 * The other fields stay as shown, since they are more recent.
 */
function withOlderPage(shown: ProgramConversation, { messages, older_cursor }: ProgramConversation) {
  return { ...shown, messages: [...recordsNotIn(shown.messages, messages), ...shown.messages], older_cursor };
}
