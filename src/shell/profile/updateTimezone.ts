import { type SessionRequest } from '@/session/transport/nativeTransport';

/** Apart from the profile's client, whose answers no start of the app has to load. */
export const updateTimezone = (request: SessionRequest, timezone: string) =>
  request({ path: '/api/v1/profile/timezone', method: 'PUT', body: { timezone } });
