import { focusManager } from '@tanstack/react-query';
import { type Href, useGlobalSearchParams, usePathname, useRouter, useSegments } from 'expo-router';
import { useEffect, useEffectEvent, useRef } from 'react';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { connectivityMonitor } from '../connectivity/connectivityMonitor';

/** Tries again if the session couldn't be restored at the start. Then reopens the page that the user wanted. */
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
    // Forgets the wanted page if the user has to sign in again. The sign-in page then decides which page opens.
    if (!startupError && status === 'signed_out') wantedPage.current = null;
    if (status === 'signed_in' && !isOpenToVisitors) openPage();
  }, [startupError, status, isOpenToVisitors]);

  return null;
}
