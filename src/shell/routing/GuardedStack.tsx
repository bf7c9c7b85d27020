/*
 * Renders a stack without headers, with `screenFrame` around its screens. `GuardedStack` puts it
 * behind a `RouteGuard` of the given kind, while a layout that needs to lift its guard can use
 * `HeaderlessStack` directly.
 */
import { Stack } from 'expo-router';
import { korvantaTokens } from '@/design/tokens';
import { type MobileRouteKind } from './routeDecision';
import { RouteGuard } from './RouteGuard';
import { screenFrame } from './ScreenErrorBoundary';

const screenOptions = {
  headerShown: false,
  contentStyle: { backgroundColor: korvantaTokens.colors.canvas },
} as const;

export function HeaderlessStack() {
  return <Stack screenLayout={screenFrame} screenOptions={screenOptions} />;
}

/** The layout of a route group. */
export function GuardedStack({ kind }: { kind: MobileRouteKind }) {
  return (
    <RouteGuard kind={kind}>
      <HeaderlessStack />
    </RouteGuard>
  );
}
