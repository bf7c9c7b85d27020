import production from '../../src/session/productionOrigin.json';
import { people, samplePassword } from '../people';
import { type SampleService } from '../sampleService';

export type Call = {
  /** By default POST with a body, GET without. */
  method?: 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';
  body?: unknown;
  /** The person who sends the request. Their first request also signs them in. */
  as?: keyof typeof people;
  /** An access token, instead of `as`. */
  token?: string;
  headers?: Record<string, string>;
};

/** The device data that the app sends with every sign-in. */
export const device = { app_version: '1.0.0', device_id: 'device-1', device_name: null, platform: 'android' };

/** Sends requests to a service without the app. `origin` must be the service's `appOrigin`. */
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

  /** Starts a new session and returns its access token. */
  const signIn = async (person: keyof typeof people): Promise<string> =>
    (await passwordSignIn(people[person].email)).body.access_token;

  function tokenOf(person: keyof typeof people) {
    const token = tokens.get(person) ?? signIn(person);
    tokens.set(person, token);
    return token;
  }

  return { origin, call, passwordSignIn, signIn };
}
