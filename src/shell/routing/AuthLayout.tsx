import { usePathname } from 'expo-router';
import { HeaderlessStack } from './GuardedStack';
import { RouteGuard } from './RouteGuard';
import { isTokenAuthPath } from './tokenAuthPath';

/** The sign-in pages. The two that a link from an e-mail opens are there for a signed-in user too. */
export function AuthLayout() {
  return (
    <RouteGuard kind="auth" isLifted={isTokenAuthPath(usePathname())}>
      <HeaderlessStack />
    </RouteGuard>
  );
}
