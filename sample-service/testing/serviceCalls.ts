import production from '../../src/session/productionOrigin.json';
import { people, samplePassword } from '../people';
import { type SampleService } from '../sampleService';

export type Call = {
  /** POST when there is a body, GET otherwise. */
  method?: 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';
  body?: unknown;
  /** Who asks, signed in at the first call; nobody without it. */
  as?: keyof typeof people;
  /** In place of `as`, where a test is about the session itself. */
  token?: string;
  headers?: Record<string, string>;
};

/** What a phone says of itself at every sign-in. */
export const device = { app_version: '1.0.0', device_id: 'device-1', device_name: null, platform: 'android' };

/** Requests to a service, made without the app; one that is reached over HTTP trusts its own address alone. */
export function serviceCalls(service: SampleService, origin: string = production.origin) {
  const tokens = new Map<string, Promise<string>>();

  async function call(path: string, { method, body, as, token, headers }: Call = {}) {
    const accessToken = as ? await tokenOf(as) : token;
    const reply = await service.fetch(`${origin}${path}`, {
      method: method ?? (body === undefined ? 'GET' : 'POST'),
      headers: {
        'Content-Type': 'application/json',
        Origin: origin,
        ...(accessToken && { Authorization: `Bearer ${accessToken}` }),
        ...headers,
      },
      body: body === undefined ? undefined : JSON.stringify(body),
    });
    return { status: reply.status, body: reply.status === 204 ? undefined : await reply.json() };
  }

  const passwordSignIn = (email: string, password = samplePassword) =>
    call('/api/v1/auth/mobile/password', { body: { ...device, email, password } });

  /** A new session, and its access token. */
  const signIn = async (person: keyof typeof people): Promise<string> =>
    (await passwordSignIn(people[person].email)).body.access_token;

  function tokenOf(person: keyof typeof people) {
    const token = tokens.get(person) ?? signIn(person);
    tokens.set(person, token);
    return token;
  }

  return { origin, call, passwordSignIn, signIn };
}
