import { inWords } from '@/core/calendar/inWords';
import { formatPersianDateWithWeekday, formatTehranDateTime } from '@/core/calendar/tehranTime';
import { unbroken } from '@/design/text/figureText';

/** Formats a YYYY-MM-DD date with its weekday; null if it is invalid. */
export const formatWorkoutDate = (isoDate: string): string | null =>
  inWords(isoDate, (date) => unbroken(formatPersianDateWithWeekday(date)));

/** Formats an ISO timestamp in Tehran time; null if it is invalid. */
export const workoutMoment = (instant: string): string | null =>
  inWords(instant, (time) => unbroken(formatTehranDateTime(time)));
