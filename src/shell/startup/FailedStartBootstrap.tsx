import { focusManager } from '@tanstack/react-query';
import { type Href, useGlobalSearchParams, usePathname, useRouter, useSegments } from 'expo-router';
import { useEffect, useEffectEvent, useRef } from 'react';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { connectivityMonitor } from '../connectivity/connectivityMonitor';

/**
 * Takes the session up when the connection returns that was missing at the start, or the user does. The page that was to be
 * opened then had to give way to the sign-in page; it opens once the session is there.
 */
export function FailedStartBootstrap() {
  const { retryStart, startupError, status } = useMobileAuth();
  const router = useRouter();
  const pathname = usePathname();
  const params = useGlobalSearchParams();
  const [group] = useSegments();
  const isOpenToVisitors = group === '(auth)' || group === '(public)';
  const wantedPage = useRef<Href | null>(null);

  useEffect(() => {
    if (!startupError) return;
    const stops = [
      connectivityMonitor.subscribe(({ isOnline }) => void (isOnline && retryStart())),
      focusManager.subscribe((isFocused) => void (isFocused && retryStart())),
    ];
    return () => stops.forEach((stop) => stop());
  }, [retryStart, startupError]);

  const keepPage = useEffectEvent(() => {
    wantedPage.current = { pathname, params } as Href;
  });
  const openPage = useEffectEvent(() => {
    if (wantedPage.current) router.replace(wantedPage.current);
    wantedPage.current = null;
  });

  useEffect(() => {
    if (startupError && !isOpenToVisitors) keepPage();
    // Whoever signs in by hand goes where the sign-in leads.
    if (!startupError && status === 'signed_out') wantedPage.current = null;
    if (status === 'signed_in' && !isOpenToVisitors) openPage();
  }, [startupError, status, isOpenToVisitors]);

  return null;
}
