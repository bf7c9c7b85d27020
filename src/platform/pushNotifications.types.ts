export type PushPermission = { granted: boolean; canAskAgain: boolean };

/** `type` is the platform, `data` its native token. */
export type DevicePushToken = { type: string; data: unknown };

/** An Android notification channel, which users can silence separately. */
type NotificationChannel = {
  id: string;
  name: string;
  description: string;
  lightColor: string;
  /** In milliseconds: wait, vibrate, pause, vibrate. */
  vibrationPattern: number[];
};

/** `data` is what the service sent along with the notification. */
export type NotificationTap = { id: string; data: unknown };

export type PushNotifications = {
  readPermission(): Promise<PushPermission>;
  /** Shows the system's permission prompt, if the system still allows it. */
  askPermission(): Promise<PushPermission>;
  /** Creates or updates the channel; the lock screen hides the content of its notifications. */
  saveChannel(channel: NotificationChannel): Promise<void>;
  /** Null if the platform has no push service. */
  readDeviceToken(): Promise<DevicePushToken | null>;
  subscribeToDeviceToken(listener: (token: DevicePushToken) => void): () => void;
  /** Dismisses all notifications and unregisters the push token, so that nothing more arrives. Rejects when offline. */
  withdraw(): Promise<void>;
  subscribeToTaps(listener: (tap: NotificationTap) => void): () => void;
  /** The last notification tap, which may have launched the app. */
  readLastTap(): NotificationTap | null;
  /** Also shows notifications that arrive while the app is in the foreground. */
  presentInForeground(): void;
};
