import { getCalendars } from 'expo-localization';

/** The IANA name of the zone the device is set to now. */
export function deviceTimeZone(): string | null {
  return getCalendars()[0].timeZone;
}
