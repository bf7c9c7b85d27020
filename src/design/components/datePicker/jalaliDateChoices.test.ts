/*
 * Checks the calendar logic of the date picker without rendering it: where it opens, how a change
 * of year or month keeps the date valid, which years it offers and how a date is written.
 */
import { datePartsFromIso, formatPersianDateValue, optionValues, withDateField } from './jalaliDateChoices';

/**
 * Both ends are undefined for an empty list, which is what the case with a minimum after the
 * maximum expects.
 */
const endsOf = (values: number[]) => [values[0], values.at(-1)];

test.each([
  { sheet: 'the value', value: '2024-03-20', opensAt: { year: 1403, month: 1, day: 1 } },
  { sheet: 'the minimum if there is no value', min: '2000-01-01', opensAt: { year: 1378, month: 10, day: 11 } },
  {
    sheet: 'the maximum if the minimum is invalid',
    min: 'x',
    max: '2025-03-20',
    opensAt: { year: 1403, month: 12, day: 30 },
  },
  {
    sheet: 'the maximum if the value is invalid',
    value: '2023-02-30',
    max: '2024-03-20',
    opensAt: { year: 1403, month: 1, day: 1 },
  },
])('the date picker opens at $sheet', ({ value, min, max, opensAt }) => {
  expect(datePartsFromIso(value, { min, max })).toEqual(opensAt);
});

test('the date picker opens at the current date in Tehran if it has no value or limits', () => {
  // Tehran is 3:30 ahead of UTC, so this instant is already 00:30 on 21 March there, the first day
  // of 1405. Taking the UTC date would give the last day of 1404 instead.
  jest.useFakeTimers({ now: new Date('2026-03-20T21:00:00Z') });
  expect(datePartsFromIso('')).toEqual({ year: 1405, month: 1, day: 1 });
  jest.useRealTimers();
});

// The day is only ever lowered: 31 becomes 30 in Mehr, but 29 Esfand stays 29 in a leap year that
// has a 30th.
test.each([
  { change: '31 Shahrivar to Mehr', from: [1404, 6, 31], field: 'month', value: 7, to: [1404, 7, 30] },
  { change: 'a leap day to a common year', from: [1403, 12, 30], field: 'year', value: 1404, to: [1404, 12, 29] },
  { change: '29 Esfand to a leap year', from: [1404, 12, 29], field: 'year', value: 1408, to: [1408, 12, 29] },
] as const)('changing $change gives a valid date', ({ from, field, value, to }) => {
  const [year, month, day] = from;
  const changed = withDateField({ year, month, day }, field, value);
  expect([changed.year, changed.month, changed.day]).toEqual(to);
});

// The current year widens the range only if neither limit is set. With limits, 1370 has no effect
// on the range from 1304 to 1385.
test.each([
  { bounds: 'no limits', year: 1405, years: [1300, 1500] },
  { bounds: 'no limits and a date before 1300', year: 1290, years: [1290, 1500] },
  { bounds: 'a minimum', year: 1405, min: '2000-01-01', years: [1378, 1500] },
  { bounds: 'a minimum and a maximum', year: 1370, min: '1925-03-21', max: '2007-03-20', years: [1304, 1385] },
  {
    bounds: 'a minimum after the maximum',
    year: 1405,
    min: '2026-03-21',
    max: '2000-01-01',
    years: [undefined, undefined],
  },
  { bounds: 'empty limits', year: 1405, min: '', max: '', years: [1300, 1500] },
])('the first and last year options are $years.0 and $years.1 with $bounds', ({ year, min, max, years }) => {
  expect(endsOf(optionValues('year', { year, month: 1, day: 1 }, { min, max }))).toEqual(years);
});

test('a date is formatted in Persian, and an invalid one becomes null', () => {
  expect(formatPersianDateValue('2024-03-20')).toBe('۱ فروردین ۱۴۰۳');
  expect(formatPersianDateValue('2023-02-30')).toBeNull();
});
