/*
 * Connects the notification pages to the service through queries and writes. Reading and saving
 * don't trigger a new load: once the service has confirmed them, they change the cached data under
 * the same key that the queries use, and the page renders from there. The device registration is
 * the exception, as it touches no cached data.
 */
import { useQueryClient } from '@tanstack/react-query';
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
import { useWrite } from '../queries/useWrite';
import { withItemRead, withNewestPage, withOlderPage } from './notificationInbox';
import { createNotificationApi, registerNotifications } from './notificationRuntime';

const POLL_INTERVAL = 15_000;

/**
 * The user's id is part of each key, so a second account on the same phone doesn't see the first
 * one's cached data. A write has to take its key from here as well, or its result wouldn't reach
 * the page.
 */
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
    // Continues from the cursor of the page it is given, while `loadNewest` starts at the top.
    loadOlder: ({ older_cursor }) => api.inbox(older_cursor),
    withNewestPage,
    withOlderPage,
  });
}

/**
 * The item stays unread on screen until the service has confirmed the write. `onRead` is given to
 * `run`, so each press can bring its own callback or none.
 */
export function useReadNotification(id: string) {
  const api = useApi(createCommunicationApi);
  const queryClient = useQueryClient();
  const queryKey = useNotificationKeys().inbox;
  return useWrite(
    (onRead: (() => void) | void) => ({
      send: () => api.readNotification(id),
      isRepeatable: true,
      onDone: () => {
        // If the inbox isn't cached, the updater returns undefined and the cache stays empty.
        queryClient.setQueryData<NotificationInboxPage>(
          queryKey,
          (shown) => shown && withItemRead(shown, id, new Date()),
        );
        onRead?.();
      },
    }),
    { failsQuietly: true },
  );
}

export function useNotificationPreferences() {
  const api = useApi(createCommunicationApi);
  return useQuery({
    ...pollOptions,
    queryKey: useNotificationKeys().preferences,
    queryFn: ({ signal }) => firstAnswer(api.preferences, POLL_INTERVAL, signal),
    enabled: useIsOnScreen(),
    // Polls every 15 s until the preferences have loaded once, then stops the timer. A failed
    // first load is thus repeated without a press.
    refetchInterval: ({ state }) => (state.data ? false : POLL_INTERVAL),
  });
}

export function useSaveNotificationPreferences() {
  const api = useApi(createCommunicationApi);
  const queryClient = useQueryClient();
  const queryKey = useNotificationKeys().preferences;
  return useWrite(({ preferences, onSaved }: PreferenceSave) => ({
    send: () => api.savePreferences(preferences),
    isRepeatable: true,
    // Stores the reply before the form hears of it. In the reverse order, the form would drop its
    // edits while the cache still held the old values.
    onDone: (saved) => {
      queryClient.setQueryData(queryKey, saved);
      onSaved(saved);
    },
  }));
}

/**
 * `onSaved` comes with each save, so it can remember the edits that were sent with it.
 */
type PreferenceSave = { preferences: NotificationPreferences; onSaved: (saved: NotificationPreferences) => void };

/**
 * `registerNotifications` obtains the token and its provider and hands them to `register`, which
 * sends them with the signed-in user's `request`. The reply is one of the outcomes that the page
 * has a message for.
 */
export function useDeviceRegistration() {
  const { request } = useMobileAuth();
  return useWrite(() => ({
    send: () =>
      registerNotifications({
        register: ({ token, provider }) => createNotificationApi(request).registerCurrentDevice(token, provider),
      }),
  }));
}
