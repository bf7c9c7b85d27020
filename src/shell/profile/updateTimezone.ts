import { type SessionRequest } from '@/session/transport/nativeTransport';

/** In a file of its own, so that start-up doesn't load `profileApi.ts`. */
export const updateTimezone = (request: SessionRequest, timezone: string) =>
  request({ path: '/api/v1/profile/timezone', method: 'PUT', body: { timezone } });
