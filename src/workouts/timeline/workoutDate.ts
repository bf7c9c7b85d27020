import { formatPersianDateWithWeekday } from '@/core/calendar/tehranTime';
import { unbroken } from '@/design/text/figureText';

/** A year-month-day date in words; null for what is none. */
export function formatWorkoutDate(isoDate: string): string | null {
  try {
    return unbroken(formatPersianDateWithWeekday(isoDate));
  } catch {
    return null;
  }
}
