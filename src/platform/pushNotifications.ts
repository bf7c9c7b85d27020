// Imported file by file, because the package's index also loads unused modules and starts a token listener.
import { dismissAllNotificationsAsync } from 'expo-notifications/build/dismissAllNotificationsAsync';
import {
  AndroidImportance,
  AndroidNotificationVisibility,
} from 'expo-notifications/build/NotificationChannelManager.types';
import { getPermissionsAsync, requestPermissionsAsync } from 'expo-notifications/build/NotificationPermissions';
import { type NotificationResponse } from 'expo-notifications/build/Notifications.types';
import {
  addNotificationResponseReceivedListener,
  getLastNotificationResponse,
} from 'expo-notifications/build/NotificationsEmitter';
import { setNotificationHandler } from 'expo-notifications/build/NotificationsHandler';
import PushTokenManager from 'expo-notifications/build/PushTokenManager';
import { setNotificationChannelAsync } from 'expo-notifications/build/setNotificationChannelAsync';
import { Platform } from 'react-native';
import { type DevicePushToken, type NotificationTap, type PushNotifications } from './pushNotifications.types';

export { type DevicePushToken, type NotificationTap } from './pushNotifications.types';

/**
 * Keeps no state of its own: each method passes its call on to the library, and tokens and taps
 * are reduced to the app's own types by the two functions below.
 */
export const pushNotifications: PushNotifications = {
  readPermission: () => getPermissionsAsync(),
  askPermission: () => requestPermissionsAsync(),
  async saveChannel({ id, ...channel }) {
    // The fixed settings follow the spread, so they win over fields of the same name in `channel`.
    await setNotificationChannelAsync(id, {
      ...channel,
      importance: AndroidImportance.DEFAULT,
      lockscreenVisibility: AndroidNotificationVisibility.PRIVATE,
      showBadge: true,
      enableLights: true,
      enableVibrate: true,
    });
  },
  // Nothing is cached, so a caller can simply call again after a rejection.
  readDeviceToken: async () => deviceToken(await PushTokenManager.getDevicePushTokenAsync?.()),
  subscribeToDeviceToken(listener) {
    // A renewed token goes through the same `deviceToken` as one that was read, so callers can
    // treat both alike.
    const subscription = PushTokenManager.addListener('onDevicePushToken', ({ devicePushToken }) =>
      listener(deviceToken(devicePushToken)),
    );
    return () => subscription.remove();
  },
  async withdraw() {
    // Dismissing first clears the screen even if unregistering rejects; in that case the second
    // dismissal below is never reached and the caller gets the error.
    await dismissAllNotificationsAsync();
    await PushTokenManager.unregisterForNotificationsAsync?.();
    // Another notification may have arrived before the phone was unregistered.
    await dismissAllNotificationsAsync();
  },
  subscribeToTaps(listener) {
    // The returned function ends only this subscription; other listeners keep theirs.
    const subscription = addNotificationResponseReceivedListener((response) => listener(notificationTap(response)));
    return () => subscription.remove();
  },
  readLastTap() {
    // Nothing is cleared here, so repeated calls can return the same tap. Its id lets a caller
    // recognize one it has already handled.
    const response = getLastNotificationResponse();
    return response && notificationTap(response);
  },
  presentInForeground() {
    // The library holds a single handler, so this replaces one set earlier. It gives the same
    // answer for every notification, whatever its channel or content.
    setNotificationHandler({
      handleNotification: async () => ({
        shouldShowBanner: true,
        shouldShowList: true,
        shouldPlaySound: true,
        shouldSetBadge: true,
      }),
    });
  },
};

/**
 * `data` stays `unknown` and is passed on as it came, without a check of its form.
 */
function deviceToken(data: unknown): DevicePushToken {
  return { type: Platform.OS, data };
}

/**
 * Keeps the identifier and the data that was sent along; the title and text are dropped. A request
 * "0:17" with data `{ event_type: 'support_reply' }` becomes `{ id: '0:17', data: { event_type:
 * 'support_reply' } }`.
 */
function notificationTap({ notification: { request } }: NotificationResponse): NotificationTap {
  return { id: request.identifier, data: request.content.data };
}
