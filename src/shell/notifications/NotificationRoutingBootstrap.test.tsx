/*
 * Tests which page a tapped notification leads to, before and after a sign-in and at app start.
 * The session, the route guards and the cache boundary are the app's own, while `fetch`, the
 * database and the push platform are replaced. A test prepares `mockLastTap`, `mockRestoreTime` or
 * a saved route, calls `startApp`, and sends later taps through `mockTap`. It then checks the page
 * with `expectToStayOn` and the saved route with `pendingRoute`.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { router, useRouter } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { Text } from 'react-native';
import { type NotificationTap } from '@/platform/pushNotifications';
import { deleteSecret, readSecret, writeSecret } from '@/platform/secureStore';
import { MobileAuthProvider, useMobileAuth } from '@/session/MobileAuthProvider';
import { REFRESH_TOKEN_KEY } from '@/session/refreshTokenStorage';
import { createTokenService, json } from '@/session/testing/tokenService';
import { GuardedStack, HeaderlessStack } from '../routing/GuardedStack';
import { MobileRouteStateProviderFromAuth } from '../routing/RouteStateProvider';
import { MobileQueryCacheBoundary } from '../userCache/MobileQueryCacheBoundary';
import { NotificationRoutingBootstrap } from './NotificationRoutingBootstrap';
import { PENDING_NOTIFICATION_ROUTE_KEY } from './pendingNotificationRoute';

jest.mock('../userCache/userDatabase', () => ({
  openUserEncryptedDatabase: async () => {
    // Opening the database fails in either case; only the moment changes. At 0 it fails without a
    // timer, at 100 after that many milliseconds, which shifts when the cache boundary is done
    // compared with the navigation.
    if (mockRestoreTime) await new Promise((resolve) => setTimeout(resolve, mockRestoreTime));
    throw new Error('no database');
  },
}));
jest.mock('@/platform/pushNotifications', () => ({
  pushNotifications: {
    readLastTap: () => mockLastTap,
    // `mockTap` gets its value when the app subscribes, so a test can call it only after
    // `startApp`.
    subscribeToTaps: (listener: typeof mockTap) => {
      mockTap = listener;
      return () => undefined;
    },
  },
}));

let mockRestoreTime: number;
let mockLastTap: NotificationTap | null;
let mockTap: (tap: NotificationTap) => void;
let tapCount = 0;
let app: ReturnType<typeof renderRouter>;

/**
 * Each call gives a new id, so that two notifications don't pass for the same tap. To repeat a
 * tap, a test has to send the same object again.
 */
const notification = (event_type: string): NotificationTap => ({ id: `tap-${++tapCount}`, data: { event_type } });
const pendingRoute = () => readSecret(PENDING_NOTIFICATION_ROUTE_KEY);

const passTime = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds));

/**
 * The notification component sits inside the session provider but outside the route state and the
 * query client, so it can't rely on the context of those two.
 */
function RootLayout() {
  return (
    <MobileAuthProvider>
      <NotificationRoutingBootstrap />
      <MobileRouteStateProviderFromAuth>
        <QueryClientProvider client={queryClient}>
          <MobileQueryCacheBoundary>
            <HeaderlessStack />
          </MobileQueryCacheBoundary>
        </QueryClientProvider>
      </MobileRouteStateProviderFromAuth>
    </MobileAuthProvider>
  );
}

function SignInScreen() {
  const { signInWithPassword } = useMobileAuth();
  const { replace } = useRouter();
  const signIn = async () => {
    await signInWithPassword({ email: 'member@example.com', password: 'korvanta123' });
    // Like the real sign-in screen, which re-renders before it navigates.
    await passTime(10);
    // Competes with the route of a tapped notification, which has to win over this page in the
    // tests below.
    replace('/onboarding');
  };
  return <Text onPress={signIn}>sign in</Text>;
}

/**
 * Created outside `RootLayout`, so a new render of the layout keeps the same client.
 */
const queryClient = new QueryClient();

const page = (name: string) =>
  function Page() {
    return <Text>{name}</Text>;
  };

/**
 * Names in parentheses are route groups, which don't show up in the path: the home page is at
 * `/member`.
 */
function startApp(path = '/') {
  app = renderRouter(
    {
      _layout: RootLayout,
      index: page('start'),
      '(auth)/_layout': () => <GuardedStack kind="auth" />,
      '(auth)/auth/sign-in': SignInScreen,
      '(auth)/auth/register': page('registration'),
      '(onboarding)/_layout': () => <GuardedStack kind="onboarding" />,
      '(onboarding)/onboarding': page('onboarding'),
      '(member)/_layout': () => <GuardedStack kind="member" />,
      '(member)/member/index': page('home'),
      '(member)/member/workouts': page('workouts'),
      '(member)/member/nutrition': page('nutrition'),
    },
    { initialUrl: path },
  );
  // `renderRouter` has installed fake timers.
  jest.useRealTimers();
}

async function signIn() {
  // Waits for the page first, because the app may still be redirecting to it. The second wait
  // lasts until the page is gone, as the sign-in goes on after the press.
  fireEvent.press(await screen.findByText('sign in'));
  await waitFor(() => expect(screen.queryByText('sign in')).toBeNull());
}

/** Waits 150 ms, in which any further navigation would happen. */
async function expectToStayOn(pageName: string) {
  await screen.findByText(pageName);
  // Checking again after the wait catches a page that appears and is then replaced by a late
  // redirect.
  await act(() => passTime(150));
  expect(screen.getByText(pageName)).toBeTruthy();
}

beforeEach(async () => {
  const service = createTokenService();
  service.answerWith('/api/v1/profile/status', async () => {
    // Longer than `SignInScreen` takes to navigate, even on a busy machine.
    await passTime(300);
    return json({ completion_state: 'complete', product_mode: 'both' });
  });
  jest.spyOn(globalThis, 'fetch').mockImplementation(service.fetch as typeof globalThis.fetch);
  mockRestoreTime = 0;
  mockLastTap = null;
  // A refresh token or route left by an earlier test could otherwise sign the next one in or send
  // it to another page.
  await deleteSecret(REFRESH_TOKEN_KEY);
  await deleteSecret(PENDING_NOTIFICATION_ROUTE_KEY);
});

test.each([
  { cache: 'a slow cache', restoreTime: 100 },
  { cache: 'a fast cache', restoreTime: 0 },
])('a notification tapped while signed out opens after the sign-in with $cache', async ({ restoreTime }) => {
  mockRestoreTime = restoreTime;
  startApp();
  await screen.findByText('start');
  act(() => mockTap(notification('weekly_check_in_due')));
  await screen.findByText('sign in');
  // The route is stored while the user is still signed out, and has to be gone once its page has
  // opened.
  expect(await pendingRoute()).toBe('/member/workouts');

  await signIn();
  await expectToStayOn('workouts');
  expect(await pendingRoute()).toBeNull();
});

// Both starts arrive at the sign-in page, the first through a redirect and the second directly.
test.each(['/', '/auth/sign-in'])(
  'a route saved by an earlier run opens after the sign-in if the app starts at %s',
  async (path) => {
    await writeSecret(PENDING_NOTIFICATION_ROUTE_KEY, '/member/nutrition');
    startApp(path);
    await signIn();
    await expectToStayOn('nutrition');
    expect(await pendingRoute()).toBeNull();
  },
);

test('the tap that launched the app takes priority over a saved route, and opens only once', async () => {
  // With a stored refresh token the app starts signed in, so this test never presses the sign-in
  // button.
  await writeSecret(REFRESH_TOKEN_KEY, 'refresh-1');
  await writeSecret(PENDING_NOTIFICATION_ROUTE_KEY, '/member/nutrition');
  // This tap leads to the workouts and the saved route to nutrition, so the page that opens tells
  // which of them won.
  const tap = notification('training_reminder');
  mockLastTap = tap;
  mockRestoreTime = 100;
  startApp();
  await expectToStayOn('workouts');

  act(() => router.replace('/member'));
  // The same id arrives a second time, now through the listener. It has been handled already, so
  // the home page must stay.
  act(() => mockTap(tap));
  await expectToStayOn('home');
});

test('a notification tapped during registration does not navigate, but its route is saved', async () => {
  startApp('/auth/register');
  await screen.findByText('registration');
  act(() => mockTap(notification('nutrition_reminder')));
  await expectToStayOn('registration');
  // The tap isn't lost: its route waits in the store while the user finishes the registration.
  expect(await pendingRoute()).toBe('/member/nutrition');
  expect(app.getPathname()).toBe('/auth/register');
});
