// Making a platform formatter costs some fifty times what using it does, so each is made once, when first needed.

export const PERSIAN_CALENDAR_LOCALE = 'fa-IR-u-ca-persian';

const dateFormatters = new Map<string, Intl.DateTimeFormat>();
const numberFormatters = new Map<string, Intl.NumberFormat>();

/** Always with a zone: a formatter for the device's own would keep the zone of its first use. */
export function dateFormatter(
  locale: string,
  options: Intl.DateTimeFormatOptions & { timeZone: string },
): Intl.DateTimeFormat {
  // Unless the calendar is named, Android writes Gregorian dates in Persian too.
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
