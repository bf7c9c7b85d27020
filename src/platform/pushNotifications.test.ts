/*
 * Runs the real JavaScript of the push module and of expo-notifications against mocked native
 * modules. Each test sets what a native function returns, rejects with or does as a side effect,
 * then checks what the wrapper hands to its caller or to the native side. The withdrawal test
 * stands in for the notification tray with an array, so that it can check the order of steps by
 * their result.
 */
import NotificationChannelManager from 'expo-notifications/build/NotificationChannelManager';
import NotificationPresenter from 'expo-notifications/build/NotificationPresenterModule';
import NotificationsEmitter from 'expo-notifications/build/NotificationsEmitterModule';
import PushTokenManager from 'expo-notifications/build/PushTokenManager';
import { pushNotifications } from './pushNotifications';

// Mocks only the library's native Android modules. The mocks behave like the modules' Kotlin and Java sources.
jest.mock('expo-notifications/build/NotificationChannelManager', () => ({ setNotificationChannelAsync: jest.fn() }));
jest.mock('expo-notifications/build/NotificationPresenterModule', () => ({ dismissAllNotificationsAsync: jest.fn() }));
jest.mock('expo-notifications/build/NotificationsEmitterModule', () => ({
  addListener: jest.fn(),
  removeListeners: jest.fn(),
  getLastNotificationResponse: jest.fn(),
}));
jest.mock('expo-notifications/build/PushTokenManager', () => ({
  addListener: jest.fn(),
  getDevicePushTokenAsync: jest.fn(),
  unregisterForNotificationsAsync: jest.fn(),
}));

/**
 * The library declares these methods as optional; `Required` lets the tests set them up without a
 * check each time.
 */
const tokens = jest.mocked(PushTokenManager as Required<typeof PushTokenManager>);

test('the device token is requested again after a failure, and a new token has the same format', async () => {
  // The first call rejects and later ones give "first". The second read therefore succeeds only if
  // `readDeviceToken` asks the native module again instead of keeping the failed promise.
  tokens.getDevicePushTokenAsync
    .mockRejectedValueOnce(new Error('Fetching the token failed'))
    .mockResolvedValue('first');
  await expect(pushNotifications.readDeviceToken()).rejects.toThrow('Fetching the token failed');
  expect(await pushNotifications.readDeviceToken()).toEqual({ type: 'android', data: 'first' });

  const listener = jest.fn();
  pushNotifications.subscribeToDeviceToken(listener);
  // `tell` is the callback that the wrapper registered; calling it plays the part of the native
  // module announcing a new token.
  const [event, tell] = tokens.addListener.mock.lastCall!;
  tell({ devicePushToken: 'second' });
  // `lastCall` is the list of arguments, hence the extra brackets around the token.
  expect([event, listener.mock.lastCall]).toEqual(['onDevicePushToken', [{ type: 'android', data: 'second' }]]);
});

test('withdrawing clears all notifications, even if it fails or one arrives meanwhile', async () => {
  let shown = ['earlier'];
  // Assigns a new array, as if the tray had been emptied; the expectations read the variable again
  // afterwards.
  jest.mocked(NotificationPresenter.dismissAllNotificationsAsync!).mockImplementation(async () => void (shown = []));
  tokens.unregisterForNotificationsAsync.mockRejectedValueOnce(new Error('Unregistering for notifications failed'));
  await expect(pushNotifications.withdraw()).rejects.toThrow('Unregistering');
  // Unregistering has rejected, so the tray can be empty only because the dismissal came before
  // it.
  expect(shown).toEqual([]);

  // The notification arrives during unregistration, after the first dismissal, so only a second
  // dismissal can remove it.
  tokens.unregisterForNotificationsAsync.mockImplementationOnce(async () => void shown.push('meanwhile'));
  await pushNotifications.withdraw();
  expect(shown).toEqual([]);
});

test('the tap that launched the app comes with the data of its message', () => {
  const lastResponse = NotificationsEmitter.getLastNotificationResponse as jest.Mock;
  // Null stands for an app that has had no tap; the wrapper must pass it on instead of reading a
  // request from it.
  lastResponse.mockReturnValueOnce(null);
  expect(pushNotifications.readLastTap()).toBeNull();

  const data = { event_type: 'support_reply' };
  // Only the identifier and the data may come back: the title is present here but missing from the
  // expected tap.
  lastResponse.mockReturnValueOnce({
    notification: { request: { identifier: '0:17', content: { title: null, data } } },
  });
  expect(pushNotifications.readLastTap()).toEqual({ id: '0:17', data });
});

test('a locked screen hides what the notifications of a channel say', async () => {
  // These values must reach the native module unchanged, while the id becomes a separate argument.
  const channel = { name: 'Health', description: '', lightColor: '#50dfce', vibrationPattern: [0, 250] };
  await pushNotifications.saveChannel({ id: 'health', ...channel });
  // PRIVATE is 2 in the library's NotificationVisibility, DEFAULT is 5 in its NotificationImportance.
  expect(NotificationChannelManager.setNotificationChannelAsync).toHaveBeenCalledWith(
    'health',
    expect.objectContaining({ ...channel, lockscreenVisibility: 2, importance: 5 }),
  );
});
