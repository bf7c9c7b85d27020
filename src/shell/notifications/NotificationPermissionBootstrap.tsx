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

/** Registers this phone for push notifications while a user is signed in, and withdraws it after a sign-out. */
export function NotificationPermissionBootstrap() {
  const { request, startupError, status, user } = useMobileAuth();
  const userId = status === 'signed_in' ? user?.id : undefined;
  // After a failed start the session may still exist.
  const isNobodyThere = status === 'signed_out' && !startupError;
  useEffect(() => (userId ? keepDeviceRegistered(request) : undefined), [request, userId]);
  useEffect(() => (isNobodyThere ? withdrawDevice() : undefined), [isNobodyThere]);
  return null;
}

/** A failed registration waits for the next sign-in or token. The notifications screen registers on demand. */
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
