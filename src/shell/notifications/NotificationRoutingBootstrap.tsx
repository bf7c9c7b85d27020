import { usePathname, useRouter, useSegments } from 'expo-router';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { type NotificationTap, pushNotifications } from '@/platform/pushNotifications';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { isTokenAuthPath } from '../routing/tokenAuthPath';
import { notificationPathFromData } from './notificationRoutes';
import { securePendingNotificationRouteStore as pendingRoute } from './pendingNotificationRoute';

/** Opens what a tapped notification is about, after sign-in where that is needed. Shows nothing. */
export function NotificationRoutingBootstrap() {
  const [target, setTarget] = useTappedRoute();
  const { status, sessionExpired } = useMobileAuth();
  const router = useRouter();
  const pathname = usePathname();
  // The path alone will not do: for a moment after the sign-in it names none of these pages.
  const isOnAuthPage = useSegments()[0] === '(auth)';
  const keptTarget = useRef<string | null>(null);

  const open = useEffectEvent((path: string) => {
    keptTarget.current = null;
    setTarget(null);
    pendingRoute.clear().catch(() => undefined);
    router.replace(path);
  });

  const keepUntilSignIn = useEffectEvent((path: string) => {
    // Asked once for each tap: from there the way may lead on to registration or recovery.
    if (keptTarget.current === path) return;
    keptTarget.current = path;
    pendingRoute.write(path).catch(() => undefined);
    // Somebody who is already signing in must not lose what they have typed.
    if (isOnAuthPage) return;
    router.replace(sessionExpired ? '/auth/sign-in?reason=session-expired' : '/auth/sign-in');
  });

  // The screens of the sign-in open a next route of their own; this one comes after it.
  const isSigningIn = isOnAuthPage && !isTokenAuthPath(pathname);

  useEffect(() => {
    if (!target) return;
    if (status === 'signed_out') keepUntilSignIn(target);
    if (status === 'signed_in' && !isSigningIn) open(target);
  }, [target, status, isSigningIn]);

  return null;
}

// The platform may tell of the tap that launched the app twice, and again whenever the root layout mounts anew.
const handledTaps = new Set<string>();

/** The route of the last tap, or of one that an earlier run of the app had to leave for after sign-in. */
function useTappedRoute() {
  const [route, setRoute] = useState<string | null>(null);

  useEffect(() => {
    let isMounted = true;
    const handleTap = ({ id, data }: NotificationTap) => {
      if (handledTaps.has(id)) return;
      handledTaps.add(id);
      const tapped = notificationPathFromData(data);
      if (tapped) setRoute(tapped);
    };
    const stopListening = pushNotifications.subscribeToTaps(handleTap);

    const takeUp = async () => {
      const kept = await pendingRoute.read().catch(() => null);
      if (!isMounted) return;
      // A tap that came meanwhile is the newer wish.
      setRoute((tapped) => tapped ?? kept);
      const launchingTap = pushNotifications.readLastTap();
      if (launchingTap) handleTap(launchingTap);
    };
    takeUp().catch(() => undefined);

    return () => {
      isMounted = false;
      stopListening();
    };
  }, []);

  return [route, setRoute] as const;
}
