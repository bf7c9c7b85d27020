/*
 * Checks the conversion and formatting of ISO dates, Tehran times and Jalali dates, including
 * rejected input, clock changes and a device that reports no usable time zone. Two helpers at the
 * end build a Tehran time from numbers and read the Tehran clock at an instant. Spies on `Intl`
 * are restored after use, so that they don't reach other tests.
 */
import {
  daysInJalaliMonth,
  formatPersianDate,
  formatPersianDateWithWeekday,
  formatTehranDate,
  formatTehranDateTime,
  formatTehranDateTimeForLocale,
  formatTehranTime,
  isoDateToJalaliParts,
  isoTimestampToTehranJalaliParts,
  isValidJalaliDate,
  jalaliPartsToIsoDate,
  korvantaWeekdayFromIsoDate,
  localIsoDate,
  resolvedIanaTimeZone,
  tehranJalaliDateTimeToIso,
  type TehranJalaliDateTime,
} from './tehranTime';

/**
 * Durations in milliseconds, to be added to instants directly.
 */
const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

const iso = (instant: number) => new Date(instant).toISOString();

describe('calendar dates', () => {
  // Weekdays count from Saturday as 0, so Tuesday is 3 and Thursday is 5. The last row is the
  // extra day of a leap year.
  test.each([
    { isoDate: '2026-03-21', parts: { year: 1405, month: 1, day: 1 }, weekday: 0, text: 'شنبه ۱ فروردین ۱۴۰۵' },
    { isoDate: '2026-03-24', parts: { year: 1405, month: 1, day: 4 }, weekday: 3, text: 'سه‌شنبه ۴ فروردین ۱۴۰۵' },
    { isoDate: '2025-03-20', parts: { year: 1403, month: 12, day: 30 }, weekday: 5, text: 'پنجشنبه ۳۰ اسفند ۱۴۰۳' },
  ])('$isoDate is $text', ({ isoDate, parts, weekday, text }) => {
    expect(isoDateToJalaliParts(isoDate)).toEqual(parts);
    expect(jalaliPartsToIsoDate(parts)).toBe(isoDate);
    expect(korvantaWeekdayFromIsoDate(isoDate)).toBe(weekday);
    expect(formatPersianDateWithWeekday(isoDate)).toBe(text);
  });

  // The two messages tell a value of the wrong form, such as a one-digit month or a full
  // timestamp, from one of the right form that names no real day.
  test.each([
    { isoDate: '2025-02-29', message: 'Expected a real ISO date-only value' },
    { isoDate: '2025-13-01', message: 'Expected a real ISO date-only value' },
    { isoDate: '2025-2-01', message: 'Expected an ISO date-only value' },
    { isoDate: '2025-02-01T00:00:00Z', message: 'Expected an ISO date-only value' },
  ])('$isoDate is refused', ({ isoDate, message }) => {
    expect(() => formatPersianDate(isoDate)).toThrow(new RangeError(message));
  });

  test("a year below 1000 is padded to four digits, and one below 100 isn't read as 19xx", () => {
    expect(jalaliPartsToIsoDate({ year: -61, month: 1, day: 1 })).toBe('0560-03-20');
    // `Date.UTC` reads the years 0 to 99 as 1900 to 1999. 1 January 1999 was a Friday, which would
    // give 6; in the year 99 it is a Thursday, so 5.
    expect(korvantaWeekdayFromIsoDate('0099-01-01')).toBe(5);
  });

  test('a date that the Jalali calendar lacks is not valid and cannot be converted', () => {
    expect(isValidJalaliDate({ year: 1403, month: 12, day: 30 })).toBe(true);
    expect(isValidJalaliDate({ year: 1404, month: 12, day: 30 })).toBe(false);
    expect(isValidJalaliDate({ year: 1404, month: 1, day: 1.5 })).toBe(false);
    expect(isValidJalaliDate(null)).toBe(false);
    expect(() => jalaliPartsToIsoDate({ year: 1404, month: 12, day: 30 })).toThrow(
      new RangeError('Expected a valid Jalali date'),
    );
  });

  test.each([
    { year: 1404.5, month: 1, message: 'Expected an integer Jalali year' },
    { year: 1404, month: 1.5, message: 'Expected an integer Jalali month' },
    { year: 1404, month: 0, message: 'Expected a Jalali month from 1 to 12' },
    { year: 3178, month: 1, message: 'Expected a supported Jalali year' },
  ])('the length of month $month of $year is rejected', ({ year, month, message }) => {
    expect(() => daysInJalaliMonth(year, month)).toThrow(new RangeError(message));
  });
});

describe('Tehran time', () => {
  test('a timestamp is formatted in Tehran time, and an invalid one is rejected', () => {
    // Tehran is three and a half hours ahead of UTC here, so 20:30 UTC is midnight, the first
    // minute of 1405.
    expect(isoTimestampToTehranJalaliParts('2026-03-20T20:30:00Z')).toEqual(tehran(1405, 1, 1, 0, 0));
    expect(formatTehranDate('2026-03-20T21:00:00Z')).toBe('۱ فروردین ۱۴۰۵');
    expect(formatTehranTime('2026-03-21T05:35:00.123456Z')).toBe('۰۹:۰۵');
    // In Tehran this instant already falls in the year 10000, which must not upset the formatting.
    expect(formatTehranTime('9999-12-31T23:59:59Z')).toBe('۰۳:۲۹');
    // The pattern leaves open what `Intl` puts between the date and the time.
    expect(formatTehranDateTime('2026-03-20T21:00:00Z')).toMatch(/^۱ فروردین ۱۴۰۵.*۰:۳۰$/);
    expect(formatTehranDateTimeForLocale('2026-03-20T21:00:00Z', 'en-GB')).toBe('21 Mar 2026, 00:30');
    expect(() => formatTehranTime('soon')).toThrow(new RangeError('Expected a valid ISO timestamp'));
  });

  test('a Tehran time converts back to its timestamp around every clock change since 1976', () => {
    const faults: string[] = [];
    const repeated: number[] = [];
    let changes = 0;
    // Each window runs from noon to noon UTC, so a clock change near midnight in Tehran falls
    // inside it and not on its edge.
    for (let day = Date.UTC(1976, 0, 1, 12); day < Date.UTC(2024, 0, 1); day += DAY) {
      // The same clock time a day later means that the offset hasn't changed, so the window is
      // skipped. Only the others are walked through, in 96 steps of a quarter of an hour.
      if (clockTime(day) === clockTime(day + DAY)) continue;
      changes += 1;
      for (let instant = day; instant < day + DAY; instant += 15 * MINUTE) {
        const back = Date.parse(tehranJalaliDateTimeToIso(isoTimestampToTehranJalaliParts(iso(instant))));
        // A repeated time comes back an hour late, or half an hour if the clock was set back by
        // that much; any other difference is a fault. On 21 September 2021, 19:00 UTC was 23:30 in
        // Tehran at an offset of 4:30, and 20:00 UTC was 23:30 again at 3:30.
        if (back === instant + HOUR || back === instant + HOUR / 2) repeated.push(instant);
        else if (back !== instant) faults.push(iso(instant));
      }
    }
    expect(faults).toEqual([]);
    // Without this, the test would also pass if no clock change were found at all.
    expect(changes).toBeGreaterThan(50);
    // When the clock is set back, an hour repeats. A time in that hour converts to the later instant.
    expect(repeated).toContain(Date.UTC(2021, 8, 21, 19, 0));
    // A repeated hour holds four quarter-hour steps, so each change adds four at most.
    expect(repeated.length).toBeLessThanOrEqual(4 * changes);
  });

  test('a time in the hour skipped by a clock change is rejected', () => {
    // On this day the clock jumped from 00:00 to 01:00. So 01:00 is the first time of the day, at
    // an offset of 4:30, and 00:30 doesn't occur.
    expect(tehranJalaliDateTimeToIso(tehran(1400, 1, 2, 1, 0))).toBe('2021-03-21T20:30:00.000Z');
    expect(() => tehranJalaliDateTimeToIso(tehran(1400, 1, 2, 0, 30))).toThrow(
      new RangeError('The Tehran local datetime does not exist'),
    );
  });

  // In the first row both the date and the hour are invalid, so its message also shows that the
  // date is checked first.
  test.each([
    { time: tehran(1404, 12, 30, 24, 0), message: 'Expected a valid Jalali date' },
    { time: tehran(1404, 1, 1, 1.5, 0), message: 'Expected an integer hour' },
    { time: tehran(1404, 1, 1, 1, 1.5), message: 'Expected an integer minute' },
    { time: tehran(1404, 1, 1, 24, 0), message: 'Expected a valid time of day' },
  ])('an invalid time is rejected: $message', ({ time, message }) => {
    expect(() => tehranJalaliDateTimeToIso(time)).toThrow(new RangeError(message));
  });
});

describe("the device's zone", () => {
  afterEach(() => jest.restoreAllMocks());

  // `today` is taken at 21:00 UTC, when it is 17:00 on the 20th in New York but 00:30 on the 21st
  // in Tehran. The date therefore shows which zone was used.
  test.each([
    { reported: 'America/New_York', zone: 'America/New_York', today: '2026-03-20' },
    { reported: '', zone: 'Asia/Tehran', today: '2026-03-21' },
    { reported: 'Nowhere/Land', zone: 'Asia/Tehran', today: '2026-03-21' },
  ])('the reported time zone "$reported" is used as $zone', ({ reported, zone, today }) => {
    // Read before the spy replaces the method, so that everything but the time zone keeps its real
    // value.
    const options = new Intl.DateTimeFormat().resolvedOptions();
    jest.spyOn(Intl.DateTimeFormat.prototype, 'resolvedOptions').mockReturnValue({ ...options, timeZone: reported });
    expect(resolvedIanaTimeZone()).toBe(zone);
    expect(localIsoDate(new Date('2026-03-20T21:00:00Z'))).toBe(today);
  });
});

test('Intl formatters are reused instead of created for each date', () => {
  // This spy has no implementation of its own, so it counts the calls and still creates real
  // formatters.
  const made = jest.spyOn(Intl, 'DateTimeFormat');
  for (let day = 0; day < 100; day += 1) {
    const timestamp = iso(day * DAY);
    formatTehranDate(timestamp);
    formatTehranDateTimeForLocale(timestamp, 'en-CA');
    formatPersianDate(timestamp.slice(0, 10));
  }
  // One for each of the three functions in the loop, however many days it covers, and fewer if
  // earlier tests have already filled the cache.
  expect(made.mock.calls.length).toBeLessThanOrEqual(3);
  made.mockRestore();
});

function tehran(year: number, month: number, day: number, hour: number, minute: number): TehranJalaliDateTime {
  return { year, month, day, hour, minute };
}

/**
 * Leaves out the date, so that two instants a day apart compare equal unless the offset has
 * changed.
 */
function clockTime(instant: number): string {
  return formatTehranTime(iso(instant));
}
