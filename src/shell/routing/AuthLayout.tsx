import { usePathname } from 'expo-router';
import { useState } from 'react';
import { HeaderlessStack } from './GuardedStack';
import { RouteGuard } from './RouteGuard';
import { useMobileRouteSnapshot } from './RouteStateProvider';
import { isTokenAuthPath } from './tokenAuthPath';

/** The auth pages. Signed-in users are redirected, except on the two pages that open from links in e-mails. */
export function AuthLayout() {
  const pathname = usePathname();
  const isSignedOut = useMobileRouteSnapshot().session.status === 'signed_out';
  const [isGuarded, setIsGuarded] = useState(false);
  // When a link opens the app on a phone, the path is "/" at first. So the guard waits for a path under "/auth/".
  const needsGuard = !isSignedOut && pathname.startsWith('/auth/') && !isTokenAuthPath(pathname);
  // `isGuarded` stays true. Otherwise the auth pages could mount and unmount in an endless loop after an e-mail link.
  if (needsGuard && !isGuarded) setIsGuarded(true);
  return (
    <RouteGuard kind="auth" isLifted={!isGuarded}>
      <HeaderlessStack />
    </RouteGuard>
  );
}
