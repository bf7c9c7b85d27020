/*
 * Checks the Jalali conversions in both directions: first over every supported day, then with
 * known date pairs, leap years, weeks and the limits of the range.
 */
import {
  d2j,
  g2d,
  isLeapJalaaliYear,
  isValidJalaaliDate,
  j2d,
  jalaaliMonthLength,
  jalaaliToDateObject,
  jalaaliWeek,
  jalCal,
  MAX_JALAALI_YEAR,
  MIN_JALAALI_YEAR,
  toGregorian,
  toJalaali,
} from './jalali';

test('every supported Jalali date converts to the next day number, and back', () => {
  // Collected and compared once at the end, because an `expect` for each of over a million days
  // would be slow.
  const faults: string[] = [];
  // Only this first number comes from `j2d`. The loop then adds one per day, so a gap or repeat at
  // the end of a month or year shows up as a fault.
  let dayNumber = j2d(MIN_JALAALI_YEAR, 1, 1);
  for (let year = MIN_JALAALI_YEAR; year <= MAX_JALAALI_YEAR; year += 1) {
    for (let month = 1; month <= 12; month += 1) {
      const length = jalaaliMonthLength(year, month);
      for (let day = 1; day <= length; day += 1, dayNumber += 1) {
        const { jy, jm, jd } = d2j(dayNumber);
        if (jy !== year || jm !== month || jd !== day || j2d(year, month, day) !== dayNumber) {
          faults.push(`${year}-${month}-${day} is not day ${dayNumber}`);
        }
      }
    }
  }
  expect(faults).toEqual([]);
  // The loop ends one past the last day, hence the minus one.
  expect(dayNumber - 1).toBe(g2d(3799, 3, 19));
});

// The pairs include both sides of a new year, a leap day (1403-12-30) and the first and last
// supported dates.
test.each([
  { jalali: [1405, 1, 1], gregorian: [2026, 3, 21] },
  { jalali: [1404, 12, 29], gregorian: [2026, 3, 20] },
  { jalali: [1404, 10, 11], gregorian: [2026, 1, 1] },
  { jalali: [1403, 12, 30], gregorian: [2025, 3, 20] },
  { jalali: [1357, 11, 22], gregorian: [1979, 2, 11] },
  { jalali: [-61, 1, 1], gregorian: [560, 3, 20] },
  { jalali: [3177, 12, 29], gregorian: [3799, 3, 19] },
] as const)('Jalali $jalali is Gregorian $gregorian', ({ jalali: [jy, jm, jd], gregorian: [gy, gm, gd] }) => {
  expect(toGregorian(jy, jm, jd)).toEqual({ gy, gm, gd });
  expect(toJalaali(gy, gm, gd)).toEqual({ jy, jm, jd });
  expect(toJalaali(jalaaliToDateObject(jy, jm, jd))).toEqual({ jy, jm, jd });
});

test('leap years come every four years, and now and then after five', () => {
  const years = Array.from({ length: 31 }, (_, index) => 1390 + index);
  // The five-year gap here is the one from 1403 to 1408.
  expect(years.filter(isLeapJalaaliYear)).toEqual([1391, 1395, 1399, 1403, 1408, 1412, 1416, 1420]);
});

test('a week runs from Saturday to Friday', () => {
  const firstWeek = { saturday: { jy: 1405, jm: 1, jd: 1 }, friday: { jy: 1405, jm: 1, jd: 7 } };
  expect(jalaaliWeek(1405, 1, 1)).toEqual(firstWeek);
  expect(jalaaliWeek(1405, 1, 7)).toEqual(firstWeek);
  // 1404-12-29 is a Friday, the day before 1405 begins, so its week started six days earlier, on
  // the 23rd.
  expect(jalaaliWeek(1404, 12, 29).saturday).toEqual({ jy: 1404, jm: 12, jd: 23 });
});

test('a date outside the supported years is rejected', () => {
  // 3177 isn't a leap year, so its last month has 29 days.
  expect(isValidJalaaliDate(3177, 12, 30)).toBe(false);
  expect(isValidJalaaliDate(3178, 1, 1)).toBe(false);
  expect(() => jalCal(3178)).toThrow(
    new RangeError('Invalid Jalaali year 3178: must be a finite number between -61 and 3177 (inclusive)'),
  );
  expect(() => toGregorian(NaN, 1, 1)).toThrow(RangeError);
  // One less than the number of the first supported day.
  expect(() => d2j(1925674)).toThrow(
    new RangeError('Invalid Julian Day number 1925674: outside the supported Jalaali range [-61, 3177]'),
  );
  // One day after the last supported date.
  expect(() => toJalaali(3799, 3, 20)).toThrow(RangeError);
});
