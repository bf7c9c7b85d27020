import { datePartsFromIso, formatPersianDateValue, optionValues, withDateField } from './jalaliDateChoices';

const endsOf = (values: number[]) => [values[0], values.at(-1)];

test.each([
  { sheet: 'the value', value: '2024-03-20', opensAt: { year: 1403, month: 1, day: 1 } },
  { sheet: 'the first date, without a value', min: '2000-01-01', opensAt: { year: 1378, month: 10, day: 11 } },
  {
    sheet: 'the last date, when the first is no date',
    min: 'x',
    max: '2025-03-20',
    opensAt: { year: 1403, month: 12, day: 30 },
  },
  {
    sheet: 'a bound, when the value is no real date',
    value: '2023-02-30',
    max: '2024-03-20',
    opensAt: { year: 1403, month: 1, day: 1 },
  },
])('the sheet opens at $sheet', ({ value, min, max, opensAt }) => {
  expect(datePartsFromIso(value, { min, max })).toEqual(opensAt);
});

test('without any date the sheet opens at the day that Tehran has', () => {
  jest.useFakeTimers({ now: new Date('2026-03-20T21:00:00Z') });
  expect(datePartsFromIso('')).toEqual({ year: 1405, month: 1, day: 1 });
  jest.useRealTimers();
});

test.each([
  { change: 'Mehr after 31 Shahrivar', from: [1404, 6, 31], field: 'month', value: 7, to: [1404, 7, 30] },
  { change: 'a common year after a leap day', from: [1403, 12, 30], field: 'year', value: 1404, to: [1404, 12, 29] },
  { change: 'a leap year after 29 Esfand', from: [1404, 12, 29], field: 'year', value: 1408, to: [1408, 12, 29] },
] as const)('$change keeps a real date', ({ from, field, value, to }) => {
  const [year, month, day] = from;
  const changed = withDateField({ year, month, day }, field, value);
  expect([changed.year, changed.month, changed.day]).toEqual(to);
});

test.each([
  { bounds: 'no bounds', year: 1405, years: [1300, 1500] },
  { bounds: 'no bounds and a date before them', year: 1290, years: [1290, 1500] },
  { bounds: 'a first date', year: 1405, min: '2000-01-01', years: [1378, 1500] },
  { bounds: 'both dates', year: 1370, min: '1925-03-21', max: '2007-03-20', years: [1304, 1385] },
  {
    bounds: 'dates in the wrong order',
    year: 1405,
    min: '2026-03-21',
    max: '2000-01-01',
    years: [undefined, undefined],
  },
  { bounds: 'empty bounds', year: 1405, min: '', max: '', years: [1300, 1500] },
])('with $bounds the years run from $years.0 to $years.1', ({ year, min, max, years }) => {
  expect(endsOf(optionValues('year', { year, month: 1, day: 1 }, { min, max }))).toEqual(years);
});

test('a date is shown in Persian, and what is no date not at all', () => {
  expect(formatPersianDateValue('2024-03-20')).toBe('۱ فروردین ۱۴۰۳');
  expect(formatPersianDateValue('2023-02-30')).toBeNull();
});
