/*
 * Builds an app session whose requests go through a function that the caller supplies, and returns
 * it once the password sign-in is complete.
 */
import { MobileAuthSession } from '@/session/MobileAuthSession';
import { PRODUCTION_FRONTEND_ORIGIN } from '@/session/runtimeConfig';
import { createMemoryTokenStorage } from '@/session/testing/tokenService';
import { createNativeTransport } from '@/session/transport/nativeTransport';
import { people, samplePassword } from '../people';

/** Signs in with the app's real session and transport. `fetchImpl` sends the requests to the sample service. */
export async function signInWithApp(
  fetchImpl: (url: string, init: RequestInit) => Promise<Response>,
  as: keyof typeof people = 'both',
) {
  // Each call creates its own session and in-memory token storage, so two sessions in a test don't
  // share refresh tokens.
  const session = new MobileAuthSession({
    transport: createNativeTransport({
      apiBaseUrl: 'https://service.example',
      trustedOrigin: PRODUCTION_FRONTEND_ORIGIN,
      fetchImpl,
    }),
    refreshTokenStorage: createMemoryTokenStorage(),
    metadata: { app_version: '1.0.0', device_id: 'device', device_name: null, platform: 'android' },
  });
  // A failed sign-in rejects here, so the caller never receives that session.
  await session.signInWithPassword({ email: people[as].email, password: samplePassword });
  return session;
}
