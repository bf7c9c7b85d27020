import { act, render } from '@testing-library/react-native';
import { type DevicePushToken } from '@/platform/pushNotifications';
import { NotificationPermissionBootstrap } from './NotificationPermissionBootstrap';

jest.mock('@/platform/secureStore', () => jest.requireActual('@/platform/testing/secureStore'));
jest.mock('@/session/MobileAuthProvider', () => ({ useMobileAuth: () => mockAuth }));
jest.mock('@/platform/pushNotifications', () => ({
  pushNotifications: {
    readPermission: async () => ({ granted: true, canAskAgain: true }),
    saveChannel: async () => undefined,
    readDeviceToken: () => mockDeviceToken,
    subscribeToDeviceToken: (listener: typeof mockNewToken) => {
      mockNewToken = listener;
      return () => (mockNewToken = () => undefined);
    },
  },
}));

const request = jest.fn().mockResolvedValue(undefined);
const signedOut = { request, status: 'signed_out', user: null };
const signedIn = (id: string) => ({ request, status: 'signed_in', user: { id } });
const androidToken = (data: string): DevicePushToken => ({ type: 'android', data });
const sentTokens = () => request.mock.calls.map(([{ body }]) => body.token);

let mockAuth: object = signedOut;
let mockDeviceToken: Promise<DevicePushToken>;
let mockNewToken: (token: DevicePushToken) => void;

test('the phone is registered for whoever is signed in, and for nobody after that', async () => {
  mockDeviceToken = Promise.resolve(androidToken('first'));
  const app = render(<NotificationPermissionBootstrap />);
  const become = async (auth: object) => {
    mockAuth = auth;
    await act(async () => app.rerender(<NotificationPermissionBootstrap />));
  };
  await become(signedOut);
  expect(sentTokens()).toEqual([]);

  await become(signedIn('member'));
  await act(async () => mockNewToken(androidToken('second')));
  expect(sentTokens()).toEqual(['first', 'second']);
  await become(signedIn('coach'));
  expect(sentTokens()).toEqual(['first', 'second', 'first']);

  let giveToken = (_: DevicePushToken) => {};
  mockDeviceToken = new Promise((resolve) => (giveToken = resolve));
  await become(signedIn('physician'));
  await become(signedOut);
  await act(async () => giveToken(androidToken('late')));
  await act(async () => mockNewToken(androidToken('later')));
  expect(sentTokens()).toHaveLength(3);
});
