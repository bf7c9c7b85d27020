/*
 * Formats the timestamp of a ticket or message as a medium date with a short time, in the given
 * language and the resolved time zone.
 */
import { dateFormatter } from '@/core/calendar/formatters';
import { resolvedIanaTimeZone } from '@/core/calendar/tehranTime';
import { type FeatureLanguage } from '../progress/progressTexts';

export function supportTime(timestamp: string, language: FeatureLanguage): string {
  const instant = new Date(timestamp);
  // An unreadable timestamp gives a date whose time is NaN. Formatting it would throw a
  // `RangeError` and break the whole page, so a dash is shown.
  if (Number.isNaN(instant.getTime())) return '—';
  const options = { dateStyle: 'medium', timeStyle: 'short', timeZone: resolvedIanaTimeZone() } as const;
  return dateFormatter(language, options).format(instant);
}
