import { inWords } from '@/core/calendar/inWords';
import { formatPersianDateWithWeekday, formatTehranDateTime } from '@/core/calendar/tehranTime';
import { unbroken } from '@/design/text/figureText';

/** A year-month-day date in words; null for what is none. */
export const formatWorkoutDate = (isoDate: string): string | null =>
  inWords(isoDate, (date) => unbroken(formatPersianDateWithWeekday(date)));

/** An instant as the clock in Tehran shows it; null for what is none. */
export const workoutMoment = (instant: string): string | null =>
  inWords(instant, (time) => unbroken(formatTehranDateTime(time)));
