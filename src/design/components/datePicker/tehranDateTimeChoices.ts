import {
  isoTimestampToTehranJalaliParts,
  jalaliPartsToIsoDate,
  tehranJalaliDateTimeToIso,
  type TehranJalaliDateTime,
} from '@/core/calendar/tehranTime';
import { dateTimePartsToDisplay, todayInTehran } from './jalaliDateChoices';

/** ISO timestamps, both inclusive. */
type TimestampBounds = { min?: string; max?: string };

function tehranPartsOrNull(timestamp: string | undefined): TehranJalaliDateTime | null {
  if (!timestamp) return null;
  try {
    return isoTimestampToTehranJalaliParts(timestamp);
  } catch {
    return null;
  }
}

/** The time at which the date-time picker opens: the value, else `min`, else `max`, else noon today. */
export function dateTimePartsFromIso(value: string | undefined, { min, max }: TimestampBounds): TehranJalaliDateTime {
  return (
    tehranPartsOrNull(value) ??
    tehranPartsOrNull(min) ??
    tehranPartsOrNull(max) ?? { ...todayInTehran(), hour: 12, minute: 0 }
  );
}

export function formatPersianDateTimeValue(value: string | undefined): string | null {
  const parts = tehranPartsOrNull(value);
  return parts && dateTimePartsToDisplay(parts);
}

/** Returns the bound's date in Tehran, for `JalaliDateFields`. */
export function timestampBoundaryToDate(bound: string | undefined): string | undefined {
  const parts = tehranPartsOrNull(bound);
  return parts ? jalaliPartsToIsoDate(parts) : undefined;
}

export function timestampInRange(timestamp: string, { min, max }: TimestampBounds): boolean {
  const instant = Date.parse(timestamp);
  if (Number.isNaN(instant)) return false;
  return (min === undefined || instant >= Date.parse(min)) && (max === undefined || instant <= Date.parse(max));
}

/** The chosen time in UTC, or null if a clock change in Tehran skipped it. */
export function chosenTimestamp(choice: TehranJalaliDateTime): string | null {
  try {
    return tehranJalaliDateTimeToIso(choice);
  } catch {
    return null;
  }
}
