/*
 * Tests when the push token is sent and when it is withdrawn as the session changes. The mocks of
 * the session and of the push platform read the `mock` variables below, and the function that
 * `startApp` returns swaps `mockAuth` and renders again. `sentTokens` and `mockWithdraw` then show
 * what the component did.
 */
import { act, render } from '@testing-library/react-native';
import { type DevicePushToken } from '@/platform/pushNotifications';
import { connectivityMonitor } from '../connectivity/connectivityMonitor';
import { NotificationPermissionBootstrap } from './NotificationPermissionBootstrap';

// Jest moves these calls above the imports and lets them use outer variables only if their names
// begin with `mock`. The variables are read inside functions, so they have their values by the
// time of the call.
jest.mock('@/session/MobileAuthProvider', () => ({ useMobileAuth: () => mockAuth }));
jest.mock('@/platform/pushNotifications', () => ({
  pushNotifications: {
    readPermission: async () => ({ granted: true, canAskAgain: true }),
    saveChannel: async () => undefined,
    readDeviceToken: () => mockDeviceToken,
    // Keeps the latest listener only. Unsubscribing puts an empty function in its place, so a test
    // can still call `mockNewToken` after a sign-out.
    subscribeToDeviceToken: (listener: typeof mockNewToken) => {
      mockNewToken = listener;
      return () => (mockNewToken = () => undefined);
    },
    withdraw: () => mockWithdraw(),
  },
}));

const request = jest.fn().mockResolvedValue(undefined);
const signedOut = { request, status: 'signed_out', user: null };
const signedIn = (id: string) => ({ request, status: 'signed_in', user: { id } });
const androidToken = (data: string): DevicePushToken => ({ type: 'android', data });
const sentTokens = () => request.mock.calls.map(([{ body }]) => body.token);

const mockWithdraw = jest.fn<Promise<void>, []>().mockResolvedValue(undefined);

let mockAuth: object = signedOut;
let mockDeviceToken: Promise<DevicePushToken>;
let mockNewToken: (token: DevicePushToken) => void;

/**
 * The first render uses the current `mockAuth`, so a test that needs a certain start sets it
 * beforehand. The async `act` lets pending promises settle before the test goes on.
 */
function startApp() {
  const app = render(<NotificationPermissionBootstrap />);
  return async (auth: object) => {
    mockAuth = auth;
    await act(async () => app.rerender(<NotificationPermissionBootstrap />));
  };
}

test('the push token is sent for each signed-in user, and never after a sign-out', async () => {
  mockDeviceToken = Promise.resolve(androidToken('first'));
  const become = startApp();
  await become(signedOut);
  expect(sentTokens()).toEqual([]);

  await become(signedIn('member'));
  await act(async () => mockNewToken(androidToken('second')));
  expect(sentTokens()).toEqual(['first', 'second']);
  await become(signedIn('coach'));
  // The new user id restarts the registration, which reads the device token again and gets `first`
  // once more.
  expect(sentTokens()).toEqual(['first', 'second', 'first']);

  // Keeps the token read open across the sign-out. Both the late result and the later token must
  // then be dropped, so the count stays at 3.
  let giveToken = (_: DevicePushToken) => {};
  mockDeviceToken = new Promise((resolve) => (giveToken = resolve));
  await become(signedIn('physician'));
  await become(signedOut);
  await act(async () => giveToken(androidToken('late')));
  await act(async () => mockNewToken(androidToken('later')));
  expect(sentTokens()).toHaveLength(3);
});

test('a sign-out unregisters the push token, with a retry once the phone is online', async () => {
  mockDeviceToken = Promise.resolve(androidToken('first'));
  mockAuth = { ...signedOut, status: 'loading' };
  const become = startApp();
  // A failed start is also `signed_out`, but must not withdraw the token.
  await become({ ...signedOut, startupError: true });
  await become(signedIn('member'));
  expect(mockWithdraw).not.toHaveBeenCalled();

  const online = { isConnected: true, isInternetReachable: true, type: 'cellular' };
  // Fails only the next withdrawal, so that the retry can succeed.
  mockWithdraw.mockRejectedValueOnce(new Error('SERVICE_NOT_AVAILABLE'));
  await become(signedOut);
  await act(async () => connectivityMonitor.update({ ...online, isConnected: false }));
  expect(mockWithdraw).toHaveBeenCalledTimes(1);
  await act(async () => connectivityMonitor.update(online));
  // The retry has already succeeded, so a second online report must not cause a third call.
  await act(async () => connectivityMonitor.update(online));
  expect(mockWithdraw).toHaveBeenCalledTimes(2);
});

test('the next user’s push token is read only after the last one has been unregistered', async () => {
  request.mockClear();
  mockAuth = signedOut;
  let finish = () => {};
  mockWithdraw.mockReturnValueOnce(new Promise((resolve) => (finish = resolve)));
  const become = startApp();
  mockDeviceToken = Promise.resolve(androidToken('old'));
  await become(signedIn('coach'));
  expect(sentTokens()).toEqual([]);
  // Replaced while the withdrawal is still open. A token read too early would have been `old`, so
  // `new` proves that the read waited for `finish`.
  mockDeviceToken = Promise.resolve(androidToken('new'));
  await act(async () => finish());
  expect(sentTokens()).toEqual(['new']);
});
