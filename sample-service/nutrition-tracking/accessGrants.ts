/*
 * Keeps random tokens in memory, each tied to one file id and an end time. `issue` puts the token
 * in a URL, and `require` later looks it up or throws.
 */
import { randomBytes } from 'node:crypto';
import { MINUTE } from '../days';
import { forbidden } from '../problem';
import { type ServiceContext } from '../serviceContext';

const VALIDITY = 5 * MINUTE;

/** Tokens that give access to one private file each, for a few minutes. */
export function openAccessGrants({ now }: ServiceContext) {
  const grants = new Map<string, { fileId: string; endsAt: number }>();
  return {
    issue(path: string, fileId: string) {
      const token = randomBytes(24).toString('base64url');
      grants.set(token, { fileId, endsAt: now() + VALIDITY });
      return { access_url: `${path}?token=${token}` };
    },
    require(token: string | undefined, fileId: string) {
      const grant = grants.get(token ?? '');
      // A grant isn't used up by a request. It works until `endsAt`, but no longer at that exact
      // moment.
      if (grant?.fileId === fileId && grant.endsAt > now()) return;
      throw forbidden('A fresh access token is required.', 'PRIVATE_ACCESS_TOKEN_REQUIRED');
    },
  };
}
