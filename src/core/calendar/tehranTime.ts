/*
 * Converts between instants, date-only ISO strings and Jalali dates, and formats them for the
 * screen. A date-only string becomes a `Date` at noon UTC and is read and formatted in UTC, so the
 * device's time zone can't shift the day. An instant goes through `wallClock`, which puts a zone's
 * local time into the UTC fields of a `Date`. Such a `Date` is a clock reading and no real
 * instant, so read it with the UTC getters or `toISOString`. The difference between the reading
 * and the instant is the zone's offset, which the way back from Tehran time to an instant relies
 * on.
 */
import { dateFormatter, madeOnce, PERSIAN_CALENDAR_LOCALE } from './formatters';
import { isValidJalaaliDate, jalaaliMonthLength, toGregorian, toJalaali } from './jalali';
import { toPersianDigits } from './persianDigits';

export type JalaliDateParts = { year: number; month: number; day: number };
export type TehranJalaliDateTime = JalaliDateParts & { hour: number; minute: number };

type DateOptions = Intl.DateTimeFormatOptions;

export const IRAN_TIME_ZONE = 'Asia/Tehran';

export const PERSIAN_MONTH_NAMES_FA = [
  'فروردین',
  'اردیبهشت',
  'خرداد',
  'تیر',
  'مرداد',
  'شهریور',
  'مهر',
  'آبان',
  'آذر',
  'دی',
  'بهمن',
  'اسفند',
] as const;

/** The week starts on Saturday. */
export const KORVANTA_WEEKDAY_LABELS_FA = [
  'شنبه',
  'یکشنبه',
  'دوشنبه',
  'سه‌شنبه',
  'چهارشنبه',
  'پنجشنبه',
  'جمعه',
] as const;

const LONG_DATE: DateOptions = { day: 'numeric', month: 'long', year: 'numeric' };
/**
 * `Intl` throws a TypeError if `dateStyle` or `timeStyle` is combined with single fields such as
 * `month`. Options from a caller therefore replace a default as a whole and aren't merged with it.
 */
const MEDIUM_DATE: DateOptions = { dateStyle: 'medium' };
const MEDIUM_DATE_SHORT_TIME: DateOptions = { dateStyle: 'medium', timeStyle: 'short' };
const HOUR_AND_MINUTE: DateOptions = { hour: '2-digit', minute: '2-digit' };
const CLOCK_FIELDS: DateOptions = {
  // Supported by every engine, unlike `hourCycle`, but may format midnight as 24.
  hour12: false,
  year: 'numeric',
  month: '2-digit',
  day: '2-digit',
  hour: '2-digit',
  minute: '2-digit',
  second: '2-digit',
};
/**
 * Matches month, day, year, hour, minute and second, in this order: "03/21/2024, 14:05:09" gives
 * 03, 21, 2024, 14, 05 and 09.
 */
const CLOCK_TEXT = /(\d+)\D+(\d+)\D+(\d+)\D+(\d+)\D+(\d+)\D+(\d+)/;
/** By time zone. `dateFormatter` would be slower, because it builds a cache key in each call. */
const clockFormatters = new Map<string, Intl.DateTimeFormat>();

/** The device's current time zone, or Tehran's if the platform reports none or an unusable one. */
export function resolvedIanaTimeZone(): string {
  try {
    const { timeZone } = new Intl.DateTimeFormat().resolvedOptions();
    // The call is a trial run: `Intl` throws on a zone it doesn't know, which leads to the
    // `catch`. The date it returns isn't used.
    return timeZone && localIsoDate(new Date(), timeZone) ? timeZone : IRAN_TIME_ZONE;
  } catch {
    return IRAN_TIME_ZONE;
  }
}

/**
 * `resolvedIanaTimeZone` must pass a zone when it calls this, because the default would call it
 * again without end.
 */
export function localIsoDate(instant: Date = new Date(), timeZone: string = resolvedIanaTimeZone()): string {
  return toIsoDate(wallClock(instant, timeZone));
}

/** Saturday is 0, Friday 6. */
export function korvantaWeekdayFromIsoDate(isoDate: string): number {
  // `getUTCDay` counts from Sunday as 0. Saturday is 6 there, and (6 + 1) % 7 is 0; Friday is 5
  // and becomes 6.
  return (noonOf(isoDate).getUTCDay() + 1) % 7;
}

export function formatPersianWeekday(isoDate: string): string {
  return KORVANTA_WEEKDAY_LABELS_FA[korvantaWeekdayFromIsoDate(isoDate)] ?? '';
}

export function formatPersianDate(isoDate: string): string {
  return formatIsoDate(isoDate, PERSIAN_CALENDAR_LOCALE, LONG_DATE);
}

export function formatPersianDateWithWeekday(isoDate: string): string {
  return `${formatPersianWeekday(isoDate)} ${formatPersianDate(isoDate)}`;
}

export function formatIsoDate(isoDate: string, locale: string, options: DateOptions = MEDIUM_DATE): string {
  // `timeZone` comes after the spread, so a zone in `options` has no effect. Another zone could
  // move noon UTC to a different day.
  return dateFormatter(locale, { ...options, timeZone: 'UTC' }).format(noonOf(isoDate));
}

export function isoDateToJalaliParts(isoDate: string): JalaliDateParts {
  return jalaliPartsOf(noonOf(isoDate));
}

export function jalaliPartsToIsoDate(date: JalaliDateParts): string {
  return toIsoDate(midnightOf(date));
}

export function isValidJalaliDate(date: JalaliDateParts | null | undefined): boolean {
  if (!date) return false;
  const { year, month, day } = date;
  // Fractions, NaN and numbers given as text are rejected before the calendar check sees them.
  return [year, month, day].every(Number.isInteger) && isValidJalaaliDate(year, month, day);
}

export function daysInJalaliMonth(year: number, month: number): number {
  if (!Number.isInteger(year)) throw new RangeError('Expected an integer Jalali year');
  if (!Number.isInteger(month)) throw new RangeError('Expected an integer Jalali month');
  if (month < 1 || month > 12) throw new RangeError('Expected a Jalali month from 1 to 12');
  // The first day of the first month exists in each supported year, so a failure here can only be
  // due to the year.
  if (!isValidJalaaliDate(year, 1, 1)) throw new RangeError('Expected a supported Jalali year');
  return jalaaliMonthLength(year, month);
}

export function isoTimestampToTehranJalaliParts(timestamp: string): TehranJalaliDateTime {
  // The UTC getters below read Tehran's local time from this clock, not UTC.
  const clock = tehranClock(parseInstant(timestamp));
  const { year, month, day } = jalaliPartsOf(clock);
  return { year, month, day, hour: clock.getUTCHours(), minute: clock.getUTCMinutes() };
}

/** A time that occurred twice, because the clocks were set back, converts to the later instant. */
export function tehranJalaliDateTimeToIso(dateTime: TehranJalaliDateTime): string {
  const { hour, minute } = dateTime;
  // Also checks the date, so an invalid date is reported before an invalid hour or minute.
  const midnight = midnightOf(dateTime);
  if (!Number.isInteger(hour)) throw new RangeError('Expected an integer hour');
  if (!Number.isInteger(minute)) throw new RangeError('Expected an integer minute');
  if (hour < 0 || hour > 23 || minute < 0 || minute > 59) throw new RangeError('Expected a valid time of day');

  // The local time as if it were UTC. With an offset of +03:30, 14:00 in Tehran is read as 14:00
  // UTC, and subtracting the offset gives the instant, 10:30 UTC.
  const reading = midnight.setUTCHours(hour, minute);
  // Near a clock change, the first offset can be wrong, so it is looked up again.
  const estimate = reading - tehranOffset(reading);
  // `reading` is later than the true instant by Tehran's offset. After the clocks are set back,
  // both lookups therefore see the new offset for a repeated time, which selects the later
  // instant.
  const instant = reading - tehranOffset(estimate);
  // Converting back must give the same reading. If the clocks jump from 00:00 to 01:00 and the
  // offset from +03:30 to +04:30, then 00:30 leads to the instant 21:00 UTC, which reads as 01:30,
  // so it is rejected.
  if (instant + tehranOffset(instant) !== reading) {
    throw new RangeError('The Tehran local datetime does not exist');
  }
  return new Date(instant).toISOString();
}

export function formatTehranDateTime(timestamp: string): string {
  return formatTehranDateTimeForLocale(timestamp, PERSIAN_CALENDAR_LOCALE);
}

export function formatTehranDate(timestamp: string): string {
  const { year, month, day } = isoTimestampToTehranJalaliParts(timestamp);
  return toPersianDigits(`${day} ${PERSIAN_MONTH_NAMES_FA[month - 1]} ${year}`);
}

export function formatTehranTime(timestamp: string): string {
  // Counted from the end, these are the hour and minute: "2024-03-21T14:05:09.000Z" gives "14:05".
  return toPersianDigits(tehranClock(parseInstant(timestamp)).toISOString().slice(-13, -8));
}

export function formatTehranDateForLocale(timestamp: string, locale: string, options = MEDIUM_DATE): string {
  return dateFormatter(locale, { ...options, timeZone: IRAN_TIME_ZONE }).format(parseInstant(timestamp));
}

export function formatTehranDateTimeForLocale(
  timestamp: string,
  locale: string,
  options = MEDIUM_DATE_SHORT_TIME,
): string {
  return formatTehranDateForLocale(timestamp, locale, options);
}

export function formatTehranTimeForLocale(timestamp: string, locale: string, options = HOUR_AND_MINUTE): string {
  return formatTehranDateForLocale(timestamp, locale, options);
}

export function parseInstant(timestamp: string): Date {
  // A date and time without an offset is read in the device's time zone, so a timestamp needs "Z"
  // or an offset to mean the same instant everywhere.
  const milliseconds = Date.parse(timestamp);
  if (Number.isNaN(milliseconds)) throw new RangeError('Expected a valid ISO timestamp');
  return new Date(milliseconds);
}

function tehranClock(instant: Date): Date {
  return wallClock(instant, IRAN_TIME_ZONE);
}

/** Tehran's UTC offset at an instant, both in milliseconds. */
function tehranOffset(instant: number): number {
  // The clock has no milliseconds, so the instant must be a whole second, or the remainder would
  // distort the offset.
  const offset = tehranClock(new Date(instant)).getTime() - instant;
  if (Number.isNaN(offset)) throw new RangeError('Unable to resolve Tehran timezone offset');
  return offset;
}

/** Returns a `Date` whose UTC fields hold the zone's local time. */
function wallClock(instant: Date, timeZone: string): Date {
  const formatter = madeOnce(
    clockFormatters,
    timeZone,
    () => new Intl.DateTimeFormat('en-US', { ...CLOCK_FIELDS, timeZone }),
  );
  // The "en-US" format has a fixed field order, and parsing it takes a third of the time that `formatToParts` takes.
  const text = CLOCK_TEXT.exec(formatter.format(instant));
  // If the text didn't match, each field is NaN and the clock becomes an invalid `Date`.
  // `toISOString` then throws, and `tehranOffset` checks for NaN.
  const field = (position: number) => Number(text?.[position]);
  const clock = utcDate(field(3), field(1), field(2));
  // Turns 24 into 0. An hour of 24 would move the clock to midnight of the next day.
  clock.setUTCHours(field(4) % 24, field(5), field(6));
  return clock;
}

function midnightOf(date: JalaliDateParts): Date {
  if (!isValidJalaliDate(date)) throw new RangeError('Expected a valid Jalali date');
  const { gy, gm, gd } = toGregorian(date.year, date.month, date.day);
  return utcDate(gy, gm, gd);
}

function noonOf(isoDate: string): Date {
  const fields = /^(\d{4})-(\d{2})-(\d{2})$/.exec(isoDate);
  if (!fields) throw new RangeError('Expected an ISO date-only value');
  const noon = utcDate(Number(fields[1]), Number(fields[2]), Number(fields[3]));
  // An invalid day, such as 30 February, has rolled over into the next month.
  if (toIsoDate(noon) !== isoDate) throw new RangeError('Expected a real ISO date-only value');
  noon.setUTCHours(12);
  return noon;
}

/** Midnight in UTC. `Date.UTC` would read the year 99 as 1999. */
function utcDate(year: number, month: number, day: number): Date {
  const date = new Date(0);
  date.setUTCFullYear(year, month - 1, day);
  return date;
}

function toIsoDate(date: Date): string {
  // Holds for the years 0 to 9999; `toISOString` writes others with a sign and six digits. It
  // throws a RangeError for an invalid `Date`.
  return date.toISOString().slice(0, 10);
}

function jalaliPartsOf(date: Date): JalaliDateParts {
  const { jy, jm, jd } = toJalaali(date.getUTCFullYear(), date.getUTCMonth() + 1, date.getUTCDate());
  return { year: jy, month: jm, day: jd };
}
