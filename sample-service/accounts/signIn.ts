/*
 * Registers the routes for signing in by password, phone code or Google account, and for
 * refreshing and ending sessions. A successful sign-in finds or creates a person and passes it
 * with the device fields to `sessions.start`, whose tokens form the response. Phone codes are kept
 * in memory under the national form of the number, and one try limit counts wrong passwords and
 * wrong codes under separate keys. Apple sign-in ends in an error on both platforms.
 */
import { randomInt } from 'node:crypto';
import { z } from 'zod';
import { email, text } from '../fields';
import { type Person } from '../people';
import { conflict, Problem, tooManyTries } from '../problem';
import { readBody } from '../requests';
import { type Subject } from '../serviceContext';
import { sampleGoogleAccounts } from './googleAccounts';
import { openAccounts } from './accounts';
import { openSessions } from './sessions';
import { createTryLimit } from './tryLimit';

const CODE_SECONDS = 120;
const RESEND_SECONDS = 60;

/**
 * Spread into each sign-in schema. The handlers take out the credentials, and the rest is the
 * device that `sessions.start` expects.
 */
const device = {
  app_version: text({ max: 64 }),
  device_id: text({ max: 128 }).regex(/^\S+$/),
  device_name: text({ max: 200 }).nullable(),
  platform: z.enum(['android', 'ios']),
};
/**
 * Each accepted form ends in the same ten digits, so `+989120000000`, `989120000000` and
 * `09120000000` all become `09120000000` and share one code and one try limit.
 */
const phoneNumber = text().regex(/^(0|\+?98)\d{10}$/);
const passwordSignIn = z.strictObject({ ...device, email, password: text({ max: 128 }) });
const googleSignIn = z.strictObject({ ...device, credential: text() });
const appleSignIn = z.strictObject({
  ...device,
  email: email.nullable(),
  full_name: text().nullable(),
  identity_token: text(),
  nonce: text(),
});
const codeRequest = z.strictObject({ phone_number: phoneNumber });
const codeSignIn = z.strictObject({ ...device, code: text().regex(/^\d{6}$/), phone_number: phoneNumber });
const refresh = z.strictObject({ refresh_token: text() });

/** Converts the three accepted formats of a phone number to one. */
const nationalForm = (number: string) => `0${number.slice(-10)}`;

export const signInPaths: Subject = (context) => {
  const { api, sample, signedIn, now, log } = context;
  const accounts = context.shared(openAccounts);
  const sessions = context.shared(openSessions);
  const tryLimit = createTryLimit(now, { tries: 5, seconds: 60 });
  const codes = new Map<string, { code: string; sentAt: number }>();

  api.post('/auth/mobile/password', async (c) => {
    const { email, password, ...device } = await readBody(c, passwordSignIn);
    // The key is in lower case, so changing the case of the address gives no extra tries. Unknown
    // addresses are counted too and get the same answer as a wrong password.
    const person = tryLimit.guard(`password of ${email.toLowerCase()}`, () => {
      const found = accounts.byEmail(email);
      return found?.password === password ? found : undefined;
    });
    if (!person) throw new Problem(401, 'AUTH_INVALID_CREDENTIALS', 'The email or password is incorrect.');
    return c.json(sessions.start(person, device));
  });

  api.post('/auth/mobile/phone/send-otp', async (c) => {
    const number = nationalForm((await readBody(c, codeRequest)).phone_number);
    // With a code sent 45 seconds ago, 60 − 45 leaves 15 seconds to wait. Without an earlier code,
    // `sentAt` counts as 0, which makes the result negative.
    const waitSeconds = RESEND_SECONDS - (now() - (codes.get(number)?.sentAt ?? 0)) / 1000;
    if (waitSeconds > 0) throw tooManyTries(Math.ceil(waitSeconds));
    // `randomInt` excludes its upper bound, so the value has at most six digits; 42 becomes
    // `000042`.
    const code = String(randomInt(1_000_000)).padStart(6, '0');
    // Replaces the earlier code, so only the latest one works.
    codes.set(number, { code, sentAt: now() });
    log(`Text message to ${number}: sign-in code ${code}`);
    return c.json({ retry_after_seconds: RESEND_SECONDS });
  });

  api.post('/auth/mobile/phone/verify-otp', async (c) => {
    const { code, phone_number, ...device } = await readBody(c, codeSignIn);
    const number = nationalForm(phone_number);
    const sent = tryLimit.guard(`code of ${number}`, () => {
      const latest = codes.get(number);
      // A code expires after 120 seconds, although a new one can be requested after 60.
      return latest?.code === code && latest.sentAt + CODE_SECONDS * 1000 > now() ? latest : undefined;
    });
    if (!sent) throw new Problem(401, 'AUTH_OTP_INVALID_OR_EXPIRED', 'The code is invalid or has expired.');
    // Makes the code single-use, and also lifts the wait before the next one can be requested.
    codes.delete(number);
    // The code has proved that the number belongs to the caller, so a first sign-in creates the
    // account.
    const person = accounts.byPhoneNumber(number) ?? accounts.create({ phoneNumber: number });
    return c.json(sessions.start(person, device));
  });

  // The Google ID decides first, then the address. A verified account without a Google ID is
  // linked to this one; a new account counts as verified.
  function personOfGoogleAccount({ googleId, email, name }: (typeof sampleGoogleAccounts)[number]): Person {
    const linked = accounts.byGoogleId(googleId);
    if (linked) return linked;
    const sameEmail = accounts.byEmail(email);
    if (!sameEmail) return accounts.create({ googleId, email, name, isEmailVerified: true });
    // An unverified address may have been registered by someone else.
    if (sameEmail.googleId || !sameEmail.isEmailVerified) {
      throw conflict('The account belongs to another Google account.', 'AUTH_GOOGLE_ACCOUNT_CONFLICT');
    }
    sameEmail.googleId = googleId;
    return sameEmail;
  }

  api.post('/auth/mobile/google', async (c) => {
    const { credential, ...device } = await readBody(c, googleSignIn);
    const account = sampleGoogleAccounts.find(({ idToken }) => idToken === credential);
    if (!account) throw new Problem(401, 'AUTH_GOOGLE_FAILED', 'Google sign-in could not be completed.');
    return c.json(sessions.start(personOfGoogleAccount(account), device));
  });

  // The `id_token` of a listed account is what the Google route expects as `credential`.
  sample.get('/google-accounts', (c) =>
    c.json({
      accounts: sampleGoogleAccounts.map(({ name, email, idToken }) => ({ name, email, id_token: idToken })),
    }),
  );

  api.post('/auth/mobile/apple', async (c) => {
    const { platform } = await readBody(c, appleSignIn);
    if (platform !== 'ios') {
      throw new Problem(400, 'AUTH_APPLE_PLATFORM_UNSUPPORTED', 'Apple sign-in is available only on iOS.');
    }
    throw new Problem(401, 'AUTH_APPLE_FAILED', 'Apple sign-in could not be completed.');
  });

  // Doesn't use `signedIn`, because the access token may have expired by the time a client
  // refreshes.
  api.post('/auth/mobile/refresh', async (c) => c.json(sessions.refresh((await readBody(c, refresh)).refresh_token)));

  api.post('/auth/mobile/logout', signedIn, (c) => {
    sessions.end(c.var.session);
    return c.body(null, 204);
  });

  // Ends the caller's current session as well.
  api.post('/auth/mobile/logout-all', signedIn, (c) => {
    sessions.endAllOf(c.var.person);
    return c.body(null, 204);
  });

  sample.post('/expire-access-tokens', (c) => {
    sessions.expireAccessTokens();
    return c.body(null, 204);
  });
};
