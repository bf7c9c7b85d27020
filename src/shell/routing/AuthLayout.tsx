import { usePathname } from 'expo-router';
import { useState } from 'react';
import { HeaderlessStack } from './GuardedStack';
import { RouteGuard } from './RouteGuard';
import { useMobileRouteSnapshot } from './RouteStateProvider';
import { isTokenAuthPath } from './tokenAuthPath';

/** The sign-in pages. The two that a link from an e-mail opens are there for a signed-in user too. */
export function AuthLayout() {
  const pathname = usePathname();
  const isSignedOut = useMobileRouteSnapshot().session.status === 'signed_out';
  const [isGuarded, setIsGuarded] = useState(false);
  // On a phone the path is "/" until the link that started the app is known. The guard stays: once it takes the pages
  // away, the path is the last link's again.
  const needsGuard = !isSignedOut && pathname.startsWith('/auth/') && !isTokenAuthPath(pathname);
  if (needsGuard && !isGuarded) setIsGuarded(true);
  return (
    <RouteGuard kind="auth" isLifted={!isGuarded}>
      <HeaderlessStack />
    </RouteGuard>
  );
}
