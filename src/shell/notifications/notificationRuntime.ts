import { Platform } from 'react-native';
import { type DevicePushToken, pushNotifications } from '@/platform/pushNotifications';
import { readSecret, writeSecret } from '@/platform/secureStore';
import { type SessionRequest } from '@/session/transport/nativeTransport';
import { connectivityMonitor } from '../connectivity/connectivityMonitor';

export const NOTIFICATION_PERMISSION_REQUESTED_KEY = 'korvanta.notifications.permission-requested';

export type NotificationPermissionOutcome =
  | 'not_required'
  | 'granted'
  /** The system would show its prompt again, but the app asks only once. */
  | 'denied'
  /** The system won't show its prompt again. */
  | 'blocked';

export type NotificationRegistrationOutcome = 'registered' | 'permission_denied' | 'token_unavailable';

export type NativePushToken = { provider: 'fcm'; token: string };

type PermissionFlagStore = { read: () => Promise<string | null>; write: (value: string) => Promise<void> };

/** Holds "1" once the system's prompt has been shown on this phone, to any user. */
export const notificationPermissionFlagStore: PermissionFlagStore = {
  read: () => readSecret(NOTIFICATION_PERMISSION_REQUESTED_KEY),
  write: (value) => writeSecret(NOTIFICATION_PERMISSION_REQUESTED_KEY, value),
};

const vibrationPattern = [0, 250, 250, 250];

/** The service sends each notification to one of these. */
export const ANDROID_NOTIFICATION_CHANNELS = [
  {
    id: 'korvanta-activity',
    name: 'فعالیت‌های کروانتیان',
    description: 'به‌روزرسانی‌های برنامه تمرینی و تغذیه‌ای',
    lightColor: '#7C5CFC',
    vibrationPattern,
  },
  {
    id: 'korvanta-reminders',
    name: 'یادآوری‌های کروانتیان',
    description: 'یادآوری‌های چرخه و بررسی‌های برنامه',
    lightColor: '#49D3A4',
    vibrationPattern,
  },
  {
    id: 'korvanta-health',
    name: 'به‌روزرسانی‌های سلامت',
    description: 'نتیجه‌های تحلیل بدن و تصمیم‌های بالینی',
    lightColor: '#FFB86B',
    vibrationPattern,
  },
];

/** Shows notifications even while the app is open. Call it once, before the first screen renders. */
export function configureNotificationRuntime() {
  pushNotifications.presentInForeground();
}

export function androidApiLevel(version: unknown): number | null {
  if (typeof version === 'number') return Number.isFinite(version) ? Math.trunc(version) : null;
  return typeof version === 'string' && /^\d+$/.test(version) ? Number(version) : null;
}

export function androidNotificationPermissionRequired(version: unknown = Platform.Version): boolean {
  const level = androidApiLevel(version);
  return level !== null && level >= 33;
}

export async function configureAndroidNotificationChannels() {
  const level = androidApiLevel(Platform.Version);
  if (level !== null && level < 26) return;
  for (const channel of ANDROID_NOTIFICATION_CHANNELS) await pushNotifications.saveChannel(channel);
}

/** Shows the system's prompt at most once per installation. */
export async function requestNotificationPermission(
  flagStore = notificationPermissionFlagStore,
): Promise<NotificationPermissionOutcome> {
  if (!androidNotificationPermissionRequired()) return 'not_required';
  const current = await pushNotifications.readPermission();
  if (current.granted) return 'granted';
  if (!current.canAskAgain) return 'blocked';
  if ((await flagStore.read()) === '1') return 'denied';

  const answer = await pushNotifications.askPermission();
  await flagStore.write('1');
  if (answer.granted) return 'granted';
  return answer.canAskAgain ? 'denied' : 'blocked';
}

export async function prepareNotifications(flagStore = notificationPermissionFlagStore) {
  await configureAndroidNotificationChannels();
  return requestNotificationPermission(flagStore);
}

export function nativePushTokenFromDevicePushToken(deviceToken: DevicePushToken | null): NativePushToken | null {
  if (deviceToken?.type !== 'android') return null;
  const { data } = deviceToken;
  return typeof data === 'string' && data.trim() ? { provider: 'fcm', token: data } : null;
}

let withdrawal: Promise<void> = Promise.resolve();

/** Removes the last user's notifications and stops new ones. Offline, it tries again when the connection returns. */
export function withdrawDevice(): () => void {
  let isWanted = true;
  const withdraw = () => {
    withdrawal = withdrawal
      .then(async () => {
        if (!isWanted) return;
        await pushNotifications.withdraw();
        end();
      })
      .catch(() => undefined);
  };
  const stopListening = connectivityMonitor.subscribe(({ isOnline }) => {
    if (isOnline) withdraw();
  });
  function end() {
    isWanted = false;
    stopListening();
  }
  withdraw();
  return end;
}

export async function getNativePushToken() {
  // The withdrawal revokes the current push token, so a new one can only be read after it.
  await withdrawal;
  return nativePushTokenFromDevicePushToken(await pushNotifications.readDeviceToken());
}

export function createNotificationApi(request: SessionRequest) {
  return {
    registerCurrentDevice: (token: string, provider: NativePushToken['provider'] = 'fcm') =>
      request({ path: '/api/v1/notifications/devices/current', method: 'PUT', body: { provider, token } }),
  };
}

type RegistrationSteps = {
  prepare?: () => Promise<NotificationPermissionOutcome>;
  getToken?: () => Promise<NativePushToken | null>;
  register: (token: NativePushToken) => Promise<unknown>;
};

/** Prepares this phone for notifications and registers its push token with the service. */
export async function registerNotifications({
  prepare = prepareNotifications,
  getToken = getNativePushToken,
  register,
}: RegistrationSteps): Promise<NotificationRegistrationOutcome> {
  const permission = await prepare();
  if (permission !== 'granted' && permission !== 'not_required') return 'permission_denied';
  const token = await getToken();
  if (!token) return 'token_unavailable';
  await register(token);
  return 'registered';
}
