import { toPersianDigits } from '@/core/calendar/persianDigits';
import {
  daysInJalaliMonth,
  isoDateToJalaliParts,
  isoTimestampToTehranJalaliParts,
  isValidJalaliDate,
  type JalaliDateParts,
  jalaliPartsToIsoDate,
  PERSIAN_MONTH_NAMES_FA,
  type TehranJalaliDateTime,
} from '@/core/calendar/tehranTime';

export type JalaliDateField = keyof JalaliDateParts;

/** ISO calendar dates, both inclusive; undefined or an empty string means no limit. */
type DateBounds = { min?: string; max?: string };

const FIRST_YEAR = 1300;
const LAST_YEAR = 1500;

function jalaliPartsOrNull(isoDate: string | undefined): JalaliDateParts | null {
  if (!isoDate) return null;
  try {
    return isoDateToJalaliParts(isoDate);
  } catch {
    return null;
  }
}

export function todayInTehran(): JalaliDateParts {
  const { year, month, day } = isoTimestampToTehranJalaliParts(new Date().toISOString());
  return { year, month, day };
}

/** The date at which the date picker opens: the value, else `min`, else `max`, else today. */
export function datePartsFromIso(value: string | undefined, { min, max }: DateBounds = {}): JalaliDateParts {
  return jalaliPartsOrNull(value) ?? jalaliPartsOrNull(min) ?? jalaliPartsOrNull(max) ?? todayInTehran();
}

export function candidateIsoDate(parts: JalaliDateParts): string | null {
  return isValidJalaliDate(parts) ? jalaliPartsToIsoDate(parts) : null;
}

// ISO dates with four-digit years can be compared as strings.
export function isoDateInRange(isoDate: string, { min, max }: DateBounds): boolean {
  return (!min || isoDate >= min) && (!max || isoDate <= max);
}

/** Changes one part of the date. A day that the new month doesn't have becomes its last day. */
export function withDateField(parts: JalaliDateParts, field: JalaliDateField, value: number): JalaliDateParts {
  const changed = { ...parts, [field]: value };
  if (field === 'day') return changed;
  return { ...changed, day: Math.min(changed.day, daysInJalaliMonth(changed.year, changed.month)) };
}

export function optionValues(field: JalaliDateField, parts: JalaliDateParts, { min, max }: DateBounds): number[] {
  if (field === 'day') return countFrom(1, daysInJalaliMonth(parts.year, parts.month));
  if (field === 'month') return countFrom(1, 12);
  const firstYear = jalaliPartsOrNull(min)?.year;
  const lastYear = jalaliPartsOrNull(max)?.year;
  if (firstYear === undefined && lastYear === undefined) {
    return countFrom(Math.min(FIRST_YEAR, parts.year), Math.max(LAST_YEAR, parts.year));
  }
  return countFrom(firstYear ?? FIRST_YEAR, lastYear ?? LAST_YEAR);
}

/** The days of the date's month. */
export const jalaliDateOptionValues = (parts: JalaliDateParts, min?: string, max?: string): number[] =>
  optionValues('day', parts, { min, max });

function countFrom(first: number, last: number): number[] {
  return Array.from({ length: Math.max(0, last - first + 1) }, (_, index) => first + index);
}

/** Formats a number without grouping, such as a day, a year or an hour. */
export function formatPersianLabelNumber(value: number, digits = 1): string {
  return toPersianDigits(String(value).padStart(digits, '0'));
}

function jalaliDateToDisplay({ year, month, day }: JalaliDateParts): string {
  return `${formatPersianLabelNumber(day)} ${PERSIAN_MONTH_NAMES_FA[month - 1]} ${formatPersianLabelNumber(year)}`;
}

export function formatPersianDateValue(value: string | undefined): string | null {
  const parts = jalaliPartsOrNull(value);
  return parts && jalaliDateToDisplay(parts);
}

export function dateTimePartsToDisplay(parts: TehranJalaliDateTime): string {
  const { hour, minute } = parts;
  return `${jalaliDateToDisplay(parts)} · ${formatPersianLabelNumber(hour, 2)}:${formatPersianLabelNumber(minute, 2)}`;
}
