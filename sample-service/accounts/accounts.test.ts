/*
 * Tests the sample service's accounts through its API: refused requests, sessions, phone codes,
 * registration, password recovery and Google sign-in. Most tests open a service of their own. They
 * move its time with `wait` and read codes and links from its `log`, where the service writes what
 * a person would receive by message. Since the helpers read the last log line, they must run
 * before anything else is logged.
 */
import { samplePassword } from '../people';
import { expectRefusals, openTestService } from '../testing/openTestService';
import { device } from '../testing/serviceCalls';

const statusPath = '/api/v1/profile/status';
/**
 * A complete, valid body. The test below adds one unknown key to it, so the refusal can only
 * concern that key.
 */
const signInBody = { ...device, email: 'training@korvanta.example', password: samplePassword };

test('requests without a valid session and malformed sign-in bodies are refused', () =>
  expectRefusals([
    { path: statusPath, status: 401, code: 'AUTHENTICATION_REQUIRED' },
    { path: statusPath, token: 'made-up', status: 401, code: 'AUTH_SESSION_EXPIRED' },
    {
      path: '/api/v1/auth/mobile/password',
      body: { ...signInBody, extra: 1 },
      status: 422,
      code: 'VALIDATION_ERROR',
      fields: ['extra'],
    },
    {
      path: '/api/v1/auth/register',
      body: { email: 'no-address' },
      status: 422,
      code: 'VALIDATION_ERROR',
      fields: ['email', 'password'],
    },
    { path: '/api/v1/auth/register', body: 'text', status: 422, code: 'VALIDATION_ERROR', fields: [''] },
  ]));

/**
 * Bound once to a test's own service. The refresh token travels in the body and no access token is
 * sent, so a refresh doesn't depend on a valid access token.
 */
const refreshWith = (call: ReturnType<typeof openTestService>['call']) => (token: string) =>
  call('/api/v1/auth/mobile/refresh', { body: { refresh_token: token } });

describe('a session', () => {
  test('can be refreshed after its access token has expired or been revoked', async () => {
    const { call, passwordSignIn, service, wait } = openTestService();
    const refresh = refreshWith(call);
    const first = (await passwordSignIn('training@korvanta.example')).body;
    // `expires_in` counts seconds and `wait` takes milliseconds. With 900 seconds, the token still
    // works after 899,999 ms and is refused at 900,000 ms.
    wait(first.expires_in * 1000 - 1);
    expect((await call('/api/v1/profile/status', { token: first.access_token })).status).toBe(200);
    wait(1);
    expect((await call('/api/v1/profile/status', { token: first.access_token })).status).toBe(401);

    const second = (await refresh(first.refresh_token)).body;
    // Ends the access tokens without moving the clock. The refresh token has to outlive this.
    service.expireAccessTokens();
    expect((await call('/api/v1/profile/status', { token: second.access_token })).status).toBe(401);
    expect((await refresh(second.refresh_token)).status).toBe(200);
  });

  test('survives a lost refresh response, but ends when a used refresh token is sent again', async () => {
    const { call, passwordSignIn, service } = openTestService();
    const refresh = refreshWith(call);
    const first = (await passwordSignIn('training@korvanta.example')).body;
    // The request fails for the caller as a network error would. `times: 1` lets the repeated
    // request below through.
    service.fail({ path: '/api/v1/auth/mobile/refresh', answer: 'lost', times: 1 });
    await expect(refresh(first.refresh_token)).rejects.toThrow(TypeError);

    // Sends the same token again, as a phone must that never received the new one.
    const second = (await refresh(first.refresh_token)).body;
    expect((await call('/api/v1/profile/status', { token: second.access_token })).status).toBe(200);
    // Now the successor has arrived and its access token was used, so sending the first token
    // again ends the whole session. That is why the second refresh token and access token are
    // refused below, though neither had been revoked by itself.
    expect((await refresh(first.refresh_token)).body.code).toBe('AUTH_SESSION_EXPIRED');
    expect((await refresh(second.refresh_token)).status).toBe(401);
    expect((await call('/api/v1/profile/status', { token: second.access_token })).status).toBe(401);
  });

  test('ends at logout, here or on every device', async () => {
    const { call, signIn } = openTestService();
    // Three separate sessions of one member, so that each logout can be checked for its effect on
    // the others.
    const [here, there, elsewhere] = [await signIn('both'), await signIn('both'), await signIn('both')];
    const statusOf = async (token: string) => (await call('/api/v1/profile/status', { token })).status;
    await call('/api/v1/auth/mobile/logout', { method: 'POST', token: here });
    expect([await statusOf(here), await statusOf(there)]).toEqual([401, 200]);
    await call('/api/v1/auth/mobile/logout-all', { method: 'POST', token: there });
    // `elsewhere` never logged out itself; the request from `there` ended its session too.
    expect([await statusOf(there), await statusOf(elsewhere)]).toEqual([401, 401]);
  });
});

test('a phone code signs in once, expires after two minutes, and is blocked after five wrong tries', async () => {
  const { call, log, wait } = openTestService();
  const send = (phone_number: string) => call('/api/v1/auth/mobile/phone/send-otp', { body: { phone_number } });
  const verify = (code = '') =>
    call('/api/v1/auth/mobile/phone/verify-otp', { body: { ...device, code, phone_number: '09120000002' } });
  // Takes the six digits at the end of the last log line, so a new `send` replaces the code it
  // returns.
  const latestCode = () => /code (\d{6})$/.exec(log.at(-1) ?? '')?.[1];

  // The number is sent in international form here and in national form below. Both must count as
  // one number, for the waiting time as well as for the code.
  expect((await send('+989120000002')).body).toEqual({ retry_after_seconds: 60 });
  expect((await send('09120000002')).body).toMatchObject({
    code: 'AUTH_RATE_LIMITED',
    meta: { retry_after_seconds: 60 },
  });
  expect((await verify(latestCode())).body.user.email).toBe('training@korvanta.example');
  expect((await verify(latestCode())).body.code).toBe('AUTH_OTP_INVALID_OR_EXPIRED');

  // Sixty seconds end the waiting time for a new code. The two minutes after the next `send` then
  // reach the code's expiry exactly, and also cover the wait before the third `send`.
  wait(60_000);
  await send('09120000002');
  wait(120_000);
  expect((await verify(latestCode())).status).toBe(401);

  await send('09120000002');
  // Avoids hitting the real code by chance: if that is 000000, the wrong one becomes 000001.
  const wrong = latestCode() === '000000' ? '000001' : '000000';
  for (let tries = 0; tries < 5; tries++) await verify(wrong);
  // Even the right code is refused after five wrong ones, and with 429 instead of the 401 of an
  // expired code.
  expect((await verify(latestCode())).status).toBe(429);
});

test('a new member registers, confirms the address and recovers the password', async () => {
  const { call, log, origin, passwordSignIn } = openTestService();
  const linkToken = () => new URL(log.at(-1)?.split(' ').at(-1) ?? '').searchParams.get('token');
  const email = 'new@mail.example';
  await call('/api/v1/auth/register', { body: { email, password: 'first-password' } });
  expect((await call('/api/v1/auth/register', { body: { email, password: 'first-password' } })).status).toBe(409);
  // Read after the refused second registration, which therefore must not add a log line of its
  // own.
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
  // A reset link works once. Afterwards the old password fails, and the new one leads to the same
  // user as before.
  expect((await call('/api/v1/auth/reset-password', { body: reset })).body.code).toBe('AUTH_PASSWORD_RESET_INVALID');
  expect((await passwordSignIn(email, 'first-password')).body.code).toBe('AUTH_INVALID_CREDENTIALS');
  expect((await passwordSignIn(email, 'second-password')).body.user).toEqual(user);

  // An unknown address gets the same 204 as a known one, so the reply doesn't reveal who is a
  // member. Only the unchanged log shows that nothing was sent.
  const linesBefore = log.length;
  expect((await call('/api/v1/auth/forgot-password', { body: { email: 'nobody@mail.example' } })).status).toBe(204);
  expect(log).toHaveLength(linesBefore);
});

test('a Google sign-in finds a member, creates one, or fails for a conflict or an invalid token', async () => {
  const { call } = openTestService();
  const { accounts } = (await call('/sample/google-accounts')).body;
  const replies = await Promise.all(
    [...accounts, { id_token: 'made-up' }].map(({ id_token }) =>
      call('/api/v1/auth/mobile/google', { body: { ...device, credential: id_token } }),
    ),
  );
  // `Promise.all` keeps the order of the requests, whichever reply comes first, so the results can
  // be compared by position. The made-up token was added last.
  expect(replies.map(({ body }) => body.user?.email ?? body.code)).toEqual([
    'both@korvanta.example',
    'pouya@gmail.example',
    'AUTH_GOOGLE_ACCOUNT_CONFLICT',
    'AUTH_GOOGLE_FAILED',
  ]);
});
