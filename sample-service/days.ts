import { localIsoDate, resolvedIanaTimeZone } from '@/core/calendar/tehranTime';

export const MINUTE = 60 * 1000;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;

/** The sample people live in the time zone of the device that runs the service. */
export const HOME_TIME_ZONE = resolvedIanaTimeZone();

/** Times are in milliseconds since the epoch, dates are strings like 2025-03-01. */
export const dateAt = (time: number, timeZone = HOME_TIME_ZONE): string => localIsoDate(new Date(time), timeZone);

export const addDays = (date: string, days: number): string =>
  new Date(Date.parse(date) + days * DAY).toISOString().slice(0, 10);

export const daysBetween = (from: string, to: string): number => (Date.parse(to) - Date.parse(from)) / DAY;

export const datesFrom = (start: string, count: number): string[] =>
  Array.from({ length: count }, (_, index) => addDays(start, index));
