/*
 * Shows the screens inside it only if the route state allows them. `decideMobileRoute` turns the
 * snapshot into a decision, and the guard renders it as a spinner, a redirect, an error notice or
 * its children. Retrying from the spinner or the notice reloads the profile and the specialist
 * access; the result comes back through the snapshot, which leads to a new decision.
 */
import { Redirect } from 'expo-router';
import { type ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { resolveError } from '@/core/errors/resolveError';
import { RTL_LAYOUT } from '@/design/text/direction';
import { Notice } from '@/design/components/Notice';
import { korvantaTokens } from '@/design/tokens';
import { LongWaitNotice } from '../queries/LongWaitNotice';
import {
  decideMobileRoute,
  type GuardedResource,
  type MobileRouteKind,
  type MobileRouteSnapshot,
  type ProductCapability,
} from './routeDecision';
import {
  useMobileRouteSnapshot,
  useRefreshMobileProfileStatus,
  useRefreshMobileSpecialistAccess,
} from './RouteStateProvider';

type RouteGuardProps = {
  kind: MobileRouteKind;
  requiredCapability?: ProductCapability;
  /** Lets everyone in. Removing the guard instead would remount the screens inside it. */
  isLifted?: boolean;
  children: ReactNode;
};

export function RouteGuard({ kind, requiredCapability, isLifted = false, children }: RouteGuardProps) {
  const snapshot = useMobileRouteSnapshot();
  const refreshProfileStatus = useRefreshMobileProfileStatus();
  const refreshSpecialistAccess = useRefreshMobileSpecialistAccess();
  // Must stay below the hooks: `isLifted` can change between renders, and React needs the same
  // hooks in the same order each time.
  if (isLifted) return children;

  // Reloads both, whichever of them failed. Nothing waits for the promises, because the guard
  // re-renders when the snapshot changes.
  function refreshAll() {
    void refreshProfileStatus();
    void refreshSpecialistAccess();
  }

  const decision = decideMobileRoute(kind, snapshot, requiredCapability);
  switch (decision.status) {
    case 'loading':
      // While the session itself is loading there is no retry, since `refreshAll` reloads only the
      // profile and the specialist access.
      return <RouteGuardLoading onRetry={snapshot.session.status === 'loading' ? undefined : refreshAll} />;
    case 'redirect':
      return <Redirect href={decision.href} />;
    case 'error':
      return (
        <RouteGuardError
          error={failureOf(decision.resource, snapshot)}
          onRetry={refreshAll}
          resource={decision.resource}
        />
      );
    case 'allow':
      return children;
  }
}

/**
 * The profile has a single error, but specialist access keeps one per resource: for "coach" this
 * reads `errors.coach`. The result may be undefined, and `errorCopy` then uses its fallback texts.
 */
function failureOf(resource: GuardedResource, { profile, specialistAccess }: MobileRouteSnapshot) {
  return resource === 'profile' ? profile.error : specialistAccess.errors?.[resource];
}

/**
 * Without `onRetry`, the notice for a long wait gets no action to offer.
 */
function RouteGuardLoading({ onRetry }: { onRetry?: () => void }) {
  return (
    <SafeAreaView edges={['top', 'bottom']} style={styles.frame}>
      <View accessibilityRole="progressbar">
        <ActivityIndicator accessibilityLabel="در حال بارگذاری" color={korvantaTokens.colors.aqua} size="large" />
      </View>
      <View style={[styles.notice, styles.longWait]}>
        <LongWaitNotice onRetry={onRetry} />
      </View>
    </SafeAreaView>
  );
}

type RouteGuardErrorProps = { error?: unknown; onRetry: () => void; resource: GuardedResource };

export function RouteGuardError({ error, onRetry, resource }: RouteGuardErrorProps) {
  const { title, message } = errorCopy(error, resource);
  return (
    <SafeAreaView edges={['top', 'bottom']} style={styles.frame}>
      <View style={styles.notice}>
        <Notice variant="warning" title={title} message={message} actionLabel="دوباره تلاش کن" onAction={onRetry} />
      </View>
    </SafeAreaView>
  );
}

/**
 * A real failure gets the text from `resolveError`. With no error, or a silent one, the text
 * depends on the resource: an aborted profile load, for example, says that the profile could not
 * be reached.
 */
function errorCopy(error: unknown, resource: GuardedResource) {
  if (error) {
    const resolved = resolveError(error, { audience: 'member', context: 'generic', locale: 'fa' });
    // A cancelled request ("silent") gets one of the texts below.
    if (resolved.severity !== 'silent') return resolved;
  }
  return resource === 'profile'
    ? { title: 'اتصال به پروفایل برقرار نشد', message: 'اطلاعات پروفایل دریافت نشد.' }
    : { title: 'بررسی دسترسی انجام نشد', message: 'دسترسی این بخش بررسی نشد.' };
}

const styles = StyleSheet.create({
  frame: {
    ...RTL_LAYOUT,
    alignItems: 'center',
    backgroundColor: korvantaTokens.colors.canvas,
    flex: 1,
    justifyContent: 'center',
  },
  // Absolute, so that the notice doesn't move the spinner.
  longWait: { bottom: korvantaTokens.spacing[6], position: 'absolute' },
  notice: { ...RTL_LAYOUT, maxWidth: 520, paddingHorizontal: korvantaTokens.spacing[4], width: '100%' },
});
