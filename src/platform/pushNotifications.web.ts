import { type PushNotifications } from './pushNotifications.types';

export { type DevicePushToken, type NotificationTap } from './pushNotifications.types';

const nothingToEnd = () => {};

/** The service sends pushes to phones only: a browser page has no token to register and hears of no tap. */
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
