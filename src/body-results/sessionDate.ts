import { inWords } from '@/core/calendar/inWords';
import { formatTehranDate, formatTehranDateTime } from '@/core/calendar/tehranTime';
import { unbroken } from '@/design/text/figureText';

export const sessionDate = (timestamp: string): string => dateOrText(timestamp, formatTehranDate);
export const sessionDateTime = (timestamp: string): string => dateOrText(timestamp, formatTehranDateTime);

/** Returns an invalid date unchanged, and a dash for a missing one. */
function dateOrText(timestamp: string, format: (timestamp: string) => string): string {
  return unbroken(inWords(timestamp, format) ?? (timestamp || '—'));
}
