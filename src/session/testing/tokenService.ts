/*
 * An in-memory backend for session tests, along with an in-memory refresh token store. Requests
 * enter through `fetch`, which records the path and lets `answer` choose a reply. `tokens` holds
 * the single pair now accepted, so issuing a new pair makes the previous one useless at once.
 * `transport` is a real native transport running on that same `fetch`.
 */
import { type RefreshTokenStorage } from '../refreshTokenStorage';
import { createNativeTransport } from '../transport/nativeTransport';

type Reply = Response | Promise<Response>;

/** A service that accepts only its newest tokens. The first sign-in gets "access-2" and "refresh-2". */
export function createTokenService() {
  // Must be set before `tokens`, because `issue()` increments it right away.
  let issued = 0;
  let tokens = issue();
  const paths: string[] = [];
  const overrides = new Map<string, () => Reply>();

  function issue() {
    issued += 1;
    return {
      access_token: `access-${issued}`,
      refresh_token: `refresh-${issued}`,
      expires_in: 900,
      user: { id: 'member', email: null, phone_number: null, is_admin: false, profile_photo_url: null },
    };
  }

  function answer(path: string, init: RequestInit): Reply {
    const override = overrides.get(path);
    // An override skips the token checks and issues nothing, so `tokens` stays as it was.
    if (override) return override();
    if (path.startsWith('/api/v1/auth/mobile/') && !path.includes('logout')) {
      // A refresh token works once: after refresh-2 is exchanged for refresh-3, sending refresh-2
      // again gets a 401 and leaves the current pair valid.
      if (path.endsWith('/refresh') && JSON.parse(String(init.body)).refresh_token !== tokens.refresh_token) {
        return json({ detail: 'Refresh token refused' }, 401);
      }
      tokens = issue();
      return json(tokens);
    }
    const bearer = (init.headers as Headers).get('Authorization');
    return bearer === `Bearer ${tokens.access_token}` ? json('ok') : json({ detail: 'Token refused' }, 401);
  }

  async function fetch(url: string, init: RequestInit): Promise<Response> {
    const path = new URL(url).pathname;
    // Recorded before answering, so `refreshes` also counts refused and overridden refreshes.
    paths.push(path);
    return answer(path, init);
  }

  return {
    fetch,
    transport: createNativeTransport({ apiBaseUrl: 'https://service.example', trustedOrigin: null, fetchImpl: fetch }),
    paths,
    refreshes: () => paths.filter((path) => path.endsWith('/refresh')).length,
    // Issues a pair without a request, so `paths` doesn't change.
    signIn: () => (tokens = issue()),
    /** Invalidates the access token; the refresh token stays valid. */
    revokeAccess: () => (tokens = { ...tokens, access_token: 'revoked' }),
    answerWith: (path: string, reply: () => Reply) => overrides.set(path, reply),
    answerNormally: () => overrides.clear(),
  };
}

export function json(body: unknown, status = 200): Response {
  return new Response(JSON.stringify(body), { status });
}

export function createMemoryTokenStorage(stored: string | null = null) {
  const storage = {
    stored,
    read: async () => storage.stored,
    write: async (token: string) => {
      storage.stored = token;
    },
    clear: async () => {
      storage.stored = null;
    },
  };
  // `satisfies` checks the shape but keeps `stored` visible, so a test can inspect or set it
  // directly.
  return storage satisfies RefreshTokenStorage;
}
