/*
 * Tests how the auth client refreshes tokens, ends sessions and keeps late responses away from the
 * next session. Every test starts from `signedIn`, which joins a simulated token service,
 * in-memory storage and a clock that moves only when a test moves it. Tests replace the service's
 * answer for a path, then check the order of the paths called, the stored refresh token and the
 * number of expiry notices. Races are staged with `heldReply` and `settleCalls`, so their order is
 * fixed and doesn't depend on timing.
 */
import { MobileAuthClient } from './MobileAuthClient';
import { createMemoryTokenStorage, createTokenService, json } from './testing/tokenService';

/**
 * Must equal the client's default `refreshPath`, because `signedIn` doesn't set another one.
 */
const REFRESH = '/api/v1/auth/mobile/refresh';
const NOTES = { path: '/api/v1/notes' };

/** A client with a signed-in member. */
async function signedIn() {
  const service = createTokenService();
  const storage = createMemoryTokenStorage();
  const onSessionExpired = jest.fn();
  // An object rather than a number, so that a test can move the time after the client has been
  // built.
  const clock = { now: 0 };
  const client = new MobileAuthClient({
    transport: service.transport,
    refreshTokenStorage: storage,
    onSessionExpired,
    now: () => clock.now,
  });
  // The tokens go straight to the client, so `service.paths` is still empty when a test begins.
  // This sign-in stores `refresh-2`; the next tokens issued bring `refresh-3`.
  await client.setSession(service.signIn());
  return { service, storage, onSessionExpired, clock, client };
}

type Signed = Awaited<ReturnType<typeof signedIn>>;

const hour = 3_600_000;
/**
 * All fifty calls start before any response arrives. `allSettled` keeps every outcome, so a test
 * can check that none differs from the others.
 */
const fiftyCalls = ({ client }: Signed) => Promise.allSettled(Array.from({ length: 50 }, () => client.request(NOTES)));

/** A response that arrives only when the test releases it. */
function heldReply(status: number, body: unknown) {
  let release = () => {};
  const reply = new Promise<Response>((resolve) => {
    release = () => resolve(json(body, status));
  });
  // The promise runs its callback at once, so `release` is already the real function when it is
  // returned here.
  return { reply: () => reply, release };
}

/**
 * A timer runs only after the queued promise steps, so calls made before this have reached the
 * transport or a held reply by the time it resolves.
 */
const settleCalls = () => new Promise((resolve) => setTimeout(resolve));

// The two cases take different paths. An expired token makes all fifty requests wait for one
// refresh before they are sent. A revoked one still looks valid to the client, so the requests get
// a 401 first and then share the refresh or use its result.
test.each([
  { tokenState: 'has expired', spoil: ({ clock }: Signed) => (clock.now += hour) },
  { tokenState: 'has been revoked', spoil: ({ service }: Signed) => service.revokeAccess() },
])('fifty concurrent requests all succeed with one refresh when the access token $tokenState', async ({ spoil }) => {
  const signed = await signedIn();
  spoil(signed);
  expect(await fiftyCalls(signed)).toEqual(Array(50).fill({ status: 'fulfilled', value: 'ok' }));
  expect(signed.service.refreshes()).toBe(1);
  expect(signed.storage.stored).toBe('refresh-3');
});

test('a request first refreshes an access token that expires within 30 seconds', async () => {
  const { client, clock, service } = await signedIn();
  // The token lasts 900 seconds and the client's margin is 30. At 869,000 ms, adding the margin
  // gives 899,000, so the token is still used. One second later the sum is exactly 900,000, which
  // already counts as expired.
  clock.now = 900_000 - 31_000;
  await client.request(NOTES);
  expect(service.refreshes()).toBe(0);
  clock.now += 1000;
  await client.request(NOTES);
  expect(service.paths).toEqual([NOTES.path, REFRESH, NOTES.path]);
});

test.each([
  { trouble: 'a 500', reply: () => json({}, 500), failure: { name: 'ApiError', status: 500 } },
  { trouble: 'a 403', reply: () => json({}, 403), failure: { name: 'ApiError', status: 403 } },
  {
    trouble: 'a connection error',
    reply: () => Promise.reject(new TypeError('Failed to fetch')),
    failure: { name: 'TransportError', kind: 'network' },
  },
  { trouble: 'no tokens', reply: () => json({}), failure: { message: 'Invalid token response' } },
  {
    trouble: 'a token that expires at once',
    // Complete except for the lifetime: zero fails the check before anything is written, so
    // `refresh-2` stays in storage.
    reply: () => json({ access_token: 'a', refresh_token: 'b', expires_in: 0, user: { id: 'member' } }),
    failure: { message: 'Invalid token response' },
  },
])('a refresh that gets $trouble fails the request but keeps the session', async ({ reply, failure }) => {
  const signed = await signedIn();
  const { client, clock, service, storage, onSessionExpired } = signed;
  clock.now += hour;
  service.answerWith(REFRESH, reply);
  await expect(client.request(NOTES)).rejects.toMatchObject(failure);
  expect(client.getUser()).toMatchObject({ id: 'member' });
  expect(storage.stored).toBe('refresh-2');
  expect(onSessionExpired).not.toHaveBeenCalled();

  // The failed refresh is no longer held as the one in flight, so this request starts a new one
  // with the same stored token.
  service.answerNormally();
  await expect(client.request(NOTES)).resolves.toBe('ok');
});

test('a refresh that gets a 401 ends the session once for all waiting requests', async () => {
  const signed = await signedIn();
  const { client, clock, service, storage, onSessionExpired } = signed;
  clock.now += hour;
  service.answerWith(REFRESH, () => json({}, 401));
  // The waiting requests don't pass on the service's own 401. The first to resume ends the
  // session, and then each finds that its session is over and rejects without being sent.
  const refused = { status: 'rejected', reason: expect.objectContaining({ status: 401, retryable: false }) };
  expect(await fiftyCalls(signed)).toEqual(Array(50).fill(refused));
  expect(service.paths).toEqual([REFRESH]);
  expect(onSessionExpired).toHaveBeenCalledTimes(1);
  expect([client.getUser(), storage.stored]).toEqual([null, null]);

  // A new sign-in makes a notice due again, so the second expiry brings the count to 2.
  await client.setSession(service.signIn());
  clock.now += hour;
  await expect(client.request(NOTES)).rejects.toMatchObject({ message: 'Authentication required' });
  expect(onSessionExpired).toHaveBeenCalledTimes(2);
});

// Each request gets at most one refresh. In the first case the refresh follows the 401 and the
// resent request is refused too. In the second the refresh came before sending, so the first 401
// already ends the session.
test.each([
  { sent: 'after its first 401', wait: 0, paths: [NOTES.path, REFRESH, NOTES.path] },
  { sent: 'before it was sent', wait: hour, paths: [REFRESH, NOTES.path] },
])('the session ends when a request gets a 401 with a token refreshed $sent', async ({ wait, paths }) => {
  const { client, clock, service, onSessionExpired } = await signedIn();
  clock.now += wait;
  service.answerWith(NOTES.path, () => json({ detail: 'Still no' }, 401));
  await expect(client.request(NOTES)).rejects.toThrow('Still no');
  expect(service.paths).toEqual(paths);
  expect(onSessionExpired).toHaveBeenCalledTimes(1);
});

test('a refresh that completes after a sign-out does not sign the member in again', async () => {
  const { client, clock, service, storage, onSessionExpired } = await signedIn();
  clock.now += hour;
  const refresh = heldReply(200, service.signIn());
  service.answerWith(REFRESH, refresh.reply);
  const call = expect(client.request(NOTES)).rejects.toMatchObject({ status: 401 });
  // The refresh must already be waiting for its reply here. After an earlier sign-out the client
  // would notice the change on reading storage and send no refresh at all.
  await settleCalls();
  await client.clearSession();
  refresh.release();
  await call;
  expect([client.getUser(), storage.stored]).toEqual([null, null]);
  expect(onSessionExpired).not.toHaveBeenCalled();
});

test('a sign-out while the refreshed token is being stored leaves no token behind', async () => {
  const { client, clock, storage } = await signedIn();
  clock.now += hour;
  let signOut: Promise<void> | undefined;
  const write = storage.write;
  storage.write = async (token) => {
    // The sign-out can't be awaited inside the write: its deletion is queued behind this write, so
    // both would wait forever. The pause gives a deletion that ignored the queue time to run
    // first, which would leave the new token in storage.
    signOut = client.clearSession();
    await settleCalls();
    await write(token);
  };
  await expect(client.request(NOTES)).rejects.toMatchObject({ status: 401 });
  await signOut;
  expect([client.getUser(), storage.stored]).toEqual([null, null]);
});

test('a late 401 is retried with the token that another request has already refreshed', async () => {
  const { client, service } = await signedIn();
  const late = heldReply(401, {});
  service.answerWith(NOTES.path, late.reply);
  const lateCall = client.request(NOTES);
  await settleCalls();
  // Affects later requests only; `lateCall` still waits for its held 401.
  service.answerNormally();
  service.revokeAccess();
  await client.request(NOTES);
  // The refused token now differs from the current one, so the client resends with the current one
  // and the count of refreshes stays at 1.
  late.release();
  await expect(lateCall).resolves.toBe('ok');
  expect(service.refreshes()).toBe(1);
});

test.each([
  { change: 'a sign-out', leave: ({ client }: Signed) => client.clearSession() },
  { change: 'another sign-in', leave: ({ client, service }: Signed) => client.setSession(service.signIn()) },
])('a response that arrives after $change is not returned to its caller', async ({ leave }) => {
  const signed = await signedIn();
  const notes = heldReply(200, ['private']);
  signed.service.answerWith(NOTES.path, notes.reply);
  // The expectation is attached before the session changes, because the call rejects as soon as
  // that happens, not when the reply is released.
  const call = expect(signed.client.request(NOTES)).rejects.toMatchObject({ status: 401 });
  await settleCalls();
  await leave(signed);
  notes.release();
  await call;
  expect(signed.onSessionExpired).not.toHaveBeenCalled();
});

test('a late 401 from the previous session neither refreshes nor ends the new one', async () => {
  const { client, service, storage, onSessionExpired } = await signedIn();
  const notes = heldReply(401, {});
  service.answerWith(NOTES.path, notes.reply);
  const call = expect(client.request(NOTES)).rejects.toMatchObject({ status: 401 });
  // No pause is needed before this: with a valid token, the request is sent before `request`
  // returns.
  await client.setSession(service.signIn());
  notes.release();
  await call;
  expect(service.refreshes()).toBe(0);
  // This token comes from the second sign-in, not from a refresh.
  expect(storage.stored).toBe('refresh-3');
  expect(onSessionExpired).not.toHaveBeenCalled();
});

test('a signed-out request that gets a 401 neither refreshes nor reports an expired session', async () => {
  const { client, service, onSessionExpired } = await signedIn();
  await client.clearSession();
  await expect(client.request(NOTES)).rejects.toMatchObject({ status: 401 });
  // With no stored refresh token, the request is sent without an access token instead of being
  // blocked, and its 401 goes straight to the caller.
  expect(service.paths).toEqual([NOTES.path]);
  expect(onSessionExpired).not.toHaveBeenCalled();
});

test('the session expires when the refresh token is missing from storage', async () => {
  const { client, clock, storage, onSessionExpired } = await signedIn();
  clock.now += hour;
  // Unlike after a sign-out, the client still holds a user. That is why the 401 to the request,
  // sent without a token, counts as an expired session.
  await storage.clear();
  await expect(client.request(NOTES)).rejects.toMatchObject({ status: 401 });
  expect(onSessionExpired).toHaveBeenCalledTimes(1);
});

test('a refused refresh ends the session even if the stored token cannot be deleted', async () => {
  const { client, clock, service, storage, onSessionExpired } = await signedIn();
  clock.now += hour;
  service.answerWith(REFRESH, () => json({}, 401));
  // The session in memory ends before the deletion is tried, and the notice is sent even if that
  // fails. The caller gets the storage error instead of the 401.
  storage.clear = async () => Promise.reject(new Error('Keystore locked'));
  await expect(client.request(NOTES)).rejects.toThrow('Keystore locked');
  expect(client.getUser()).toBeNull();
  expect(onSessionExpired).toHaveBeenCalledTimes(1);
});

test('a sign-in fails and leaves nobody signed in when its token cannot be stored', async () => {
  const { client, service, storage } = await signedIn();
  storage.write = async () => Promise.reject(new Error('Keystore full'));
  await expect(client.setSession(service.signIn())).rejects.toThrow('Keystore full');
  // The earlier session isn't brought back: `setSession` replaces it before writing, and the
  // failure also deletes its `refresh-2`.
  expect([client.getUser(), storage.stored]).toEqual([null, null]);
});

// The response is checked before the current session is touched. The string '900' fails because
// `Number.isFinite` doesn't convert its argument.
test.each([
  { fault: 'no refresh token', change: { refresh_token: '' } },
  { fault: 'a lifetime that is a string', change: { expires_in: '900' } },
  { fault: 'no user', change: { user: null } },
])('a sign-in response with $fault is rejected and keeps the current session', async ({ change }) => {
  const { client, service, storage } = await signedIn();
  const reply = { ...service.signIn(), ...change } as ReturnType<typeof service.signIn>;
  await expect(client.setSession(reply)).rejects.toThrow('Invalid token response');
  expect(client.getUser()).toMatchObject({ id: 'member' });
  expect(storage.stored).toBe('refresh-2');
});
