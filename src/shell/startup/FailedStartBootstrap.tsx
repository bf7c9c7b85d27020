import { useEffect } from 'react';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { connectivityMonitor } from '../connectivity/connectivityMonitor';

/** Takes the session up when the connection returns that was missing at the start. */
export function FailedStartBootstrap() {
  const { retryStart, startupError } = useMobileAuth();

  useEffect(() => {
    if (!startupError) return;
    return connectivityMonitor.subscribe(({ isOnline }) => {
      if (isOnline) void retryStart();
    });
  }, [retryStart, startupError]);

  return null;
}
