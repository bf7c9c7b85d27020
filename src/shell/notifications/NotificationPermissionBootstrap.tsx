import { useEffect } from 'react';
import { pushNotifications } from '@/platform/pushNotifications';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { type SessionRequest } from '@/session/transport/nativeTransport';
import {
  createNotificationApi,
  nativePushTokenFromDevicePushToken,
  type NativePushToken,
  registerNotifications,
  withdrawDevice,
} from './notificationRuntime';

/** Registers this phone for push notifications while a user is signed in, and stops them after a sign-out. */
export function NotificationPermissionBootstrap() {
  const { request, startupError, status, user } = useMobileAuth();
  const userId = status === 'signed_in' ? user?.id : undefined;
  // A failed app start also sets `signed_out`, although the user's session may still be valid.
  const isNobodyThere = status === 'signed_out' && !startupError;
  useEffect(() => (userId ? keepDeviceRegistered(request) : undefined), [request, userId]);
  useEffect(() => (isNobodyThere ? withdrawDevice() : undefined), [isNobodyThere]);
  return null;
}

/**
 * Retries a failed registration only at the next app start, sign-in or new token. The notifications screen has a button
 * to retry it at once.
 */
function keepDeviceRegistered(request: SessionRequest): () => void {
  const api = createNotificationApi(request);
  let isSignedIn = true;
  const register = async ({ token, provider }: NativePushToken) => {
    if (isSignedIn) await api.registerCurrentDevice(token, provider);
  };

  const stopListening = pushNotifications.subscribeToDeviceToken((deviceToken) => {
    const token = nativePushTokenFromDevicePushToken(deviceToken);
    if (token) register(token).catch(() => undefined);
  });
  registerNotifications({ register }).catch(() => undefined);

  return () => {
    isSignedIn = false;
    stopListening();
  };
}
