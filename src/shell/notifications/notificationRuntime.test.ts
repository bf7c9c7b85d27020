/*
 * Runs the permission request and the device registration against `mockPhone`, an in-memory phone
 * behind the mocked platform module. A test first calls `holdPhone`, which sets the API level, the
 * permission, the answer to the prompt and the push token. `register` then goes through the real
 * steps, with only the request function replaced, so a test can compare the outcome with the
 * prompts, channels and requests it caused. The flag for a shown prompt lives in the secure store,
 * outside `mockPhone`.
 */
import { Platform } from 'react-native';
import { type DevicePushToken } from '@/platform/pushNotifications';
import { type PushPermission } from '@/platform/pushNotifications.types';
import { deleteSecret, readSecret } from '@/platform/secureStore';
import {
  androidApiLevel,
  createNotificationApi,
  NOTIFICATION_PERMISSION_REQUESTED_KEY,
  registerNotifications,
  requestNotificationPermission,
} from './notificationRuntime';

// Jest moves this call above the imports and lets the factory use an outer variable only if its
// name starts with `mock`. The functions read `mockPhone` when called, so assigning it later is
// enough.
jest.mock('@/platform/pushNotifications', () => ({
  pushNotifications: {
    readPermission: async () => mockPhone.permission,
    askPermission: async () => {
      mockPhone.prompts += 1;
      // The answer also becomes the current permission, so a later `readPermission` returns it.
      return (mockPhone.permission = mockPhone.answer);
    },
    saveChannel: async ({ id }: { id: string }) => mockPhone.channels.push(id),
    readDeviceToken: async () => mockPhone.token,
  },
}));

const granted = { granted: true, canAskAgain: true };
const refused = { granted: false, canAskAgain: true };
const refusedForGood = { granted: false, canAskAgain: false };

let mockPhone: {
  permission: PushPermission;
  answer: PushPermission;
  prompts: number;
  channels: string[];
  token: DevicePushToken | null;
};

function holdPhone(apiLevel: number | string, permission = refused, answer = refused) {
  jest.spyOn(Platform, 'Version', 'get').mockReturnValue(apiLevel);
  mockPhone = { permission, answer, prompts: 0, channels: [], token: { type: 'android', data: ' token ' } };
}

function register() {
  const request = jest.fn().mockResolvedValue(undefined);
  const outcome = registerNotifications({
    register: ({ token, provider }) => createNotificationApi(request).registerCurrentDevice(token, provider),
  });
  // `flat` unwraps the argument list of each call, so `requests` holds the request objects
  // themselves, and `[]` means that nothing was sent.
  return outcome.then((result) => ({ result, requests: request.mock.calls.flat() }));
}

// A "1" left by an earlier test would turn an expected prompt into 'denied'.
beforeEach(() => deleteSecret(NOTIFICATION_PERMISSION_REQUESTED_KEY));

test.each([
  { phone: 'on Android 12', level: 32, permission: refused, answer: refused, outcome: 'not_required', prompts: 0 },
  { phone: 'allowed already', level: 33, permission: granted, answer: refused, outcome: 'granted', prompts: 0 },
  { phone: 'refused before', level: 33, permission: refusedForGood, answer: refused, outcome: 'blocked', prompts: 0 },
  { phone: 'allowed at the prompt', level: '34', permission: refused, answer: granted, outcome: 'granted', prompts: 1 },
  { phone: 'refused for good', level: 34, permission: refused, answer: refusedForGood, outcome: 'blocked', prompts: 1 },
])('the permission request returns $outcome if $phone', async ({ level, permission, answer, outcome, prompts }) => {
  holdPhone(level, permission, answer);
  expect(await requestNotificationPermission()).toBe(outcome);
  expect(mockPhone.prompts).toBe(prompts);
  // The flag is written only after a prompt, so outcomes decided earlier must leave it null.
  expect(await readSecret(NOTIFICATION_PERMISSION_REQUESTED_KEY)).toBe(prompts ? '1' : null);
});

test('the permission prompt is not shown again after a refusal', async () => {
  holdPhone(34);
  expect(await register()).toEqual({ result: 'permission_denied', requests: [] });
  // The phone would still allow a prompt here, because `refused` has `canAskAgain` true. Only the
  // stored flag stops the second one.
  expect(await register()).toEqual({ result: 'permission_denied', requests: [] });
  expect(mockPhone.prompts).toBe(1);
});

test('registration creates the notification channels and sends the token unchanged', async () => {
  // Level 30 needs channels, which start at 26, but no permission, which starts at 33.
  holdPhone(30);
  expect(await register()).toEqual({
    result: 'registered',
    requests: [
      {
        path: '/api/v1/notifications/devices/current',
        method: 'PUT',
        body: { provider: 'fcm', token: ' token ' },
      },
    ],
  });
  expect(mockPhone.channels).toEqual(['korvanta-activity', 'korvanta-reminders', 'korvanta-health']);
});

test.each([null, { type: 'ios', data: 'token' }, { type: 'android', data: ' ' }])(
  'nothing is sent without a usable token (%j)',
  async (token) => {
    // Below level 26 no channels are saved, and no permission is needed, so the run gets as far as
    // the token.
    holdPhone(25);
    mockPhone.token = token;
    expect(await register()).toEqual({ result: 'token_unavailable', requests: [] });
    expect(mockPhone.channels).toEqual([]);
  },
);

// Fractions are cut off, while a string must consist of digits alone, so the dot in '13.0' gives
// null.
test.each([
  [33.9, 33],
  ['33', 33],
  ['13.0', null],
  [NaN, null],
  [undefined, null],
])('version %p is API level %p', (version, level) => expect(androidApiLevel(version)).toBe(level));
