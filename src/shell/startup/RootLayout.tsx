/*
 * Starts the app's services and wraps the navigation stack in its providers. The startup calls run
 * when the module loads, before the layout first renders; the effect in the layout then handles
 * what needs a mounted app and undoes it on unmount. The nesting decides what a part can read:
 * whatever uses the session stands inside `MobileAuthProvider`, and whatever uses queries inside
 * `QueryClientProvider`.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { DoublePressFilter } from '@/design/components/DoublePressFilter';
import { BROWSER_RTL, configureKorvantaRtl, RTL_LAYOUT } from '@/design/text/direction';
import { startDesign } from '@/design/startDesign';
import { korvantaTokens } from '@/design/tokens';
import { KeyboardProvider } from '@/platform/KeyboardProvider';
import { flushMobileClientDiagnostics } from '@/session/diagnostics/mobileClientDiagnostics';
import { MobileAuthProvider, startSession } from '@/session/MobileAuthProvider';
import { completeMobileColdStart, startMobileColdStart } from '@/session/performance/performanceRecorder';
import { PrivateMediaCleanUp } from '@/session/privateMedia/PrivateMediaCleanUp';
import { logMobileRuntimeConfiguration } from '@/session/runtimeConfig';
import { AndroidBackBehaviorProvider } from '../androidBack';
import { connectivityMonitor } from '../connectivity/connectivityMonitor';
import { configureNotificationRuntime } from '../notifications/notificationRuntime';
import { NotificationPermissionBootstrap } from '../notifications/NotificationPermissionBootstrap';
import { NotificationRoutingBootstrap } from '../notifications/NotificationRoutingBootstrap';
import { FreshQueriesBootstrap } from '../queries/FreshQueriesBootstrap';
import { LateFailures } from '../queries/LateFailures';
import { createMobileQueryClient } from '../queries/queryClient';
import { HeaderlessStack } from '../routing/GuardedStack';
import { MobileRouteStateProviderFromAuth } from '../routing/RouteStateProvider';
import { MobileQueryCacheBoundary } from '../userCache/MobileQueryCacheBoundary';
import { defineBackgroundSync } from './backgroundSync';
import { FailedStartBootstrap } from './FailedStartBootstrap';
import { FirstPageHistory } from './FirstPageHistory';
import { ScreenTransitionPerformanceBootstrap } from './ScreenTransitionPerformanceBootstrap';
import { UserHistoryBootstrap } from './UserHistoryBootstrap';

// Runs before the other startup calls, so that the measured cold start includes them. The effect
// in `RootLayout` ends the measurement after the first render.
startMobileColdStart();
startSession();
startDesign();
// Stands outside the component, so the task is defined even if nothing gets rendered.
defineBackgroundSync();
/**
 * Inside `RootLayout`, each render would create a new client and lose the cached data.
 */
const queryClient = createMobileQueryClient();
configureKorvantaRtl();
configureNotificationRuntime();

export function RootLayout() {
  useEffect(() => {
    completeMobileColdStart();
    logMobileRuntimeConfiguration();
    connectivityMonitor.start();
    // Each report of being online sends the waiting diagnostics. Nobody waits for the result,
    // hence `void`.
    const stopFlushing = connectivityMonitor.subscribe(({ isOnline }) => {
      if (isOnline) void flushMobileClientDiagnostics();
    });
    // Unsubscribes before the monitor stops, so that a report made while stopping can't start
    // another flush.
    return () => {
      stopFlushing();
      connectivityMonitor.stop();
    };
  }, []);

  // `FirstPageHistory` stands after `HeaderlessStack` because React runs the effects of earlier
  // siblings first, so the stack's effects have run when it starts to listen.
  // `ScreenTransitionPerformanceBootstrap` reads only the pathname and can therefore stand outside
  // the session.
  return (
    <SafeAreaProvider>
      <KeyboardProvider>
        <View {...BROWSER_RTL} style={styles.root}>
          <ScreenTransitionPerformanceBootstrap />
          <MobileAuthProvider>
            <FailedStartBootstrap />
            <UserHistoryBootstrap />
            <PrivateMediaCleanUp />
            <NotificationPermissionBootstrap />
            <NotificationRoutingBootstrap />
            <MobileRouteStateProviderFromAuth>
              <AndroidBackBehaviorProvider>
                <QueryClientProvider client={queryClient}>
                  <MobileQueryCacheBoundary>
                    <FreshQueriesBootstrap />
                    <DoublePressFilter>
                      <LateFailures>
                        <HeaderlessStack />
                      </LateFailures>
                    </DoublePressFilter>
                    <FirstPageHistory />
                  </MobileQueryCacheBoundary>
                </QueryClientProvider>
              </AndroidBackBehaviorProvider>
            </MobileRouteStateProviderFromAuth>
          </MobileAuthProvider>
        </View>
      </KeyboardProvider>
    </SafeAreaProvider>
  );
}

/**
 * The properties after `RTL_LAYOUT` win if both set the same one.
 */
const styles = StyleSheet.create({
  root: { ...RTL_LAYOUT, backgroundColor: korvantaTokens.colors.canvas, flex: 1 },
});
