import { usePathname } from 'expo-router';
import { useState } from 'react';
import { HeaderlessStack } from './GuardedStack';
import { RouteGuard } from './RouteGuard';
import { useMobileRouteSnapshot } from './RouteStateProvider';
import { isTokenAuthPath } from './tokenAuthPath';

/** The auth pages. The two that links in e-mails open are also there for a signed-in user. */
export function AuthLayout() {
  const pathname = usePathname();
  const isSignedOut = useMobileRouteSnapshot().session.status === 'signed_out';
  const [isGuarded, setIsGuarded] = useState(false);
  // On a phone the path is "/" until the initial link is known. Once on, the guard stays on: it unmounts the pages,
  // which turns the path back into the last link's and would lift the guard again.
  const needsGuard = !isSignedOut && pathname.startsWith('/auth/') && !isTokenAuthPath(pathname);
  if (needsGuard && !isGuarded) setIsGuarded(true);
  return (
    <RouteGuard kind="auth" isLifted={!isGuarded}>
      <HeaderlessStack />
    </RouteGuard>
  );
}
