// Creating an `Intl` formatter takes some fifty times as long as using it, so each one is cached.

export const PERSIAN_CALENDAR_LOCALE = 'fa-IR-u-ca-persian';

const dateFormatters = new Map<string, Intl.DateTimeFormat>();
const numberFormatters = new Map<string, Intl.NumberFormat>();

/** `timeZone` is required, because a cached formatter wouldn't notice a change of the device's time zone. */
export function dateFormatter(
  locale: string,
  options: Intl.DateTimeFormatOptions & { timeZone: string },
): Intl.DateTimeFormat {
  // Without an explicit calendar, Android formats Persian dates in the Gregorian one.
  const withCalendar = locale === 'fa' || locale === 'fa-IR' ? PERSIAN_CALENDAR_LOCALE : locale;
  const key = withCalendar + JSON.stringify(options);
  return madeOnce(dateFormatters, key, () => new Intl.DateTimeFormat(withCalendar, options));
}

export function numberFormatter(locale: string, options: Intl.NumberFormatOptions = {}): Intl.NumberFormat {
  const key = locale + JSON.stringify(options);
  return madeOnce(numberFormatters, key, () => new Intl.NumberFormat(locale, options));
}

export function madeOnce<Formatter>(made: Map<string, Formatter>, key: string, make: () => Formatter): Formatter {
  const known = made.get(key);
  if (known) return known;
  const formatter = make();
  made.set(key, formatter);
  return formatter;
}
