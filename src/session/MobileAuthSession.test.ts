/*
 * Runs `MobileAuthSession` against a fake token service and an in-memory token store. Each test
 * opens a fresh session, replaces the service's reply for chosen paths, acts, and then compares
 * the published snapshots, the stored token or the order of requested paths. The helpers record
 * snapshots from the start, so tests that care about one step empty the list just before it.
 */
import { type AuthSnapshot, MobileAuthSession } from './MobileAuthSession';
import { createMemoryTokenStorage, createTokenService, json } from './testing/tokenService';

const REFRESH = '/api/v1/auth/mobile/refresh';
const PASSWORD = '/api/v1/auth/mobile/password';
const LOGOUT = '/api/v1/auth/mobile/logout';
const credentials = { email: 'member@example.com', password: 'korvanta123' };
const metadata = { app_version: '1.0.0', device_id: 'device', device_name: null, platform: 'android' };
const signedOut = { status: 'signed_out', user: null, busy: false, sessionExpired: false, startupError: false };

/**
 * Subscribes before anything runs, so `snapshots` holds each published state. The initial
 * "loading" state is missing from it, because `subscribe` doesn't call a new listener at once.
 */
function openSession({ hasStoredToken = false } = {}) {
  const service = createTokenService();
  // The seeded token is "refresh-2", and a successful refresh replaces it with "refresh-3"; the
  // expected `keeps` values below depend on this numbering.
  const storage = createMemoryTokenStorage(hasStoredToken ? service.signIn().refresh_token : null);
  const session = new MobileAuthSession({ transport: service.transport, refreshTokenStorage: storage, metadata });
  const snapshots: AuthSnapshot[] = [];
  session.subscribe((snapshot) => snapshots.push(snapshot));
  return { service, storage, session, snapshots };
}

/**
 * A timer callback runs after the promise callbacks that are already queued, so whatever doesn't
 * wait for an open reply has finished by then.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve));

async function signedInSession() {
  const opened = openSession();
  await opened.session.signInWithPassword(credentials);
  // Empties the array in place, because the listener holds this same array. Tests then see only
  // what happens after the sign-in.
  opened.snapshots.length = 0;
  return opened;
}

describe('restoring the session', () => {
  test.each([
    { finds: 'no stored token', hasStoredToken: false, reply: undefined, result: signedOut, requests: 0, keeps: null },
    {
      finds: 'a valid token',
      hasStoredToken: true,
      reply: undefined,
      result: { ...signedOut, status: 'signed_in', user: { id: 'member' } },
      requests: 1,
      keeps: 'refresh-3',
    },
    {
      finds: 'a refused token',
      hasStoredToken: true,
      // A 401 is a verdict on the token: it is deleted and the session counts as expired, which
      // isn't a startup error.
      reply: () => json({}, 401),
      result: { ...signedOut, sessionExpired: true },
      requests: 1,
      keeps: null,
    },
    {
      finds: 'no connection',
      hasStoredToken: true,
      // A lost connection says nothing about the token, so "refresh-2" stays stored for a retry
      // and `startupError` is set instead of `sessionExpired`.
      reply: () => Promise.reject(new TypeError('Failed to fetch')),
      result: { ...signedOut, startupError: true },
      requests: 1,
      keeps: 'refresh-2',
    },
  ])('sets the right state when it finds $finds', async ({ hasStoredToken, reply, result, requests, keeps }) => {
    const { session, service, storage } = openSession({ hasStoredToken });
    if (reply) service.answerWith(REFRESH, reply);
    expect(session.getSnapshot().status).toBe('loading');
    // Two overlapping calls must share one restore. With a valid token the service therefore sees
    // one refresh, and the stored token moves on once, from "refresh-2" to "refresh-3".
    await Promise.all([session.restore(), session.restore()]);
    expect(session.getSnapshot()).toMatchObject(result);
    expect(service.refreshes()).toBe(requests);
    expect(storage.stored).toBe(keeps);
  });
});

test('retrying a failed start restores the session, without a state change until it succeeds', async () => {
  const { session, service, snapshots } = openSession({ hasStoredToken: true });
  service.answerWith(REFRESH, () => Promise.reject(new TypeError('Failed to fetch')));
  await session.restore();
  snapshots.length = 0;
  await session.retryStart();
  // The failed retry publishes nothing at all, since `startupError` is already true and still
  // applies.
  expect(snapshots).toEqual([]);
  service.answerNormally();
  await session.retryStart();
  // By now `startupError` is false, so this second call returns at once. That is why the list
  // below holds a single snapshot.
  await session.retryStart();
  expect(snapshots).toEqual([{ ...signedOut, status: 'signed_in', user: expect.objectContaining({ id: 'member' }) }]);
});

test('retrying a failed start reports an expired session when the refresh gets a 401', async () => {
  const { session, service } = openSession({ hasStoredToken: true });
  // A 503 leaves the token's validity open, so the start counts as failed but can be retried.
  service.answerWith(REFRESH, () => json({}, 503));
  await session.restore();
  service.answerWith(REFRESH, () => json({}, 401));
  await session.retryStart();
  // Shows that clearing `startupError` at the end of `retryStart` doesn't undo the
  // `sessionExpired` flag set during the refresh.
  expect(session.getSnapshot()).toEqual({ ...signedOut, sessionExpired: true });
});

test('a sign-in clears the startup error, and sets the member before it stops being busy', async () => {
  const { session, service, snapshots } = openSession({ hasStoredToken: true });
  service.answerWith(REFRESH, () => json({}, 503));
  await session.restore();
  snapshots.length = 0;
  await expect(session.signInWithPassword(credentials)).resolves.toMatchObject({ id: 'member' });
  // The three snapshots come from the start of `run`, from `adopt` and from the end of `run`. If
  // the last two were swapped, a screen would briefly see an idle, signed-out state after a
  // successful sign-in.
  expect(snapshots).toMatchObject([
    { status: 'signed_out', busy: true, startupError: false },
    { status: 'signed_in', busy: true, user: { id: 'member' } },
    { status: 'signed_in', busy: false },
  ]);
});

test('a refused password rejects the sign-in and leaves the member signed out', async () => {
  const { session, service, snapshots } = openSession();
  await session.restore();
  service.answerWith(PASSWORD, () => json({ code: 'AUTH_INVALID_CREDENTIALS' }, 401));
  await expect(session.signInWithPassword(credentials)).rejects.toMatchObject({ code: 'AUTH_INVALID_CREDENTIALS' });
  // The last two snapshots are the start and end of `run`; the earlier ones belong to the restore.
  expect(snapshots.slice(-2)).toEqual([{ ...signedOut, busy: true }, signedOut]);
});

test("a registration signs the member in and returns the registration's own response", async () => {
  const { session, service } = openSession();
  service.answerWith('/api/v1/auth/register', () => json({ registered: true }, 201));
  await expect(session.register(credentials)).resolves.toEqual({ registered: true });
  // Registering takes two requests in this order, because the registration response brings no
  // tokens.
  expect(service.paths).toEqual(['/api/v1/auth/register', PASSWORD]);
  expect(session.getSnapshot().status).toBe('signed_in');
});

const REGISTER = '/api/v1/auth/register';
const lost = () => Promise.reject(new TypeError('Failed to fetch'));
const isTaken = () => json({ code: 'AUTH_EMAIL_ALREADY_REGISTERED' }, 409);

test.each([
  { trouble: 'a lost registration response', path: REGISTER },
  { trouble: 'a failed first sign-in', path: PASSWORD },
])('registering again signs in to the account after $trouble', async ({ path }) => {
  const { session, service } = openSession();
  service.answerWith(REGISTER, () => json({}, 201));
  // In the first row `path` is also `REGISTER`, so this reply replaces the 201 above. In the
  // second row the account is created and only the sign-in is lost.
  service.answerWith(path, lost);
  await expect(session.register(credentials)).rejects.toMatchObject({ kind: 'network' });

  service.answerNormally();
  // The service now knows the email, as it would after an earlier attempt that got through. The
  // session must take this 409 as a reason to sign in, not as a failure.
  service.answerWith(REGISTER, isTaken);
  await session.register(credentials);
  expect(session.getSnapshot()).toMatchObject({ status: 'signed_in', user: { id: 'member' } });
});

test("registering someone else's email fails as already registered, also on a second try", async () => {
  const { session, service } = openSession();
  service.answerWith(REGISTER, isTaken);
  service.answerWith(PASSWORD, () => json({ code: 'AUTH_INVALID_CREDENTIALS' }, 401));
  const failure = { code: 'AUTH_EMAIL_ALREADY_REGISTERED' };
  await expect(session.register(credentials)).rejects.toMatchObject(failure);
  await expect(session.register(credentials)).rejects.toMatchObject(failure);
  // The first try stops at the 409, because the session hasn't tried this email before. The second
  // try also attempts a sign-in, and its 401 shows that the account has another password, so the
  // caller gets the 409 again.
  expect(service.paths).toEqual([REGISTER, REGISTER, PASSWORD]);
});

test.each([
  { trouble: 'nothing fails', spoil: () => {}, failure: null },
  {
    trouble: 'the service cannot be reached',
    spoil: ({ service }: ReturnType<typeof openSession>) =>
      service.answerWith(LOGOUT, () => Promise.reject(new TypeError('Failed to fetch'))),
    failure: { kind: 'network' },
  },
  {
    trouble: 'the stored token cannot be deleted',
    spoil: ({ storage }: ReturnType<typeof openSession>) => {
      // Replaces `clear` on the very object the session was given, after the sign-in has already
      // stored its token.
      storage.clear = async () => Promise.reject(new Error('Keystore locked'));
    },
    failure: { message: 'Keystore locked' },
  },
])('signing out leaves the app signed out when $trouble', async ({ spoil, failure }) => {
  const opened = await signedInSession();
  spoil(opened);
  // Turns a rejection into a value, so that one test body can cover both outcomes; a successful
  // `logout` resolves to undefined.
  const outcome = await opened.session.logout().catch((error: unknown) => error);
  if (failure) expect(outcome).toMatchObject(failure);
  else expect(outcome).toBeUndefined();
  // The service is told even when the token can't be deleted from the device.
  expect(opened.service.paths.at(-1)).toBe(LOGOUT);
  // Exactly one snapshot is expected: signing out doesn't pass through a busy state.
  expect(opened.snapshots).toEqual([signedOut]);
});

test('an unanswered sign-out request neither delays the sign-out nor affects the next session', async () => {
  const { session, service, storage } = await signedInSession();
  // The real function is assigned when the sign-out request is made, which lets the test decide
  // when that request fails.
  let giveUp = () => {};
  service.answerWith(
    LOGOUT,
    () => new Promise((_, reject) => (giveUp = () => reject(new TypeError('Failed to fetch')))),
  );
  const slowSignOut = session.logout();
  await settle();
  // The request is still open here, yet the state has changed and the token is gone.
  expect([session.getSnapshot().status, storage.stored]).toEqual(['signed_out', null]);

  await session.signInWithPassword(credentials);
  const next = session.getSnapshot();
  giveUp();
  await expect(slowSignOut).rejects.toMatchObject({ kind: 'network' });
  // Comparing by identity proves that the late failure published nothing, not even an equal
  // snapshot.
  expect(session.getSnapshot()).toBe(next);
  expect(storage.stored).toBe('refresh-3');
  // The new session's access still works after the old sign-out request has failed.
  await expect(session.request({ path: '/api/v1/notes' })).resolves.toBe('ok');
});

test('a sign-out request whose access token has expired is sent again after a refresh', async () => {
  const { session, service, storage } = await signedInSession();
  service.revokeAccess();
  await session.logout();
  // Although the device deletes its token, the sign-out request can still refresh and be sent
  // again. The refreshed token must not end up in storage, as the next check shows.
  expect(service.paths.slice(-3)).toEqual([LOGOUT, REFRESH, LOGOUT]);
  expect([session.getSnapshot().status, storage.stored]).toEqual(['signed_out', null]);
});

test('concurrent requests report an expired session only once', async () => {
  const { session, service, snapshots } = await signedInSession();
  service.revokeAccess();
  service.answerWith(REFRESH, () => json({}, 401));
  // All three requests start before any refusal arrives, so they meet the expired session
  // together.
  const calls = [1, 2, 3].map((id) => session.request({ path: `/api/v1/notes/${id}` }));
  expect((await Promise.allSettled(calls)).map(({ status }) => status)).toEqual(Array(3).fill('rejected'));
  expect(snapshots).toEqual([{ ...signedOut, sessionExpired: true }]);
});
