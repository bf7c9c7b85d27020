/*
 * Tests the provider and its hook through the real client, with only `fetch` replaced by the
 * simulated token service. `startApp` mounts the hook, and the tests then sign in, unmount and
 * mount again to imitate app restarts. The refresh token in the secure store is what carries a
 * session from one mount to the next. What the app sent is read back from the recorded `fetch`
 * calls.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { deleteSecret } from '@/platform/secureStore';
import { MobileAuthProvider, startSession, useMobileAuth } from './MobileAuthProvider';
import { REFRESH_TOKEN_KEY } from './refreshTokenStorage';
import { createTokenService, json } from './testing/tokenService';

const DIAGNOSTICS = '/api/v1/diagnostics/client';
const credentials = { email: 'member@example.com', password: 'korvanta123' };

function startApp() {
  const service = createTokenService();
  // Replaced before the hook is mounted, because the provider may send requests as soon as it
  // starts.
  const fetch = jest.spyOn(globalThis, 'fetch').mockImplementation(service.fetch as typeof globalThis.fetch);
  const app = renderHook(useMobileAuth, { wrapper: MobileAuthProvider });
  // Returns the bodies sent to a path, oldest first. It suits only calls with a JSON body, since a
  // missing one can't be parsed.
  const sentTo = (path: string) =>
    fetch.mock.calls
      .filter(([url]) => String(url).endsWith(path))
      .map(([, init]) => JSON.parse(String(init?.body)) as Record<string, unknown>);
  return { service, app, sentTo };
}

// Without this, a test could start with the session that the previous one left in the store.
beforeEach(() => deleteSecret(REFRESH_TOKEN_KEY));

test('the session is restored at the next start, and signing in does not change the request function', async () => {
  const { service, app } = startApp();
  const { request, status } = app.result.current;
  expect(status).toBe('loading');
  await waitFor(() => expect(app.result.current.status).toBe('signed_out'));

  await act(() => app.result.current.signInWithPassword(credentials));
  expect(app.result.current).toMatchObject({ status: 'signed_in', user: { id: 'member' }, busy: false });
  // Effects and callbacks that depend on `request` would run again if a sign-in replaced it.
  expect(app.result.current.request).toBe(request);
  app.unmount();

  // Mounts the hook directly, because `startApp` would create a second service that doesn't know
  // the stored token.
  const next = renderHook(useMobileAuth, { wrapper: MobileAuthProvider });
  await waitFor(() => expect(next.result.current.status).toBe('signed_in'));
  expect(service.refreshes()).toBe(1);
});

test('startSession restores the session before the first render, and the provider does not repeat it', async () => {
  const { service, app } = startApp();
  await act(() => app.result.current.signInWithPassword(credentials));
  app.unmount();

  startSession();
  await waitFor(() => expect(service.refreshes()).toBe(1));
  // The count shows only that the refresh was requested; this lets its response be processed
  // before the first render is checked.
  await act(async () => {});
  const next = renderHook(useMobileAuth, { wrapper: MobileAuthProvider });
  expect(next.result.current.status).toBe('signed_in');
  // Gives the effects of the new mount time to run, so that a second refresh would show up in the
  // count.
  await act(async () => {});
  expect(next.result.current.status).toBe('signed_in');
  expect(service.refreshes()).toBe(1);
});

test('password and Google sign-ins send the same device ID', async () => {
  const { app, sentTo } = startApp();
  await act(() => app.result.current.signInWithPassword(credentials));
  await act(() => app.result.current.signInWithGoogle('google-id-token'));
  const [password, google] = [sentTo('/mobile/password')[0], sentTo('/mobile/google')[0]];
  // Compares the whole body, so an extra field with a value fails the test too.
  expect(password).toEqual({
    ...credentials,
    app_version: expect.stringMatching(/./),
    device_id: expect.stringMatching(/^[\da-f-]{36}$/),
    device_name: expect.anything(),
    platform: 'android',
  });
  expect(google).toMatchObject({ credential: 'google-id-token', device_id: password?.device_id });
});

test('failures are reported to the service, and undelivered reports are discarded at sign-out', async () => {
  const { service, app, sentTo } = startApp();
  const fail = (path: string) => {
    service.answerWith(path, () => json({}, 500));
    return act(() => expect(app.result.current.request({ path })).rejects.toMatchObject({ status: 500 }));
  };
  const reported = () =>
    sentTo(DIAGNOSTICS).map(({ events }) => (events as { operation: string }[]).map((event) => event.operation));
  // The service keeps refusing reports, so the `nutrition` event stays undelivered until the
  // sign-out.
  service.answerWith(DIAGNOSTICS, () => json({}, 503));
  await act(() => app.result.current.signInWithPassword(credentials));
  await fail('/api/v1/nutrition/profile');
  await waitFor(() => expect(reported()).toEqual([['nutrition']]));

  await act(() => app.result.current.logout());
  await fail('/api/v1/body-photo-sessions');
  // Each inner list is one report. If the sign-out had kept the undelivered event, the second list
  // would contain `nutrition` as well.
  await waitFor(() => expect(reported()).toEqual([['nutrition'], ['body_analysis']]));

  app.unmount();
  // The function still works after the unmount, but its failure adds no third report.
  const { request } = app.result.current;
  service.answerWith('/api/v1/notifications', () => json({}, 500));
  await expect(request({ path: '/api/v1/notifications' })).rejects.toMatchObject({ status: 500 });
  expect(reported()).toHaveLength(2);
});

test('useMobileAuth throws outside the provider', () => {
  // React logs errors thrown while rendering, and this keeps the expected one out of the test
  // output.
  jest.spyOn(console, 'error').mockImplementation();
  expect(() => renderHook(useMobileAuth)).toThrow('useMobileAuth must be used within MobileAuthProvider');
});
