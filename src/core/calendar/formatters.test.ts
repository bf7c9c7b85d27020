/*
 * Checks that `dateFormatter` picks the Persian calendar for Persian locales even if `Intl`
 * defaults to the Gregorian one, which a mocked constructor imitates.
 */
import { dateFormatter } from './formatters';

beforeAll(() => {
  // Taken before the spy is installed; through `Intl`, the mock would call itself endlessly.
  const { DateTimeFormat } = Intl;
  // As on Android: every locale uses the Gregorian calendar unless another one is named.
  jest.spyOn(Intl, 'DateTimeFormat').mockImplementation((locale, options) => {
    // A calendar named in the locale wins over the default.
    const { calendar = 'gregory' } = new Intl.Locale(String(locale));
    return new DateTimeFormat(locale, { calendar, ...options });
  });
});
afterAll(() => jest.restoreAllMocks());

test.each([
  { locale: 'fa', written: '۲ دی ۱۴۰۵' },
  { locale: 'fa-IR', written: '۲ دی ۱۴۰۵' },
  { locale: 'en', written: 'Dec 23, 2026' },
])('a date in "$locale" is $written if the phone defaults to the Gregorian calendar', ({ locale, written }) => {
  expect(dateFormatter(locale, { dateStyle: 'medium', timeZone: 'UTC' }).format(Date.UTC(2026, 11, 23))).toBe(written);
});
