/*
 * Registers the routes that create password accounts, confirm e-mail addresses and replace
 * forgotten passwords. The links carry random tokens held in memory, and the log takes the place
 * of sent e-mail. Redeeming a token yields the person it was created for, so following a link
 * needs no sign-in.
 */
import { randomBytes } from 'node:crypto';
import { z } from 'zod';
import { HOUR } from '../days';
import { email, text } from '../fields';
import { type Person } from '../people';
import { conflict, Problem } from '../problem';
import { readBody } from '../requests';
import { type Subject } from '../serviceContext';
import { openAccounts, userRecord } from './accounts';
import { openSessions } from './sessions';

const password = text({ min: 8, max: 128 });
const token = text({ max: 512 });
const registration = z.strictObject({ email, password });
const recovery = z.strictObject({ email });
const newPassword = z.strictObject({ password, token });
const verification = z.strictObject({ token });

/** Single-use tokens for the links in e-mails. */
function createLinkTokens(now: () => number, lifetime: number) {
  const links = new Map<string, { person: Person; expiresAt: number }>();
  return {
    create(person: Person) {
      // 24 random bytes become 32 base64url characters, which need no escaping in the link's
      // query.
      const token = randomBytes(24).toString('base64url');
      links.set(token, { person, expiresAt: now() + lifetime });
      return token;
    },
    redeem(token: string): Person | undefined {
      const link = links.get(token);
      // The token is deleted before the expiry check, so it can't be redeemed twice, even if the
      // first try came too late. A reset link created at 12:00 works until just before 13:00.
      links.delete(token);
      return link && link.expiresAt > now() ? link.person : undefined;
    },
  };
}

export const registrationPaths: Subject = (context) => {
  const { api, signedIn, now, log, appOrigin } = context;
  const accounts = context.shared(openAccounts);
  const sessions = context.shared(openSessions);
  // Separate stores give each kind its own lifetime and keep a verification token from resetting a
  // password.
  const resetTokens = createLinkTokens(now, HOUR);
  const verificationTokens = createLinkTokens(now, 24 * HOUR);

  function sendVerification(person: Person) {
    const link = `${appOrigin}/auth/verify-email?token=${verificationTokens.create(person)}`;
    log(`E-mail to ${person.email}: confirm your address at ${link}`);
  }

  api.post('/auth/register', async (c) => {
    const input = await readBody(c, registration);
    // Nothing is awaited between this check and `create`, so two simultaneous registrations can't
    // both find the address free.
    if (accounts.byEmail(input.email)) {
      throw conflict('An account already exists for this email.', 'AUTH_EMAIL_ALREADY_REGISTERED');
    }
    const person = accounts.create(input);
    sendVerification(person);
    return c.json({ user: userRecord(person) }, 201);
  });

  api.post('/auth/email/send-verification', signedIn, (c) => {
    const { person } = c.var;
    // People who signed up by phone may have no address.
    if (!person.email || person.isEmailVerified) throw conflict('There is no address to verify.');
    sendVerification(person);
    return c.body(null, 204);
  });

  api.post('/auth/email/verify', async (c) => {
    const person = verificationTokens.redeem((await readBody(c, verification)).token);
    if (!person) throw new Problem(400, 'AUTH_EMAIL_VERIFICATION_INVALID', 'The link is invalid or has expired.');
    person.isEmailVerified = true;
    return c.body(null, 204);
  });

  // The response is the same whether or not the account exists, so it can't be used to find out who has one.
  api.post('/auth/forgot-password', async (c) => {
    const person = accounts.byEmail((await readBody(c, recovery)).email);
    if (person) {
      const link = `${appOrigin}/auth/reset-password?token=${resetTokens.create(person)}`;
      log(`E-mail to ${person.email}: choose a new password at ${link}`);
    }
    return c.body(null, 204);
  });

  api.post('/auth/reset-password', async (c) => {
    // The body is read before the token is redeemed, so a request that fails here doesn't use up
    // the link.
    const input = await readBody(c, newPassword);
    const person = resetTokens.redeem(input.token);
    if (!person) throw new Problem(400, 'AUTH_PASSWORD_RESET_INVALID', 'The link is invalid or has expired.');
    person.password = input.password;
    // Devices signed in before the change must sign in again, because open sessions would
    // otherwise outlive the old password.
    sessions.endAllOf(person);
    return c.body(null, 204);
  });
};
