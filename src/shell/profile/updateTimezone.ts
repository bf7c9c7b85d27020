import { type SessionRequest } from '@/session/transport/nativeTransport';

/** Not part of `profileApi.ts`, which the app would then have to load at every start. */
export const updateTimezone = (request: SessionRequest, timezone: string) =>
  request({ path: '/api/v1/profile/timezone', method: 'PUT', body: { timezone } });
