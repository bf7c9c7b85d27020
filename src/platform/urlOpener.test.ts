/*
 * Checks which way `openUrl` sends a URL: files to an Android viewer intent, other URLs to React
 * Native's `Linking`. The native modules are mocked, so the tests compare the recorded calls.
 */
import { startActivityAsync } from 'expo-intent-launcher';
import { Linking } from 'react-native';
import { openUrl } from './urlOpener';

jest.mock('expo-intent-launcher', () => ({ startActivityAsync: jest.fn() }));
jest.mock('expo-file-system', () => ({
  File: jest.fn((uri: string) => ({ contentUri: uri.replace('file://', 'content://app'), type: 'application/pdf' })),
}));

test('a file opens in a viewer with read permission, and any other URL is opened by the system', async () => {
  await openUrl('file:///plans/a.pdf');
  await openUrl('https://korvanta.example/privacy');
  // Android rejects a "file:" URI that is passed to another app. Flag 1 is FLAG_GRANT_READ_URI_PERMISSION.
  expect(jest.mocked(startActivityAsync).mock.calls).toEqual([
    ['android.intent.action.VIEW', { data: 'content://app/plans/a.pdf', type: 'application/pdf', flags: 1 }],
  ]);
  // Comparing the whole list of calls also proves that the file URL didn't reach `Linking`.
  expect(jest.mocked(Linking.openURL).mock.calls).toEqual([['https://korvanta.example/privacy']]);
});

test('opening a file fails if no app can view it', async () => {
  // The launcher's rejection must reach the caller, which otherwise couldn't tell that nothing
  // opened.
  jest.mocked(startActivityAsync).mockRejectedValueOnce(new Error('No Activity found to handle Intent'));
  await expect(openUrl('file:///plans/a.pdf')).rejects.toThrow('No Activity');
});
