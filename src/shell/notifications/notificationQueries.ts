import { useMutation, useQueryClient } from '@tanstack/react-query';
import {
  createCommunicationApi,
  type NotificationInboxPage,
  type NotificationPreferences,
} from '@/session/communicationApi';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { useApi } from '@/session/useApi';
import { firstAnswer, pollOptions, usePolledPages } from '../communication/polledPages';
import { useIsOnScreen } from '../communication/useIsOnScreen';
import { useQuery } from '../queries/useQuery';
import { withItemRead, withNewestPage, withOlderPage } from './notificationInbox';
import { createNotificationApi, registerNotifications } from './notificationRuntime';

const POLL_INTERVAL = 15_000;

function useNotificationKeys() {
  const userId = useMobileAuth().user?.id;
  return { inbox: ['notifications', userId, 'inbox'], preferences: ['notifications', userId, 'preferences'] };
}

export function useNotificationInbox() {
  const api = useApi(createCommunicationApi);
  return usePolledPages<NotificationInboxPage>({
    queryKey: useNotificationKeys().inbox,
    interval: POLL_INTERVAL,
    loadNewest: api.inbox,
    loadOlder: ({ older_cursor }) => api.inbox(older_cursor),
    withNewestPage,
    withOlderPage,
  });
}

export function useReadNotification() {
  const api = useApi(createCommunicationApi);
  const queryClient = useQueryClient();
  const queryKey = useNotificationKeys().inbox;
  return useMutation({
    mutationFn: (id: string) => api.readNotification(id),
    onSuccess: async (_, id) => {
      // A poll under way may not know of it yet and would take it back.
      await queryClient.cancelQueries({ queryKey });
      queryClient.setQueryData<NotificationInboxPage>(
        queryKey,
        (shown) => shown && withItemRead(shown, id, new Date()),
      );
    },
  });
}

export function useNotificationPreferences() {
  const api = useApi(createCommunicationApi);
  return useQuery({
    ...pollOptions,
    queryKey: useNotificationKeys().preferences,
    queryFn: ({ signal }) => firstAnswer(api.preferences, POLL_INTERVAL, signal),
    enabled: useIsOnScreen(),
    refetchInterval: ({ state }) => (state.data ? false : POLL_INTERVAL),
  });
}

export function useSaveNotificationPreferences() {
  const api = useApi(createCommunicationApi);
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
