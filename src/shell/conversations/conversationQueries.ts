import { useMutation, useQuery, useQueryClient } from '@tanstack/react-query';
import { useEffect, useMemo } from 'react';
import {
  type ConversationAddress,
  type ConversationKind,
  createCommunicationApi,
  mergeConversationLatest,
  type ProgramConversation,
} from '@/session/communicationApi';
import { useMobileAuth } from '@/session/MobileAuthProvider';

const POLL_INTERVAL = 10_000;

export function useCommunicationApi() {
  const { request } = useMobileAuth();
  return useMemo(() => createCommunicationApi(request), [request]);
}

type ConversationSource = {
  userId: string;
  kind: ConversationKind;
  address: ConversationAddress;
  /** New messages are asked for only then, and count as read only then. */
  isOnScreen: boolean;
  isExpanded: boolean;
};

/** The conversation as far as it is loaded, kept up to date while it is on screen. */
export function useProgramConversation({ userId, kind, address, isOnScreen, isExpanded }: ConversationSource) {
  const api = useCommunicationApi();
  const queryClient = useQueryClient();
  const queryKey = ['conversations', userId, kind, address.reviewId || null, address.planId || null];
  const shownNow = () => queryClient.getQueryData<ProgramConversation>(queryKey);
  const change = (update: (shown: ProgramConversation) => ProgramConversation) =>
    queryClient.setQueryData<ProgramConversation>(queryKey, (shown) => shown && update(shown));

  const latest = useQuery({
    queryKey,
    queryFn: async () => {
      const page = await api.conversation(kind, address);
      return mergeConversationLatest(shownNow(), page);
    },
    enabled: isOnScreen,
    refetchInterval: POLL_INTERVAL,
    refetchOnReconnect: true,
    // Every poll is the next try, also when the phone only believes itself offline.
    networkMode: 'always',
    retry: false,
  });

  const older = useMutation({
    mutationFn: ({ review_id, older_cursor }: ProgramConversation) =>
      api.conversation(kind, { reviewId: review_id }, older_cursor),
    onSuccess: (page, { older_cursor }) =>
      change((shown) => (shown.older_cursor === older_cursor ? withOlderPage(shown, page) : shown)),
  });

  const { mutate: markRead } = useMutation({
    mutationFn: ({ reviewId, messageId }: { reviewId: string; messageId: string }) =>
      api.readConversation(kind, reviewId, messageId),
    onSuccess: (_, { messageId }) =>
      change((shown) => (shown.messages.at(-1)?.id === messageId ? { ...shown, unread_count: 0 } : shown)),
  });

  const conversation = latest.data;
  const reviewId = conversation?.review_id;
  const newestId = conversation?.messages.at(-1)?.id;
  const hasUnread = Number(conversation?.unread_count) > 0;
  const { dataUpdatedAt } = latest;

  useEffect(() => {
    if (isOnScreen && isExpanded && hasUnread && reviewId && newestId) markRead({ reviewId, messageId: newestId });
    // A receipt that got lost is sent again with the next page that still counts unread messages.
  }, [dataUpdatedAt, hasUnread, isExpanded, isOnScreen, markRead, newestId, reviewId]);

  return {
    conversation,
    // Stays true while a poll tries again, and until one succeeds.
    hasLoadFailed: latest.errorUpdatedAt > dataUpdatedAt,
    isLoading: latest.isFetching,
    refresh: latest.refetch,
    older,
  };
}

function withOlderPage(shown: ProgramConversation, page: ProgramConversation): ProgramConversation {
  const shownIds = new Set(shown.messages.map(({ id }) => id));
  const earlier = page.messages.filter(({ id }) => !shownIds.has(id));
  return { ...shown, messages: [...earlier, ...shown.messages], older_cursor: page.older_cursor };
}
