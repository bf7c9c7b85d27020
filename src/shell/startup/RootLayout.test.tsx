/*
 * Runs the real root layout with a small set of routes against a fake token service, and checks
 * which page is open after sign-ins, sign-outs, restarts, links and failed starts. `startService`
 * sets the answers, `open` or `openByLink` mounts the routes, and `press` and `go` act on them.
 * These helpers end with `settle`, so a test can check the screen right after them. To restart the
 * app, a test unmounts the first run and opens a second one on the same databases.
 */
import { focusManager, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { router, usePathname } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { useEffect } from 'react';
import { Linking, Text } from 'react-native';
import { deleteAllDatabases } from '@/platform/testing/database';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { createTokenService, json } from '@/session/testing/tokenService';
import { connectivityMonitor } from '../connectivity/connectivityMonitor';
import { workoutKeys } from '../queries/queryKeys';
import { useQuery } from '../queries/useQuery';
import { AuthLayout } from '../routing/AuthLayout';
import { GuardedStack, HeaderlessStack } from '../routing/GuardedStack';
import { RootLayout } from './RootLayout';

const PLAN = '/api/v1/workouts/plans/active';
const verifyEmail = jest.fn();

function Page() {
  return <Text>{usePathname()}</Text>;
}

function VerifyEmailPage() {
  // Runs once per mount, so the number of `verifyEmail` calls shows whether the page was mounted
  // again.
  useEffect(() => verifyEmail(), []);
  return <Text>verified</Text>;
}

function SignInPage() {
  const { signInWithPassword } = useMobileAuth();
  async function signIn() {
    await signInWithPassword({ email: 'member@example.com', password: 'korvanta123' });
    // The query string lets a test tell this request from a plain redirect to the onboarding.
    router.replace('/onboarding?source=public-onboarding');
  }
  return <Text onPress={signIn}>sign in</Text>;
}

function WorkoutsPage() {
  const { logout, request } = useMobileAuth();
  const { data } = useQuery({ queryKey: workoutKeys.plan('active'), queryFn: () => request({ path: PLAN }) });
  return <Text onPress={() => logout()}>{`plan: ${data}`}</Text>;
}

/**
 * The keys are file paths as the router expects them. A group in parentheses isn't part of the
 * URL, so '(member)/member/workouts' opens at /member/workouts.
 */
const routes = {
  _layout: RootLayout,
  '(public)/_layout': () => <GuardedStack kind="public" />,
  '(public)/index': Page,
  '(auth)/_layout': AuthLayout,
  '(auth)/auth/sign-in': SignInPage,
  '(auth)/auth/verify-email': VerifyEmailPage,
  '(onboarding)/_layout': () => <GuardedStack kind="onboarding" />,
  '(onboarding)/onboarding/index': Page,
  '(member)/_layout': () => <GuardedStack kind="member" />,
  '(member)/member/_layout': HeaderlessStack,
  '(member)/member/index': Page,
  '(member)/member/workouts': WorkoutsPage,
};

const newcomer = { completion_state: 'product_mode_not_selected', product_mode: null };
const member = { completion_state: 'training_ready', product_mode: 'training' };

/**
 * Replaces the global `fetch`, so requests get the token service's answers. The profile status
 * decides where a signed-in user lands: `member` at /member, `newcomer` at /onboarding.
 */
function startService(profileStatus: object) {
  const service = createTokenService();
  jest.spyOn(globalThis, 'fetch').mockImplementation(service.fetch as typeof globalThis.fetch);
  service.answerWith('/api/v1/profile/status', () => json(profileStatus));
  service.answerWith(PLAN, () => json('strength'));
  return service;
}

async function open(url: string) {
  const app = renderRouter(routes, { initialUrl: url });
  await settle();
  return app;
}

/** On a phone, the link that opened the app is only known after the routes have mounted. */
async function openByLink(url: string) {
  jest.mocked(Linking.getInitialURL).mockResolvedValueOnce(url);
  renderRouter(routes, { initialUrl: null as unknown as string });
  await settle();
}

/**
 * Moves the fake clock on by one second and lets promises resolve in between. Inside `act`, React
 * also applies the updates that follow, before the next expectation.
 */
const settle = () => act(() => jest.advanceTimersByTimeAsync(1000));

async function press(text: string) {
  fireEvent.press(screen.getByText(text));
  await settle();
}

async function go(url: string) {
  act(() => router.push(url));
  await settle();
}

// The databases outlive an unmount, so without this a session from one test could reach the next.
afterEach(deleteAllDatabases);

test('a sign-in opens the page that the sign-in screen requests, with nothing to go back to', async () => {
  const service = startService(newcomer);
  const app = await open('/');
  // Builds up a history first. Otherwise `canGoBack` would be false even if the sign-in cleared
  // nothing.
  for (const url of ['/auth/sign-in', '/', '/auth/sign-in']) await go(url);
  await press('sign in');

  expect(app.getPathnameWithParams()).toBe('/onboarding?source=public-onboarding');
  expect(screen.getByText('/onboarding')).toBeOnTheScreen();
  expect(router.canGoBack()).toBe(false);
  // If the root layout had remounted, it would have refreshed the session.
  expect(service.refreshes()).toBe(0);
});

test('a link opens with the stored plan after a restart, and a sign-out leads to the sign-in page', async () => {
  const service = startService(member);
  const firstRun = await open('/auth/sign-in');
  await press('sign in');
  expect(firstRun.getPathname()).toBe('/member');
  await go('/member/workouts');
  expect(screen.getByText('plan: strength')).toBeOnTheScreen();
  firstRun.unmount();
  await settle();

  // From here on the plan request never finishes, so the text 'plan: strength' in the second run
  // can only come from data that was kept.
  service.answerWith(PLAN, () => new Promise(() => {}));
  const secondRun = await open('/member/workouts?planId=42');
  expect(screen.getByText('plan: strength')).toBeOnTheScreen();
  expect(secondRun.getPathnameWithParams()).toBe('/member/workouts?planId=42');

  await press('plan: strength');
  expect(secondRun.getPathname()).toBe('/auth/sign-in');
  expect(router.canGoBack()).toBe(false);
  // The plan must also leave the query cache on sign-out, or the next user of the device could see
  // it.
  const { client } = screen.UNSAFE_getByType(QueryClientProvider).props;
  expect(client.getQueryData(workoutKeys.plan('active'))).toBeUndefined();
});

// One case for each signal on which `FailedStartBootstrap` tries again. The focus is set to false
// before true because the focus manager tells its listeners only about changes.
test.each([
  {
    returns: 'the connection',
    comeBack: () => connectivityMonitor.update({ isConnected: true, isInternetReachable: true, type: 'wifi' }),
  },
  { returns: 'the user', comeBack: () => [false, true].forEach((isFocused) => focusManager.setFocused(isFocused)) },
])('a link opened offline shows its page as soon as $returns is back', async ({ comeBack }) => {
  const service = startService(member);
  const firstRun = await open('/auth/sign-in');
  await press('sign in');
  firstRun.unmount();
  await settle();

  // The refresh fails as it does without a connection. The second run therefore has a stored
  // session that it can't restore, and shows the sign-in page for now.
  service.answerWith('/api/v1/auth/mobile/refresh', () => Promise.reject(new TypeError('Failed to fetch')));
  const secondRun = await open('/member/workouts?planId=42');
  expect(secondRun.getPathname()).toBe('/auth/sign-in');
  service.answerNormally();
  service.answerWith('/api/v1/profile/status', () => json(member));
  act(comeBack);
  await settle();
  // The query must survive the detour over the sign-in page too, which is why
  // `FailedStartBootstrap` keeps the params beside the pathname.
  expect(secondRun.getPathnameWithParams()).toBe('/member/workouts?planId=42');
});

test('an e-mail link that arrives on the sign-in screen opens its page only once', async () => {
  startService(newcomer);
  await open('/auth/sign-in');
  await go('/auth/verify-email?token=abc');
  expect(verifyEmail).toHaveBeenCalledTimes(1);
});

test('an e-mail link can launch the app for a signed-in user, who then continues to the onboarding', async () => {
  startService(newcomer);
  const firstRun = await open('/auth/sign-in');
  await press('sign in');
  firstRun.unmount();
  await settle();

  await openByLink('/auth/verify-email?token=abc');
  expect(screen.getByText('verified')).toBeOnTheScreen();
  // For a user who is already signed in, the sign-in page leads on to the onboarding.
  act(() => router.replace('/auth/sign-in'));
  await settle();
  expect(screen.getByText('/onboarding')).toBeOnTheScreen();
});

test('a session restored while an e-mail link is open does not leave or reload its page', async () => {
  const service = startService(newcomer);
  const firstRun = await open('/auth/sign-in');
  await press('sign in');
  firstRun.unmount();
  await settle();

  service.answerWith('/api/v1/auth/mobile/refresh', () => Promise.reject(new TypeError('Failed to fetch')));
  await open('/');
  await go('/auth/sign-in');
  await go('/auth/verify-email?token=abc');
  service.answerNormally();
  // The profile status stays pending, so the session is back while the user's start page is still
  // undecided. The open e-mail page must not give way to a loading screen in that state, but the
  // sign-in page does.
  service.answerWith('/api/v1/profile/status', () => new Promise(() => {}));
  act(() => connectivityMonitor.update({ isConnected: true, isInternetReachable: true, type: 'wifi' }));
  await settle();
  expect(screen.getByText('verified')).toBeOnTheScreen();

  act(() => router.replace('/auth/sign-in'));
  await settle();
  expect(screen.getByLabelText('در حال بارگذاری')).toBeOnTheScreen();
  expect(verifyEmail).toHaveBeenCalledTimes(1);
});
