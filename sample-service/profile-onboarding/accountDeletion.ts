/*
 * Lets a signed-in member ask for the deletion of the account, read its state and cancel it during
 * the grace period. The state is kept in memory per person id, and a person without an entry
 * counts as `none`. Both changes need a typed word and a proof of identity, and are refused before
 * anything is stored.
 */
import { z } from 'zod';
import { DAY, MINUTE } from '../days';
import { text } from '../fields';
import { conflict, forbidden, invalidFields } from '../problem';
import { readBody } from '../requests';
import { type Subject } from '../serviceContext';

const deletion = z.strictObject({ confirmation: text({ max: 20 }), password: text({ max: 200 }).optional() });
const cancellation = z.strictObject({ confirmation: text({ max: 20 }) });

const GRACE_DAYS = 30;
/** How long a sign-in counts as recent. */
const RECENT = 15 * MINUTE;

type Deletion = { status: 'none' | 'pending' | 'cancelled'; grace_period_ends_at: string | null };

const nothing: Deletion = { status: 'none', grace_period_ends_at: null };

export const accountDeletionPaths: Subject = ({ api, signedIn, now }) => {
  const deletions = new Map<string, Deletion>();
  const statusOf = (personId: string) => deletions.get(personId) ?? nothing;

  function requireWord(given: string, wanted: string) {
    if (given === wanted) return;
    throw invalidFields([{ field: 'confirmation', code: 'literal_error', message: `${wanted} expected` }]);
  }

  function requireRecentSignIn(signedInAt: number) {
    // A sign-in exactly 15 minutes old still counts.
    if (now() - signedInAt <= RECENT) return;
    throw forbidden('Sign in again first.', 'RECENT_AUTHENTICATION_REQUIRED');
  }

  api.get('/account-deletion', signedIn, (c) => c.json(statusOf(c.var.person.id)));

  api.post('/account-deletion', signedIn, async (c) => {
    const { person, session } = c.var;
    const { confirmation, password } = await readBody(c, deletion);
    requireWord(confirmation, 'DELETE');
    // An account whose password is null fails with whatever password is sent, so it has to leave
    // the field out and rely on a recent sign-in.
    if (password !== undefined && password !== person.password) {
      throw forbidden('The password is wrong.', 'INVALID_REAUTHENTICATION');
    }
    if (password === undefined) requireRecentSignIn(session.signedInAt);
    const earlier = statusOf(person.id);
    // Asking again keeps the first end date and answers 200 instead of 202. After a cancellation,
    // a new request starts a full 30 days.
    if (earlier.status === 'pending') return c.json(earlier);
    const endsAt = new Date(now() + GRACE_DAYS * DAY).toISOString();
    deletions.set(person.id, { status: 'pending', grace_period_ends_at: endsAt });
    return c.json(statusOf(person.id), 202);
  });

  api.post('/account-deletion/cancel', signedIn, async (c) => {
    const { person, session } = c.var;
    requireWord((await readBody(c, cancellation)).confirmation, 'CANCEL');
    const { status, grace_period_ends_at: endsAt } = statusOf(person.id);
    if (status !== 'pending' || !endsAt) throw conflict('Nothing is to be deleted.', 'NO_PENDING_DELETION');
    // At the very moment the period ends, cancelling is already refused.
    if (Date.parse(endsAt) <= now()) throw conflict('The time for this is over.', 'GRACE_PERIOD_EXPIRED');
    requireRecentSignIn(session.signedInAt);
    deletions.set(person.id, { status: 'cancelled', grace_period_ends_at: null });
    return c.json(statusOf(person.id));
  });
};
