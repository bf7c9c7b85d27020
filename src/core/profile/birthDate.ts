/**
 * Checks a birth date against the allowed ages and gives the earliest and latest date for a date
 * field. Both work in UTC, so the result doesn't depend on the time zone of the device.
 */
export const PROFILE_MIN_AGE = 18;
export const PROFILE_MAX_AGE = 100;

export function birthDateProblem(birthDate: string, now: Date): 'birthDateInvalid' | 'ageRange' | null {
  const [, year, month, day] = (/^(\d{4})-(\d{2})-(\d{2})$/.exec(birthDate) ?? []).map(Number);
  // The regular expression accepts any two digits, so month 13, day 0 and 30 February are caught
  // here. Text that doesn't match leaves all three parts undefined.
  if (!year || !month || !day || day > daysInMonth(year, month) || month > 12) return 'birthDateInvalid';
  const age = ageInYears(birthDate, now);
  return age < PROFILE_MIN_AGE || age > PROFILE_MAX_AGE ? 'ageRange' : null;
}

/** Expects the birth date as year-month-day, and counts in UTC. */
export function ageInYears(birthDate: string, now: Date): number {
  const [year = NaN, ...birthday] = birthDate.split('-').map(Number);
  const [month = NaN, day = NaN] = birthday;
  const [thisMonth, today] = [now.getUTCMonth() + 1, now.getUTCDate()];
  const isBeforeBirthday = thisMonth < month || (thisMonth === month && today < day);
  return now.getUTCFullYear() - year - (isBeforeBirthday ? 1 : 0);
}

/**
 * Day 0 of the following month is the last day of this one: `month` counts from 1 but `Date.UTC`
 * from 0, so (2024, 2) gives 29.
 */
const daysInMonth = (year: number, month: number) => new Date(Date.UTC(year, month, 0)).getUTCDate();

export function getProfileBirthDateBounds(now: Date): { min: string; max: string } {
  const [month, today] = [now.getUTCMonth() + 1, now.getUTCDate()];
  const yearsAgo = (years: number) => {
    const year = now.getUTCFullYear() - years;
    // On 29 February 2024, 18 years earlier gives 2006-02-28, because 2006 has no 29 February.
    const day = Math.min(today, daysInMonth(year, month));
    return [String(year).padStart(4, '0'), ...[month, day].map((part) => String(part).padStart(2, '0'))].join('-');
  };
  return { min: yearsAgo(PROFILE_MAX_AGE), max: yearsAgo(PROFILE_MIN_AGE) };
}
