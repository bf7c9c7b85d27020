export type PushPermission = { granted: boolean; canAskAgain: boolean };

/** As the platform gives it; `type` names the platform. */
export type DevicePushToken = { type: string; data: unknown };

/** A group of notifications that the phone's owner can quieten on its own. */
type NotificationChannel = {
  id: string;
  name: string;
  description: string;
  lightColor: string;
  /** Milliseconds: wait, vibrate, pause, vibrate. */
  vibrationPattern: number[];
};

/** A notification that was tapped, with the data that the service sent along. */
export type NotificationTap = { id: string; data: unknown };

export type PushNotifications = {
  readPermission(): Promise<PushPermission>;
  /** Shows the system's prompt where it still may. */
  askPermission(): Promise<PushPermission>;
  /** Creates the channel or updates it; a locked screen hides what its notifications say. */
  saveChannel(channel: NotificationChannel): Promise<void>;
  /** Null where there is no push service. */
  readDeviceToken(): Promise<DevicePushToken | null>;
  /** The listener hears every new token until the result is called. */
  subscribeToDeviceToken(listener: (token: DevicePushToken) => void): () => void;
  /** Takes away what is shown and gives up the token, so that pushes to it reach nobody. Fails without a connection. */
  withdraw(): Promise<void>;
  subscribeToTaps(listener: (tap: NotificationTap) => void): () => void;
  /** The last tap, which may have launched the app. */
  readLastTap(): NotificationTap | null;
  /** Shows what arrives while the app is open just like everything else. */
  presentInForeground(): void;
};
