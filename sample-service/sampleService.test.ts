/*
 * Checks what the service does around its features: refusing requests, simulating faults and
 * resetting. Requests go through the service's `fetch`, so no server runs. `call` is used where
 * status and body are enough, and `service.fetch` where the raw response or a rejection matters.
 */
import { openTestService } from './testing/openTestService';

test('refuses unknown paths and foreign origins, and repeats the id of the request', async () => {
  const { call, origin, service } = openTestService();
  const headers = { 'X-Correlation-ID': 'id-1' };
  expect(await call('/api/v1/nowhere', { headers })).toMatchObject({
    status: 404,
    body: { code: 'NOT_FOUND', request_id: 'id-1' },
  });
  const evilOrigin = { as: 'training', headers: { ...headers, Origin: 'https://evil.example' } } as const;
  expect(await call('/api/v1/profile/status', evilOrigin)).toMatchObject({
    status: 403,
    body: { code: 'TRUSTED_ORIGIN_REQUIRED', request_id: 'id-1' },
  });

  const codeWithoutOrigin = async (method: string) =>
    (await (await service.fetch(`${origin}/api/v1/profile/status`, { method })).json()).code;
  // Without an `Origin`, a GET counts as coming from the app and gets as far as the sign-in check.
  // A POST is refused before that, by the origin check.
  expect(await codeWithoutOrigin('GET')).toBe('AUTHENTICATION_REQUIRED');
  expect(await codeWithoutOrigin('POST')).toBe('TRUSTED_ORIGIN_REQUIRED');
});

test('simulates each requested fault, then works again', async () => {
  const { call, origin, service } = openTestService();
  const fail = (fault: unknown) => call('/sample/faults', { body: fault });
  const ask = () => service.fetch(`${origin}/api/v1/diagnostics/nothing`, { headers: { Origin: origin } });

  await fail({ path: '/api/v1/diagnostics', answer: { status: 502, body: '<h1>Bad gateway</h1>' }, times: 1 });
  const page = await ask();
  expect([page.status, await page.text()]).toEqual([502, '<h1>Bad gateway</h1>']);
  await fail({ answer: 'dropped', times: 1 });
  await expect(ask()).rejects.toThrow(TypeError);
  await fail({ answer: 'half', times: 1 });
  // The body is read inside the expectation, because a response that breaks off may resolve first
  // and reject only in `text()`.
  await expect(ask().then((reply) => reply.text())).rejects.toThrow(TypeError);
  await fail({ answer: 'malformed', times: 1 });
  await expect(ask().then((reply) => reply.json())).rejects.toMatchObject({ name: 'SyntaxError' });
  // The faults above were each ordered for one request, so the unknown path gives its usual 404
  // again.
  expect((await ask()).status).toBe(404);

  await fail({ delay: 600_000 });
  const patience = new AbortController();
  const late = service.fetch(`${origin}/api/v1/profile/status`, { signal: patience.signal });
  // The abort listener in `fetch` rejects the promise itself, so the test doesn't wait for the
  // delayed answer.
  patience.abort();
  await expect(late).rejects.toMatchObject({ name: 'AbortError' });
  // Paths under `/sample/` bypass the faults, so this request gets through while the delay is
  // still in force.
  await call('/sample/faults', { method: 'DELETE' });
  expect((await ask()).status).toBe(404);
  expect((await fail({ answer: 'sometimes' })).status).toBe(422);
});

test('a reset brings back the first state', async () => {
  const { call, signIn } = openTestService();
  const token = await signIn('newcomer');
  const before = (await call('/api/v1/profile/status', { token })).body;
  await call('/api/v1/profile/mode', { token, body: { product_mode: 'training' } });
  expect((await call('/api/v1/profile/status', { token })).body.completion_state).toBe('shared_profile_incomplete');
  await call('/sample/reset', { method: 'POST' });
  // The reset replaced the sessions along with all other state, so the old token is unknown and
  // the person has to sign in again.
  expect((await call('/api/v1/profile/status', { token })).status).toBe(401);
  expect((await call('/api/v1/profile/status', { token: await signIn('newcomer') })).body).toEqual(before);
});
