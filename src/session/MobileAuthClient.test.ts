import { MobileAuthClient } from './MobileAuthClient';
import { createMemoryTokenStorage, createTokenService, json } from './testing/tokenService';

const REFRESH = '/api/v1/auth/mobile/refresh';
const NOTES = { path: '/api/v1/notes' };

/** A client with a signed-in member. */
async function signedIn() {
  const service = createTokenService();
  const storage = createMemoryTokenStorage();
  const onSessionExpired = jest.fn();
  const clock = { now: 0 };
  const client = new MobileAuthClient({
    transport: service.transport,
    refreshTokenStorage: storage,
    onSessionExpired,
    now: () => clock.now,
  });
  await client.setSession(service.signIn());
  return { service, storage, onSessionExpired, clock, client };
}

type Signed = Awaited<ReturnType<typeof signedIn>>;

const hour = 3_600_000;
const fiftyCalls = ({ client }: Signed) => Promise.allSettled(Array.from({ length: 50 }, () => client.request(NOTES)));

/** A response that arrives only when the test releases it. */
function heldReply(status: number, body: unknown) {
  let release = () => {};
  const reply = new Promise<Response>((resolve) => {
    release = () => resolve(json(body, status));
  });
  return { reply: () => reply, release };
}

const settleCalls = () => new Promise((resolve) => setTimeout(resolve));

test.each([
  { tokenState: 'has run out', spoil: ({ clock }: Signed) => (clock.now += hour) },
  { tokenState: 'is no longer accepted', spoil: ({ service }: Signed) => service.revokeAccess() },
])('fifty calls at once whose token $tokenState share one refresh and all succeed', async ({ spoil }) => {
  const signed = await signedIn();
  spoil(signed);
  expect(await fiftyCalls(signed)).toEqual(Array(50).fill({ status: 'fulfilled', value: 'ok' }));
  expect(signed.service.refreshes()).toBe(1);
  expect(signed.storage.stored).toBe('refresh-3');
});

test('a token is renewed before the call once it has 30 seconds or less left', async () => {
  const { client, clock, service } = await signedIn();
  clock.now = 900_000 - 31_000;
  await client.request(NOTES);
  expect(service.refreshes()).toBe(0);
  clock.now += 1000;
  await client.request(NOTES);
  expect(service.paths).toEqual([NOTES.path, REFRESH, NOTES.path]);
});

test.each([
  { trouble: 'a server error', reply: () => json({}, 500), failure: { name: 'ApiError', status: 500 } },
  { trouble: 'a refusal that is no 401', reply: () => json({}, 403), failure: { name: 'ApiError', status: 403 } },
  {
    trouble: 'a lost connection',
    reply: () => Promise.reject(new TypeError('Failed to fetch')),
    failure: { name: 'TransportError', kind: 'network' },
  },
  { trouble: 'no tokens', reply: () => json({}), failure: { message: 'Invalid token response' } },
  {
    trouble: 'a token without lifetime',
    reply: () => json({ access_token: 'a', refresh_token: 'b', expires_in: 0, user: { id: 'member' } }),
    failure: { message: 'Invalid token response' },
  },
])('a refresh that ends in $trouble fails the call and keeps the session', async ({ reply, failure }) => {
  const signed = await signedIn();
  const { client, clock, service, storage, onSessionExpired } = signed;
  clock.now += hour;
  service.answerWith(REFRESH, reply);
  await expect(client.request(NOTES)).rejects.toMatchObject(failure);
  expect(client.getUser()).toMatchObject({ id: 'member' });
  expect(storage.stored).toBe('refresh-2');
  expect(onSessionExpired).not.toHaveBeenCalled();

  service.answerNormally();
  await expect(client.request(NOTES)).resolves.toBe('ok');
});

test('a refused refresh ends the session once, however many calls waited for it', async () => {
  const signed = await signedIn();
  const { client, clock, service, storage, onSessionExpired } = signed;
  clock.now += hour;
  service.answerWith(REFRESH, () => json({}, 401));
  const refused = { status: 'rejected', reason: expect.objectContaining({ status: 401, retryable: false }) };
  expect(await fiftyCalls(signed)).toEqual(Array(50).fill(refused));
  expect(service.paths).toEqual([REFRESH]);
  expect(onSessionExpired).toHaveBeenCalledTimes(1);
  expect([client.getUser(), storage.stored]).toEqual([null, null]);

  await client.setSession(service.signIn());
  clock.now += hour;
  await expect(client.request(NOTES)).rejects.toMatchObject({ message: 'Authentication required' });
  expect(onSessionExpired).toHaveBeenCalledTimes(2);
});

test.each([
  { sent: 'with a held token', wait: 0, paths: [NOTES.path, REFRESH, NOTES.path] },
  { sent: 'after a refresh of its own', wait: hour, paths: [REFRESH, NOTES.path] },
])('a call $sent that is refused even with a new token ends the session', async ({ wait, paths }) => {
  const { client, clock, service, onSessionExpired } = await signedIn();
  clock.now += wait;
  service.answerWith(NOTES.path, () => json({ detail: 'Still no' }, 401));
  await expect(client.request(NOTES)).rejects.toThrow('Still no');
  expect(service.paths).toEqual(paths);
  expect(onSessionExpired).toHaveBeenCalledTimes(1);
});

test('a sign-out during a refresh never signs anyone back in', async () => {
  const { client, clock, service, storage, onSessionExpired } = await signedIn();
  clock.now += hour;
  const refresh = heldReply(200, service.signIn());
  service.answerWith(REFRESH, refresh.reply);
  const call = expect(client.request(NOTES)).rejects.toMatchObject({ status: 401 });
  await settleCalls();
  await client.clearSession();
  refresh.release();
  await call;
  expect([client.getUser(), storage.stored]).toEqual([null, null]);
  expect(onSessionExpired).not.toHaveBeenCalled();
});

test('a sign-out while the renewed token is being written leaves nothing stored', async () => {
  const { client, clock, storage } = await signedIn();
  clock.now += hour;
  let signOut: Promise<void> | undefined;
  const write = storage.write;
  storage.write = async (token) => {
    signOut = client.clearSession();
    await settleCalls();
    await write(token);
  };
  await expect(client.request(NOTES)).rejects.toMatchObject({ status: 401 });
  await signOut;
  expect([client.getUser(), storage.stored]).toEqual([null, null]);
});

test('a refusal that comes after the others were repaired needs no refresh of its own', async () => {
  const { client, service } = await signedIn();
  const late = heldReply(401, {});
  service.answerWith(NOTES.path, late.reply);
  const lateCall = client.request(NOTES);
  await settleCalls();
  service.answerNormally();
  service.revokeAccess();
  await client.request(NOTES);
  late.release();
  await expect(lateCall).resolves.toBe('ok');
  expect(service.refreshes()).toBe(1);
});

test.each([
  { change: 'signs out', leave: ({ client }: Signed) => client.clearSession() },
  { change: 'gives way to the next one', leave: ({ client, service }: Signed) => client.setSession(service.signIn()) },
])('a reply that arrives after its member $change reaches nobody', async ({ leave }) => {
  const signed = await signedIn();
  const notes = heldReply(200, ['private']);
  signed.service.answerWith(NOTES.path, notes.reply);
  const call = expect(signed.client.request(NOTES)).rejects.toMatchObject({ status: 401 });
  await settleCalls();
  await leave(signed);
  notes.release();
  await call;
  expect(signed.onSessionExpired).not.toHaveBeenCalled();
});

test('a late refusal of the last session leaves the next one alone', async () => {
  const { client, service, storage, onSessionExpired } = await signedIn();
  const notes = heldReply(401, {});
  service.answerWith(NOTES.path, notes.reply);
  const call = expect(client.request(NOTES)).rejects.toMatchObject({ status: 401 });
  await client.setSession(service.signIn());
  notes.release();
  await call;
  expect(service.refreshes()).toBe(0);
  expect(storage.stored).toBe('refresh-3');
  expect(onSessionExpired).not.toHaveBeenCalled();
});

test('without a session a call goes out unsigned, and its refusal expires nothing', async () => {
  const { client, service, onSessionExpired } = await signedIn();
  await client.clearSession();
  await expect(client.request(NOTES)).rejects.toMatchObject({ status: 401 });
  expect(service.paths).toEqual([NOTES.path]);
  expect(onSessionExpired).not.toHaveBeenCalled();
});

test('a signed-in member whose stored token has vanished is asked to sign in again', async () => {
  const { client, clock, storage, onSessionExpired } = await signedIn();
  clock.now += hour;
  await storage.clear();
  await expect(client.request(NOTES)).rejects.toMatchObject({ status: 401 });
  expect(onSessionExpired).toHaveBeenCalledTimes(1);
});

test('a session that cannot be deleted from the device still ends on the screen', async () => {
  const { client, clock, service, storage, onSessionExpired } = await signedIn();
  clock.now += hour;
  service.answerWith(REFRESH, () => json({}, 401));
  storage.clear = async () => Promise.reject(new Error('Keystore locked'));
  await expect(client.request(NOTES)).rejects.toThrow('Keystore locked');
  expect(client.getUser()).toBeNull();
  expect(onSessionExpired).toHaveBeenCalledTimes(1);
});

test('a sign-in whose token cannot be stored is undone', async () => {
  const { client, service, storage } = await signedIn();
  storage.write = async () => Promise.reject(new Error('Keystore full'));
  await expect(client.setSession(service.signIn())).rejects.toThrow('Keystore full');
  expect([client.getUser(), storage.stored]).toEqual([null, null]);
});

test.each([
  { fault: 'no refresh token', change: { refresh_token: '' } },
  { fault: 'a lifetime in words', change: { expires_in: '900' } },
  { fault: 'nobody signed in', change: { user: null } },
])('a sign-in reply with $fault changes nothing', async ({ change }) => {
  const { client, service, storage } = await signedIn();
  const reply = { ...service.signIn(), ...change } as ReturnType<typeof service.signIn>;
  await expect(client.setSession(reply)).rejects.toThrow('Invalid token response');
  expect(client.getUser()).toMatchObject({ id: 'member' });
  expect(storage.stored).toBe('refresh-2');
});
