import { samplePassword } from './people';
import { createSampleService, type SampleService } from './sampleService';

const origin = 'https://app.korvanta.example';
const device = { app_version: '1.0.0', device_id: 'device-1', device_name: null, platform: 'android' };
const requestId = '3f0c2a52-6a52-4a5e-9d0e-0a4a3b1c2d3e';

let service: SampleService;
let time: number;
let log: string[];

beforeEach(() => {
  time = Date.parse('2025-03-01T09:00:00Z');
  log = [];
  service = createSampleService({ now: () => time, log: (line) => log.push(line), appOrigin: origin });
});

type Call = { method?: string; body?: unknown; token?: string; headers?: Record<string, string> };

async function call(path: string, { method, body, token, headers }: Call = {}) {
  const reply = await service.fetch(`${origin}${path}`, {
    method: method ?? (body === undefined ? 'GET' : 'POST'),
    headers: {
      'Content-Type': 'application/json',
      Origin: origin,
      ...(token && { Authorization: `Bearer ${token}` }),
      ...headers,
    },
    body: body === undefined ? undefined : JSON.stringify(body),
  });
  return { status: reply.status, body: reply.status === 204 ? undefined : await reply.json() };
}

const passwordSignIn = (email: string, password = samplePassword) =>
  call('/api/v1/auth/mobile/password', { body: { ...device, email, password } });

async function signIn(name: string): Promise<string> {
  return (await passwordSignIn(`${name}@korvanta.example`)).body.access_token;
}

const refresh = (token: string) => call('/api/v1/auth/mobile/refresh', { body: { refresh_token: token } });

const linkToken = () => new URL(log.at(-1)?.split(' ').at(-1) ?? '').searchParams.get('token');

test('refuses what the real service would refuse, and says why', async () => {
  const token = await signIn('training');
  const preferences = (await call('/api/v1/notifications/preferences', { token })).body;
  const signInBody = { ...device, email: 'training@korvanta.example', password: samplePassword };
  const cases: [string, Call, number, string, string[]?][] = [
    ['/api/v1/nowhere', {}, 404, 'NOT_FOUND'],
    ['/api/v1/profile/status', {}, 401, 'AUTHENTICATION_REQUIRED'],
    ['/api/v1/profile/status', { token: 'made-up' }, 401, 'AUTH_SESSION_EXPIRED'],
    ['/api/v1/profile/status', { token, headers: { Origin: 'https://evil.example' } }, 403, 'TRUSTED_ORIGIN_REQUIRED'],
    ['/api/v1/auth/mobile/password', { body: { ...signInBody, extra: 1 } }, 422, 'VALIDATION_ERROR', ['extra']],
    ['/api/v1/auth/register', { body: { email: 'no-address' } }, 422, 'VALIDATION_ERROR', ['email', 'password']],
    ['/api/v1/auth/register', { body: 'text' }, 422, 'VALIDATION_ERROR', ['']],
    [
      '/api/v1/profile/timezone',
      { method: 'PUT', token, body: { timezone: 'Asia/Nowhere' } },
      422,
      'TIMEZONE_INVALID',
      ['timezone'],
    ],
    [
      '/api/v1/notifications/preferences',
      { method: 'PUT', token, body: preferences },
      422,
      'VALIDATION_ERROR',
      ['updated_at'],
    ],
    ['/api/v1/notifications/inbox?before=gone', { token }, 422, 'VALIDATION_ERROR', ['before']],
    [
      '/api/v1/diagnostics/client',
      { body: { events: [{ stage: 'what I typed' }] } },
      422,
      'VALIDATION_ERROR',
      [
        'events.0.event_id',
        'events.0.platform',
        'events.0.component',
        'events.0.operation',
        'events.0.stage',
        'events.0.error_code',
      ],
    ],
  ];
  for (const [path, request, status, code, fields] of cases) {
    const reply = await call(path, { ...request, headers: { 'X-Correlation-ID': 'id-1', ...request.headers } });
    expect({ path, status: reply.status, ...reply.body }).toMatchObject({ path, status, code, request_id: 'id-1' });
    expect(reply.body.fields?.map(({ field }: { field: string }) => field)).toEqual(fields);
  }

  const codeWithoutOrigin = async (method: string) =>
    (await (await service.fetch(`${origin}/api/v1/profile/status`, { method })).json()).code;
  expect(await codeWithoutOrigin('GET')).toBe('AUTHENTICATION_REQUIRED');
  expect(await codeWithoutOrigin('POST')).toBe('TRUSTED_ORIGIN_REQUIRED');
});

describe('a session', () => {
  test('outlives its access tokens, by time and all at once', async () => {
    const first = (await passwordSignIn('training@korvanta.example')).body;
    time += first.expires_in * 1000 - 1;
    expect((await call('/api/v1/profile/status', { token: first.access_token })).status).toBe(200);
    time += 1;
    expect((await call('/api/v1/profile/status', { token: first.access_token })).status).toBe(401);

    const second = (await refresh(first.refresh_token)).body;
    service.expireAccessTokens();
    expect((await call('/api/v1/profile/status', { token: second.access_token })).status).toBe(401);
    expect((await refresh(second.refresh_token)).status).toBe(200);
  });

  test('survives a refresh whose reply was lost, but not a refresh token used behind its back', async () => {
    const first = (await passwordSignIn('training@korvanta.example')).body;
    service.fail({ path: '/api/v1/auth/mobile/refresh', answer: 'lost', times: 1 });
    await expect(refresh(first.refresh_token)).rejects.toThrow(TypeError);

    const second = (await refresh(first.refresh_token)).body;
    expect((await call('/api/v1/profile/status', { token: second.access_token })).status).toBe(200);
    expect((await refresh(first.refresh_token)).body.code).toBe('AUTH_SESSION_EXPIRED');
    expect((await refresh(second.refresh_token)).status).toBe(401);
    expect((await call('/api/v1/profile/status', { token: second.access_token })).status).toBe(401);
  });

  test('ends at logout, here or on every device', async () => {
    const [here, there, elsewhere] = [await signIn('both'), await signIn('both'), await signIn('both')];
    const statusOf = async (token: string) => (await call('/api/v1/profile/status', { token })).status;
    await call('/api/v1/auth/mobile/logout', { method: 'POST', token: here });
    expect([await statusOf(here), await statusOf(there)]).toEqual([401, 200]);
    await call('/api/v1/auth/mobile/logout-all', { method: 'POST', token: there });
    expect([await statusOf(there), await statusOf(elsewhere)]).toEqual([401, 401]);
  });
});

test('a phone code from the log signs in once, in time, and not after five wrong tries', async () => {
  const send = (phone_number: string) => call('/api/v1/auth/mobile/phone/send-otp', { body: { phone_number } });
  const verify = (code = '') =>
    call('/api/v1/auth/mobile/phone/verify-otp', { body: { ...device, code, phone_number: '09120000002' } });
  const latestCode = () => /code (\d{6})$/.exec(log.at(-1) ?? '')?.[1];

  expect((await send('+989120000002')).body).toEqual({ retry_after_seconds: 60 });
  expect((await send('09120000002')).body).toMatchObject({
    code: 'AUTH_RATE_LIMITED',
    meta: { retry_after_seconds: 60 },
  });
  expect((await verify(latestCode())).body.user.email).toBe('training@korvanta.example');
  expect((await verify(latestCode())).body.code).toBe('AUTH_OTP_INVALID_OR_EXPIRED');

  time += 60_000;
  await send('09120000002');
  time += 120_000;
  expect((await verify(latestCode())).status).toBe(401);

  await send('09120000002');
  const wrong = latestCode() === '000000' ? '000001' : '000000';
  for (let tries = 0; tries < 5; tries++) await verify(wrong);
  expect((await verify(latestCode())).status).toBe(429);
});

test('a new member registers, confirms the address and recovers the password', async () => {
  const email = 'new@mail.example';
  await call('/api/v1/auth/register', { body: { email, password: 'first-password' } });
  expect((await call('/api/v1/auth/register', { body: { email, password: 'first-password' } })).status).toBe(409);
  const token = linkToken();
  expect(log.at(-1)).toContain(`${origin}/auth/verify-email?token=`);
  expect((await call('/api/v1/auth/email/verify', { body: { token } })).status).toBe(204);
  expect((await call('/api/v1/auth/email/verify', { body: { token } })).body.code).toBe(
    'AUTH_EMAIL_VERIFICATION_INVALID',
  );

  const { access_token, user } = (await passwordSignIn(email, 'first-password')).body;
  const status = await call('/api/v1/profile/status', { token: access_token });
  expect(status.body).toEqual({ completion_state: 'product_mode_not_selected', product_mode: null });

  await call('/api/v1/auth/forgot-password', { body: { email } });
  expect(log.at(-1)).toContain(`${origin}/auth/reset-password?token=`);
  const reset = { token: linkToken(), password: 'second-password' };
  expect((await call('/api/v1/auth/reset-password', { body: reset })).status).toBe(204);
  expect((await call('/api/v1/auth/reset-password', { body: reset })).body.code).toBe('AUTH_PASSWORD_RESET_INVALID');
  expect((await passwordSignIn(email, 'first-password')).body.code).toBe('AUTH_INVALID_CREDENTIALS');
  expect((await passwordSignIn(email, 'second-password')).body.user).toEqual(user);

  const linesBefore = log.length;
  expect((await call('/api/v1/auth/forgot-password', { body: { email: 'nobody@mail.example' } })).status).toBe(204);
  expect(log).toHaveLength(linesBefore);
});

test('Google accounts sign in a known member, make a new one, or meet a conflict', async () => {
  const { accounts } = (await call('/sample/google-accounts')).body;
  const replies = await Promise.all(
    [...accounts, { id_token: 'made-up' }].map(({ id_token }) =>
      call('/api/v1/auth/mobile/google', { body: { ...device, credential: id_token } }),
    ),
  );
  expect(replies.map(({ body }) => body.user?.email ?? body.code)).toEqual([
    'both@korvanta.example',
    'pouya@gmail.example',
    'AUTH_GOOGLE_ACCOUNT_CONFLICT',
    'AUTH_GOOGLE_FAILED',
  ]);
});

test('member and coach talk: pages, unread counts, a message sent twice, and nobody else', async () => {
  const [member, coach, stranger] = [await signIn('training'), await signIn('coach'), await signIn('both')];
  const inbox = (await call('/api/v1/notifications/inbox', { token: member })).body;
  const notice = inbox.items.find(({ event_type }: { event_type: string }) => event_type === 'program_message');
  const path = `/api/v1/program-conversations/workout/${notice.payload.data.review_id}`;

  const newest = (await call(path, { token: member })).body;
  const older = (await call(`${path}?before=${encodeURIComponent(newest.older_cursor)}`, { token: member })).body;
  const times = [...older.messages, ...newest.messages].map(({ created_at }) => created_at);
  expect(newest).toMatchObject({ available: true, unread_count: 2 });
  expect(times).toEqual([...new Set(times)].sort());
  expect(older.older_cursor).toBeNull();
  expect(
    (await call(`/api/v1/program-conversations/workout/by-plan/${newest.plan_id}`, { token: member })).body,
  ).toEqual(newest);

  const message = { body: 'سلام، جلسهٔ شنبه عالی بود.', request_id: requestId };
  service.fail({ path, method: 'POST', answer: 'lost', times: 1 });
  await expect(call(path, { token: member, body: message })).rejects.toThrow(TypeError);
  const sent = (await call(path, { token: member, body: message })).body;
  expect((await call(path, { token: member, body: { ...message, body: 'متن دیگر' } })).status).toBe(409);

  const seenByCoach = (await call(path, { token: coach })).body;
  expect(seenByCoach.messages.filter(({ body }: { body: string }) => body === message.body)).toEqual([sent]);
  expect(seenByCoach.unread_count).toBe(1);
  expect((await call('/api/v1/notifications/inbox', { token: coach })).body.items[0]).toMatchObject({
    event_type: 'program_message',
    read_at: null,
  });
  await call(`${path}/read`, { method: 'PUT', token: coach, body: { message_id: sent.id } });
  expect((await call(path, { token: coach })).body.unread_count).toBe(0);
  expect((await call(path, { token: stranger })).status).toBe(403);
});

test('an upload that is sent again with its key is stored once', async () => {
  const token = await signIn('training');
  const boundary = '----KorvantaBoundarym1a2b3c40';
  const upload = async (key: string, contentType = 'image/png') => {
    const reply = await service.fetch(`${origin}/api/v1/profile/photo`, {
      method: 'PUT',
      headers: {
        Authorization: `Bearer ${token}`,
        Origin: origin,
        'Content-Type': `multipart/form-data; boundary=${boundary}`,
        'Idempotency-Key': key,
      },
      body: [
        `--${boundary}`,
        'Content-Disposition: form-data; name="file"; filename="profile-photo.png"',
        `Content-Type: ${contentType}`,
        '',
        'picture',
        `--${boundary}--`,
        '',
      ].join('\r\n'),
    });
    return reply.json();
  };
  const [first, again] = await Promise.all([upload('first-key'), upload('first-key')]);
  expect(again).toEqual(first);
  const photo = await service.fetch(`${origin}${first.profile_photo_url}`);
  expect([photo.headers.get('Content-Type'), await photo.text()]).toEqual(['image/png', 'picture']);
  expect(await upload('second-key')).not.toEqual(first);
  expect((await upload('third-key', 'image/gif')).code).toBe('unsupported_format');
  expect((await upload('short')).code).toBe('INVALID_IDEMPOTENCY_KEY');
});

test('fails as it is told to, then works again', async () => {
  const fail = (fault: unknown) => call('/sample/faults', { body: fault });
  const ask = () => service.fetch(`${origin}/api/v1/diagnostics/nothing`, { headers: { Origin: origin } });

  await fail({ path: '/api/v1/diagnostics', answer: { status: 502, body: '<h1>Bad gateway</h1>' }, times: 1 });
  const page = await ask();
  expect([page.status, await page.text()]).toEqual([502, '<h1>Bad gateway</h1>']);
  await fail({ answer: 'dropped', times: 1 });
  await expect(ask()).rejects.toThrow(TypeError);
  await fail({ answer: 'half', times: 1 });
  await expect(ask().then((reply) => reply.text())).rejects.toThrow(TypeError);
  await fail({ answer: 'malformed', times: 1 });
  await expect(ask().then((reply) => reply.json())).rejects.toMatchObject({ name: 'SyntaxError' });
  expect((await ask()).status).toBe(404);

  await fail({ delay: 600_000 });
  const patience = new AbortController();
  const late = service.fetch(`${origin}/api/v1/profile/status`, { signal: patience.signal });
  patience.abort();
  await expect(late).rejects.toMatchObject({ name: 'AbortError' });
  await call('/sample/faults', { method: 'DELETE' });
  expect((await ask()).status).toBe(404);
  expect((await fail({ answer: 'sometimes' })).status).toBe(422);
});

test('a reset brings back the first state', async () => {
  const token = await signIn('newcomer');
  const before = (await call('/api/v1/profile/status', { token })).body;
  await call('/api/v1/profile/mode', { token, body: { product_mode: 'training' } });
  expect((await call('/api/v1/profile/status', { token })).body.completion_state).toBe('shared_profile_incomplete');
  await call('/sample/reset', { method: 'POST' });
  expect((await call('/api/v1/profile/status', { token })).status).toBe(401);
  expect((await call('/api/v1/profile/status', { token: await signIn('newcomer') })).body).toEqual(before);
});
