import { type PushNotifications } from './pushNotifications.types';

export { type DevicePushToken, type NotificationTap } from './pushNotifications.types';

const nothingToEnd = () => {};

/** The service sends push notifications only to phones, so a browser has no token and no taps. */
export const pushNotifications: PushNotifications = {
  readPermission: async () => ({ granted: false, canAskAgain: false }),
  askPermission: async () => ({ granted: false, canAskAgain: false }),
  saveChannel: async () => {},
  readDeviceToken: async () => null,
  subscribeToDeviceToken: () => nothingToEnd,
  withdraw: async () => {},
  subscribeToTaps: () => nothingToEnd,
  readLastTap: () => null,
  presentInForeground: () => {},
};
