import { useMutation, useQuery, useQueryClient } from '@tanstack/react-query';
import { type NotificationInboxPage, type NotificationPreferences } from '@/session/communicationApi';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { useCommunicationApi } from '../conversations/conversationQueries';
import { useIsOnScreen } from '../conversations/useIsOnScreen';
import { withItemRead, withNewestPage, withOlderPage } from './notificationInbox';
import { createNotificationApi, registerNotifications } from './notificationRuntime';

const POLL_INTERVAL = 15_000;

// Every poll is the next try, also when the phone only believes itself offline.
const pollOptions = { networkMode: 'always', retry: false } as const;

function useNotificationKeys() {
  const userId = useMobileAuth().user?.id;
  return { inbox: ['notifications', userId, 'inbox'], preferences: ['notifications', userId, 'preferences'] };
}

/** The inbox as far as it is loaded, kept up to date while it is on screen. */
export function useNotificationInbox() {
  const api = useCommunicationApi();
  const queryClient = useQueryClient();
  const queryKey = useNotificationKeys().inbox;
  return useQuery({
    ...pollOptions,
    queryKey,
    queryFn: async () => {
      const newest = await api.inbox();
      return withNewestPage(queryClient.getQueryData(queryKey), newest);
    },
    enabled: useIsOnScreen(),
    refetchInterval: POLL_INTERVAL,
  });
}

export function useOlderNotifications() {
  const api = useCommunicationApi();
  const changeInbox = useInboxChange();
  return useMutation({
    mutationFn: (cursor: string) => api.inbox(cursor),
    onSuccess: (older, cursor) =>
      changeInbox((shown) => (shown.older_cursor === cursor ? withOlderPage(shown, older) : shown)),
  });
}

export function useReadNotification() {
  const api = useCommunicationApi();
  const changeInbox = useInboxChange();
  return useMutation({
    mutationFn: (id: string) => api.readNotification(id),
    onSuccess: (_, id) => changeInbox((shown) => withItemRead(shown, id, new Date())),
  });
}

function useInboxChange() {
  const queryClient = useQueryClient();
  const queryKey = useNotificationKeys().inbox;
  return async (change: (shown: NotificationInboxPage) => NotificationInboxPage) => {
    // A poll under way may not know of the change yet and would take it back.
    await queryClient.cancelQueries({ queryKey });
    queryClient.setQueryData<NotificationInboxPage>(queryKey, (shown) => shown && change(shown));
  };
}

export function useNotificationPreferences() {
  const api = useCommunicationApi();
  return useQuery({
    ...pollOptions,
    queryKey: useNotificationKeys().preferences,
    queryFn: api.preferences,
    enabled: useIsOnScreen(),
    refetchInterval: ({ state }) => (state.data ? false : POLL_INTERVAL),
  });
}

export function useSaveNotificationPreferences() {
  const api = useCommunicationApi();
  const queryClient = useQueryClient();
  const queryKey = useNotificationKeys().preferences;
  return useMutation({
    mutationFn: (preferences: NotificationPreferences) => api.savePreferences(preferences),
    onSuccess: async (saved) => {
      await queryClient.cancelQueries({ queryKey });
      queryClient.setQueryData(queryKey, saved);
    },
  });
}

/** Has notifications sent to this phone, and tells how that went. */
export function useDeviceRegistration() {
  const { request } = useMobileAuth();
  return useMutation({
    mutationFn: () =>
      registerNotifications({
        register: ({ token, provider }) => createNotificationApi(request).registerCurrentDevice(token, provider),
      }),
  });
}
