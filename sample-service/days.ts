import { localIsoDate, resolvedIanaTimeZone } from '@/core/calendar/tehranTime';

// Times are milliseconds since the epoch, dates read 2025-03-01.
export const MINUTE = 60 * 1000;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;

/** Where the sample people live: with whoever tries the app. */
export const HOME_TIME_ZONE = resolvedIanaTimeZone();

/** The date that the calendar shows at a time. */
export const dateAt = (time: number, timeZone = HOME_TIME_ZONE): string => localIsoDate(new Date(time), timeZone);

export const addDays = (date: string, days: number): string =>
  new Date(Date.parse(date) + days * DAY).toISOString().slice(0, 10);

export const daysBetween = (from: string, to: string): number => (Date.parse(to) - Date.parse(from)) / DAY;

/** So many dates in a row. */
export const datesFrom = (start: string, count: number): string[] =>
  Array.from({ length: count }, (_, index) => addDays(start, index));
