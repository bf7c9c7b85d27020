import { usePathname, useRouter, useSegments } from 'expo-router';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { type NotificationTap, pushNotifications } from '@/platform/pushNotifications';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { isTokenAuthPath } from '../routing/tokenAuthPath';
import { notificationPathFromData } from './notificationRoutes';
import { securePendingNotificationRouteStore as pendingRoute } from './pendingNotificationRoute';

/** Opens the route of a tapped notification, after the sign-in if one is needed. */
export function NotificationRoutingBootstrap() {
  const [target, setTarget] = useTappedRoute();
  const { status, sessionExpired } = useMobileAuth();
  const router = useRouter();
  const pathname = usePathname();
  // Reads the segments, because `pathname` is wrong for a moment after the sign-in.
  const isOnAuthPage = useSegments()[0] === '(auth)';
  const keptTarget = useRef<string | null>(null);

  const open = useEffectEvent((path: string) => {
    keptTarget.current = null;
    setTarget(null);
    pendingRoute.clear().catch(() => undefined);
    router.replace(path);
  });

  const keepUntilSignIn = useEffectEvent((path: string) => {
    // Redirects only once for each `path`, so that the user can return from the sign-in page to the start page.
    if (keptTarget.current === path) return;
    keptTarget.current = path;
    pendingRoute.write(path).catch(() => undefined);
    // A user who is already signing in must not lose what they have typed.
    if (isOnAuthPage) return;
    router.replace(sessionExpired ? '/auth/sign-in?reason=session-expired' : '/auth/sign-in');
  });

  // After a sign-in, the auth pages navigate by themselves. The notification's route opens after that.
  const isSigningIn = isOnAuthPage && !isTokenAuthPath(pathname);

  useEffect(() => {
    if (!target) return;
    if (status === 'signed_out') keepUntilSignIn(target);
    if (status === 'signed_in' && !isSigningIn) open(target);
  }, [target, status, isSigningIn]);

  return null;
}

// The tap that launched the app may be reported twice, and again whenever the root layout remounts.
const handledTaps = new Set<string>();

/** The route of the last tapped notification, or the one in `pendingRoute` from an earlier run of the app. */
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
      // A tap during the read takes precedence over the stored route.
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
