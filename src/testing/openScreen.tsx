import { QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { Stack } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { type ReactElement } from 'react';
import { AppState, type AppStateStatus, DeviceEventEmitter } from 'react-native';
import { layoutManager } from '@/design/text/layoutManager';
import { deleteSecret, writeSecret } from '@/platform/secureStore';
import { MobileAuthProvider } from '@/session/MobileAuthProvider';
import { REFRESH_TOKEN_KEY } from '@/session/refreshTokenStorage';
import { PRODUCTION_API_BASE_URL } from '@/session/runtimeConfig';
import { AndroidBackBehaviorProvider } from '@/shell/androidBack';
import { connectivityMonitor } from '@/shell/connectivity/connectivityMonitor';
import { FreshQueriesBootstrap } from '@/shell/queries/FreshQueriesBootstrap';
import { LateFailures } from '@/shell/queries/LateFailures';
import { createMobileQueryClient } from '@/shell/queries/queryClient';
import { screenFrame } from '@/shell/routing/ScreenErrorBoundary';
import { MobileRouteStateProviderFromAuth, useMobileRouteSnapshot } from '@/shell/routing/RouteStateProvider';
import { type Fault } from '../../sample-service/faults';
import { people } from '../../sample-service/people';
import { createSampleService, type SampleService } from '../../sample-service/sampleService';
import { serviceCalls } from '../../sample-service/testing/serviceCalls';

type ScreenOptions = {
  /** The signed-in person; signed out if absent. */
  as?: keyof typeof people;
  /** Active from the screen's first request on. */
  faults?: Fault[];
  /** The `service` of an earlier `openScreen`, to continue with the data stored there. A new one by default. */
  service?: SampleService;
};

type SentRequest = { method: string; path: string; body: unknown };

/**
 * Renders one screen as the app does, with its real session, router and query client, over a sample service. The clock
 * is fake: it only advances while the screen opens, in the returned functions, or in a `findBy…` that has to wait.
 */
export async function openScreen(
  element: ReactElement,
  { as, faults = [], service = createSampleService({ log: () => {} }) }: ScreenOptions = {},
) {
  const queryClient = createMobileQueryClient();
  const requests: SentRequest[] = [];
  let underway = 0;
  let isOnline = true;

  async function fetchFromService(url: string, { method = 'GET', body, ...init }: RequestInit = {}) {
    const path = url.replace(PRODUCTION_API_BASE_URL, '');
    requests.push({ method, path, body: typeof body === 'string' ? JSON.parse(body) : body });
    if (!isOnline) throw new TypeError('Network request failed');
    underway += 1;
    return service.fetch(url, { method, body, ...init }).finally(() => (underway -= 1));
  }

  function setOnline(online: boolean) {
    isOnline = online;
    connectivityMonitor.update({ isConnected: online, isInternetReachable: null, type: online ? 'wifi' : 'none' });
  }

  // Each `act` ends with a render, which may send new requests. So `wait` calls `passTime` several times.
  const passTime = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));

  async function wait(milliseconds = 0) {
    await passTime(milliseconds);
    // Waits up to 30 ms for pending requests. A test that delays a response longer must pass that delay to `wait`.
    for (let turns = 0, quietTurns = 0; quietTurns < 5 && turns < 30; turns++) {
      await passTime(1);
      quietTurns = underway > 0 ? 0 : quietTurns + 1;
    }
  }

  const { call, passwordSignIn } = serviceCalls(service);
  if (as) await writeSecret(REFRESH_TOKEN_KEY, (await passwordSignIn(people[as].email)).body.refresh_token);
  else await deleteSecret(REFRESH_TOKEN_KEY);
  faults.forEach(service.fail);
  setOnline(true);
  const appStateListeners = new Set<(state: AppStateStatus) => void>();
  jest.spyOn(AppState, 'addEventListener').mockImplementation((type, listener) => {
    if (type === 'change') appStateListeners.add(listener);
    return { remove: () => appStateListeners.delete(listener) } as never;
  });
  jest.replaceProperty(layoutManager, 'isRTL', true);
  jest.spyOn(globalThis, 'fetch').mockImplementation(fetchFromService as typeof fetch);
  const app = renderRouter({
    _layout: () => (
      <MobileAuthProvider>
        <MobileRouteStateProviderFromAuth>
          <AndroidBackBehaviorProvider>
            <QueryClientProvider client={queryClient}>
              <FreshQueriesBootstrap />
              <LateFailures>
                <Stack screenLayout={screenFrame} screenOptions={{ headerShown: false }} />
              </LateFailures>
            </QueryClientProvider>
          </AndroidBackBehaviorProvider>
        </MobileRouteStateProviderFromAuth>
      </MobileAuthProvider>
    ),
    index: () => <WhenKnown>{element}</WhenKnown>,
    '[...page]': () => null,
  });
  await wait();

  return {
    service,
    queryClient,
    /** Sends requests without the app, as other people and devices do. */
    call,
    /** All requests of the app, oldest first. */
    requests,
    /** The current route; the screen itself is "/". */
    path: () => app.getPathnameWithParams(),
    /** Advances time and waits for pending requests. */
    wait,
    /** Presses the first button of that name and waits for the result. */
    async press(name: string | RegExp) {
      fireEvent.press(screen.getAllByRole('button', { name })[0]!);
      await wait();
    },
    async pressBack() {
      act(() => DeviceEventEmitter.emit('hardwareBackPress'));
      await wait();
    },
    /** Sends the app to the background and back. */
    async returnToFront() {
      for (const state of ['background', 'active'] as const)
        act(() => appStateListeners.forEach((tell) => tell(state)));
      await wait();
    },
    async passMidnight() {
      jest.setSystemTime(new Date().setHours(24, 0, 0, 0));
      // `useLocalDate` reads the date again every 30 seconds.
      await wait(30_000);
    },
    async goOffline() {
      act(() => setOnline(false));
      await wait();
    },
    async goOnline() {
      act(() => setOnline(true));
      await wait();
    },
  };
}

/** Like the app's guards, renders the screen only after the session and the profile have loaded. */
function WhenKnown({ children }: { children: ReactElement }) {
  const { session, profile } = useMobileRouteSnapshot();
  const isKnown = session.status === 'signed_out' || (session.status === 'signed_in' && profile.status !== 'loading');
  return isKnown ? children : null;
}
