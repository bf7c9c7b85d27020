/*
 * Keeps the sessions of signed-in devices in memory and issues their access and refresh tokens.
 * Starting and refreshing both end in `issueTokens`, which makes a new pair and replaces the
 * session's current refresh token. `requireSignIn` passes the bearer token to `accept` and stores
 * the session it gets for the route. Both maps point to the same session objects, so clearing
 * `isOpen` disables a session's tokens without searching for them.
 */
import { randomBytes } from 'node:crypto';
import { type Context, type Next } from 'hono';
import { type Person } from '../people';
import { Problem } from '../problem';
import { type ServiceContext, type SignedIn } from '../serviceContext';
import { userRecord } from './accounts';

const ACCESS_TOKEN_SECONDS = 15 * 60;
const REFRESH_TOKEN_SECONDS = 30 * 24 * 60 * 60;

type Device = { app_version: string; device_id: string; device_name: string | null; platform: string };

/** One sign-in on one device. */
export type Session = {
  person: Person;
  device: Device;
  isOpen: boolean;
  signedInAt: number;
  refreshToken: string;
  /**
   * Belongs to the session, not to a token: each refresh moves it to 30 days from then.
   */
  refreshExpiresAt: number;
  /** The previous refresh token, accepted until a request uses the new access token. */
  replacedToken: string | null;
};

/**
 * `refreshToken` is the one issued together with this access token, which lets `accept` see
 * whether the client has received the newest pair.
 */
type AccessToken = { session: Session; expiresAt: number; refreshToken: string };

const newToken = () => randomBytes(32).toString('base64url');

const sessionExpired = () => new Problem(401, 'AUTH_SESSION_EXPIRED', 'The session has expired.');

export function openSessions({ now }: ServiceContext) {
  const accessTokens = new Map<string, AccessToken>();
  // Replaced tokens stay in the map, so `refresh` can tell an outdated token from an unknown one.
  const refreshTokens = new Map<string, Session>();

  function issueTokens(session: Session) {
    const accessToken = newToken();
    session.refreshToken = newToken();
    session.refreshExpiresAt = now() + REFRESH_TOKEN_SECONDS * 1000;
    refreshTokens.set(session.refreshToken, session);
    accessTokens.set(accessToken, {
      session,
      expiresAt: now() + ACCESS_TOKEN_SECONDS * 1000,
      refreshToken: session.refreshToken,
    });
    return {
      access_token: accessToken,
      expires_in: ACCESS_TOKEN_SECONDS,
      refresh_token: session.refreshToken,
      token_type: 'bearer',
      user: userRecord(session.person),
    };
  }

  return {
    start(person: Person, device: Device) {
      return issueTokens({
        person,
        device,
        isOpen: true,
        signedInAt: now(),
        refreshToken: '',
        refreshExpiresAt: 0,
        replacedToken: null,
      });
    },

    refresh(token: string) {
      const session = refreshTokens.get(token);
      if (!session?.isOpen || session.refreshExpiresAt <= now()) throw sessionExpired();
      // Example: R1 is exchanged for R2, but the response is lost. R1 equals `replacedToken`, so
      // sending it again yields R3. R2 is now outdated, and using it would end the session.
      if (token === session.refreshToken) {
        session.replacedToken = token;
      } else if (token !== session.replacedToken) {
        // An outdated refresh token may have been stolen, so the session ends.
        session.isOpen = false;
        throw sessionExpired();
      }
      // The client may send the previous token again if the response with the new one was lost.
      return issueTokens(session);
    },

    accept(accessToken: string): Session {
      const known = accessTokens.get(accessToken);
      if (!known?.session.isOpen || known.expiresAt <= now()) throw sessionExpired();
      // Using the newest access token proves that its response arrived, so the previous refresh
      // token is no longer needed. An access token from an older pair proves nothing and changes
      // nothing.
      if (known.refreshToken === known.session.refreshToken) known.session.replacedToken = null;
      return known.session;
    },

    end(session: Session) {
      session.isOpen = false;
    },

    endAllOf(person: Person) {
      // A session appears once for each refresh token it has had; closing it repeatedly does no
      // harm.
      for (const session of refreshTokens.values()) if (session.person === person) session.isOpen = false;
    },

    expireAccessTokens() {
      // Refresh tokens stay valid, so clients get a 401 and can recover by refreshing.
      accessTokens.clear();
    },
  };
}

/** Rejects requests without a valid access token, and sets `c.var.person` and `c.var.session`. */
export async function requireSignIn({ shared }: ServiceContext, c: Context<SignedIn>, next: Next) {
  const authorization = c.req.header('Authorization');
  if (!authorization) throw new Problem(401, 'AUTHENTICATION_REQUIRED', 'Sign-in required.');
  const token = /^Bearer (\S+)$/.exec(authorization)?.[1];
  if (!token) throw new Problem(401, 'BEARER_AUTHENTICATION_REQUIRED', 'A bearer token is required.');
  const session = shared(openSessions).accept(token);
  c.set('session', session);
  c.set('person', session.person);
  await next();
}
