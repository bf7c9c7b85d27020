/*
 * Formats the numbers, quantities, counts, dates and analysis states of the progress screens in
 * Persian or English. `progressNumber` is the base of the quantities and counts, so a missing
 * value is a dash in all of them. Dates go through `dayWritten`, which returns a formatter for a
 * fixed choice of fields.
 */
import { dateFormatter, numberFormatter } from '@/core/calendar/formatters';
import { progressPresentationCopy } from './progressCopy';

export type FeatureLanguage = 'fa' | 'en';

const MISSING = '—';

/**
 * Rounds to two decimals. `signed` is for changes, where a gain needs its plus sign.
 */
export function progressNumber(value: number | null | undefined, language: FeatureLanguage, signed = false): string {
  if (value === null || value === undefined) return MISSING;
  // Hermes adds a sign to zero even with `exceptZero`.
  const isZero = Math.abs(value) < 0.005;
  // Formats a plain 0 for tiny values, as -0.004 would otherwise come out as -0.
  return numberFormatter(language, {
    maximumFractionDigits: 2,
    ...(signed && !isZero && { signDisplay: 'always' }),
  }).format(isZero ? 0 : value);
}

/** In Persian, isolates the text as left-to-right, so that the unit stays after its number. */
export function progressQuantity(
  value: number | null | undefined,
  unit: string,
  language: FeatureLanguage,
  signed = false,
): string {
  // A missing value keeps its unit, as in "— kg".
  const text = `${progressNumber(value, language, signed)} ${unit}`;
  return language === 'fa' ? `\u2066${text}\u2069` : text;
}

export function progressCount(
  done: number | null | undefined,
  total: number | null | undefined,
  language: FeatureLanguage,
  kind: 'days' | 'sessions',
): string {
  const [first, second] = [progressNumber(done, language), progressNumber(total, language)];
  if (language === 'fa') return `${first} از ${second} ${kind === 'days' ? 'روز ثبت شده' : 'جلسه'}`;
  return `${first} of ${second} ${kind === 'days' ? 'days recorded' : 'sessions'}`;
}

const dayWritten =
  (fields: Intl.DateTimeFormatOptions) =>
  (text: string, language: FeatureLanguage, timeZone: string): string => {
    // Ten characters are a date such as 2024-03-05. It is set to noon UTC and formatted in UTC, so
    // that no time zone can move it to another day.
    const isDay = text.length === 10;
    const moment = new Date(isDay ? `${text}T12:00:00Z` : text);
    // Text that can't be parsed is shown as it is, since formatting an invalid date throws.
    if (Number.isNaN(moment.getTime())) return text;
    const format = (zone: string) => dateFormatter(language, { ...fields, timeZone: zone }).format(moment);
    try {
      // An unknown time zone makes `Intl` throw a RangeError; the timestamp is then shown in UTC.
      return format(isDay ? 'UTC' : timeZone);
    } catch {
      return format('UTC');
    }
  };

/** Formats a date or a timestamp. Only a timestamp is converted to `timeZone`. */
export const progressDate = dayWritten({ day: 'numeric', month: 'short', year: 'numeric' });

/** `progressDate` without the year, for which a chart has no room. */
export const progressChartDate = dayWritten({ day: 'numeric', month: 'short' });

/**
 * Maps the service's states to copy keys. Only `completed` has a key of another name.
 */
const analysisKeys = new Map([
  ['queued', 'queued'],
  ['validating', 'validating'],
  ['analyzing', 'analyzing'],
  ['review_pending', 'review_pending'],
  ['completed', 'completedStatus'],
  ['failed', 'failed'],
] as const);

/**
 * A missing or unknown status gets a general text, so a new state of the service can't leave the
 * label blank.
 */
export const analysisStatus = (status: string | null | undefined, language: FeatureLanguage): string =>
  progressPresentationCopy[language][
    (analysisKeys as ReadonlyMap<string, keyof typeof progressPresentationCopy.fa>).get(status ?? '') ??
      'analysisRecorded'
  ];
