// The Jalali calendar by Borkowski's algorithm: leap years follow a 33-year cycle, interrupted at the `BREAK_YEARS`.
// Dates are converted through Julian Day Numbers, a plain count of days.

type JalaaliDate = { jy: number; jm: number; jd: number };
type GregorianDate = { gy: number; gm: number; gd: number };
type JalaaliWeek = { saturday: JalaaliDate; friday: JalaaliDate };

/** The Gregorian date of the first day of a Jalali year: day `march` of March in the year `gy`. */
type JalaaliYearStart = { gy: number; march: number };
/** `leap` is the number of years since the last leap year, so it is 0 in a leap year. */
type JalaaliYear = JalaaliYearStart & { leap: number };

const BREAK_YEARS = [
  -61, 9, 38, 199, 426, 686, 756, 818, 1111, 1181, 1210, 1635, 2060, 2097, 2192, 2262, 2324, 2394, 2456, 3178,
] as const;

export const MIN_JALAALI_YEAR = -61;
export const MAX_JALAALI_YEAR = 3177;

const FIRST_DAY_NUMBER = 1925675;
const LAST_DAY_NUMBER = 3108694;

const DAYS_IN_FIRST_HALF = 186;

export function toJalaali(date: Date): JalaaliDate;
export function toJalaali(gy: number, gm: number, gd: number): JalaaliDate;
export function toJalaali(yearOrDate: number | Date, gm = 1, gd = 1): JalaaliDate {
  if (typeof yearOrDate === 'number') return d2j(g2d(yearOrDate, gm, gd));
  return d2j(g2d(yearOrDate.getFullYear(), yearOrDate.getMonth() + 1, yearOrDate.getDate()));
}

/** Checks only the year: an invalid month or day gives a wrong date instead of an error. */
export function toGregorian(jy: number, jm: number, jd: number): GregorianDate {
  return d2g(j2d(jy, jm, jd));
}

export function isValidJalaaliDate(jy: number, jm: number, jd: number): boolean {
  return isSupportedYear(jy) && jm >= 1 && jm <= 12 && jd >= 1 && jd <= jalaaliMonthLength(jy, jm);
}

export function isLeapJalaaliYear(jy: number): boolean {
  return jalCal(jy).leap === 0;
}

export function jalaaliMonthLength(jy: number, jm: number): number {
  if (jm <= 6) return 31;
  if (jm <= 11) return 30;
  return isLeapJalaaliYear(jy) ? 30 : 29;
}

export function jalCal(jy: number): JalaaliYear {
  const period = findPeriod(jy);
  const { length } = period;
  let { yearsSinceBreak } = period;
  if (length - yearsSinceBreak < 6) yearsSinceBreak += div(length + 4, 33) * 33 - length;
  const leap = (((yearsSinceBreak + 1) % 33) - 1) % 4;
  return { leap: leap === -1 ? 4 : leap, ...yearStart(jy, period) };
}

export function jalCalShort(jy: number): JalaaliYearStart {
  return yearStart(jy, findPeriod(jy));
}

/** Jalali date to Julian Day Number. */
export function j2d(jy: number, jm: number, jd: number): number {
  const { gy, march } = jalCalShort(jy);
  return g2d(gy, 3, march) + (jm - 1) * 31 - div(jm, 7) * (jm - 7) + jd - 1;
}

/** Julian Day Number to Jalali date. */
export function d2j(dayNumber: number): JalaaliDate {
  if (!(dayNumber >= FIRST_DAY_NUMBER && dayNumber <= LAST_DAY_NUMBER)) {
    throw new RangeError(
      `Invalid Julian Day number ${dayNumber}: outside the supported Jalaali range ` +
        `[${MIN_JALAALI_YEAR}, ${MAX_JALAALI_YEAR}]`,
    );
  }
  // In the last months of the year 3177, `gy - 621` is 3178, which isn't supported.
  const jy = Math.min(d2g(dayNumber).gy - 621, MAX_JALAALI_YEAR);
  const { gy, march, leap } = jalCal(jy);
  const dayOfYear = dayNumber - g2d(gy, 3, march);

  if (dayOfYear >= DAYS_IN_FIRST_HALF) return inSecondHalf(jy, dayOfYear - DAYS_IN_FIRST_HALF);
  if (dayOfYear >= 0) return { jy, jm: 1 + div(dayOfYear, 31), jd: (dayOfYear % 31) + 1 };
  const daysInSecondHalf = leap === 1 ? 180 : 179;
  return inSecondHalf(jy - 1, dayOfYear + daysInSecondHalf);
}

/** Gregorian date to Julian Day Number. */
export function g2d(gy: number, gm: number, gd: number): number {
  const shiftedYear = gy + 100100 + div(gm - 8, 6);
  const julianDay = div(shiftedYear * 1461, 4) + div(153 * ((gm + 9) % 12) + 2, 5) + gd - 34840408;
  return julianDay - div(div(shiftedYear, 100) * 3, 4) + 752;
}

/** Julian Day Number to Gregorian date. */
export function d2g(dayNumber: number): GregorianDate {
  const quarterDays = 4 * dayNumber + 139361631 + div(div(4 * dayNumber + 183187720, 146097) * 3, 4) * 4 - 3908;
  const dayOfYear = div(quarterDays % 1461, 4) * 5 + 308;
  const gd = div(dayOfYear % 153, 5) + 1;
  const gm = (div(dayOfYear, 153) % 12) + 1;
  return { gy: div(quarterDays, 1461) - 100100 + div(8 - gm, 6), gm, gd };
}

/** Interprets the date and time in the device's time zone. */
export function jalaaliToDateObject(
  jy: number,
  jm: number,
  jd: number,
  hour = 0,
  minute = 0,
  second = 0,
  millisecond = 0,
): Date {
  const { gy, gm, gd } = toGregorian(jy, jm, jd);
  return new Date(gy, gm - 1, gd, hour, minute, second, millisecond);
}

export function jalaaliWeek(jy: number, jm: number, jd: number): JalaaliWeek {
  const dayNumber = j2d(jy, jm, jd);
  const saturday = dayNumber - ((dayNumber + 2) % 7);
  return { saturday: d2j(saturday), friday: d2j(saturday + 6) };
}

/** The period between two `BREAK_YEARS` into which a given year falls. `leapYears` is the total before the period. */
type Period = { length: number; yearsSinceBreak: number; leapYears: number };

function findPeriod(jy: number): Period {
  if (!isSupportedYear(jy)) {
    throw new RangeError(
      `Invalid Jalaali year ${jy}: must be a finite number between ` +
        `${MIN_JALAALI_YEAR} and ${MAX_JALAALI_YEAR} (inclusive)`,
    );
  }
  let start: number = MIN_JALAALI_YEAR;
  let length = 0;
  let leapYears = -14;
  for (const end of BREAK_YEARS) {
    length = end - start;
    if (jy < end) break;
    leapYears += div(length, 33) * 8 + div(length % 33, 4);
    start = end;
  }
  return { length, yearsSinceBreak: jy - start, leapYears };
}

function yearStart(jy: number, { length, yearsSinceBreak, leapYears }: Period): JalaaliYearStart {
  const gy = jy + 621;
  let jalaaliLeapYears = leapYears + div(yearsSinceBreak, 33) * 8 + div((yearsSinceBreak % 33) + 3, 4);
  if (length % 33 === 4 && length - yearsSinceBreak === 4) jalaaliLeapYears += 1;
  const gregorianLeapYears = div(gy, 4) - div((div(gy, 100) + 1) * 3, 4) - 150;
  return { gy, march: 20 + jalaaliLeapYears - gregorianLeapYears };
}

function inSecondHalf(jy: number, day: number): JalaaliDate {
  return { jy, jm: 7 + div(day, 30), jd: (day % 30) + 1 };
}

function isSupportedYear(jy: number): boolean {
  return jy >= MIN_JALAALI_YEAR && jy <= MAX_JALAALI_YEAR;
}

// Cached: reading a global is slow under Jest, and the tests convert a million days.
const { trunc } = Math;

/** Truncates toward zero, as `%` does. With `Math.floor`, the formulas above would be wrong for negative numbers. */
function div(a: number, b: number): number {
  return trunc(a / b);
}
