import { withDirectionMark } from './direction';
import { formatPersianNumber } from './persianNumber';

const HARD_SPACE = '\u00a0';
const LEFT_TO_RIGHT_ISOLATE = '\u2066';
const END_OF_ISOLATE = '\u2069';
const LINE_MAY_END = '\u200b';

export type FigureOptions = Pick<Intl.NumberFormatOptions, 'maximumFractionDigits' | 'minimumFractionDigits'> & {
  /** "kg", "٪", "گرم" … */
  unit?: string;
  /** Writes the plus sign of a change too. */
  signed?: boolean;
};

/**
 * A figure for the middle of a Persian sentence: sign, digits and unit keep their order and stay on one line. A text is
 * taken as it stands ("۸–۱۲"), and a dash stands for what nobody knows.
 */
export function figureText(
  value: number | string | null | undefined,
  { unit, signed = false, ...format }: FigureOptions = {},
): string {
  if (value === null || value === undefined) return '—';
  if (typeof value === 'string' && !unit) return value;
  const figure = typeof value === 'string' ? value : signedNumber(value, signed, format);
  if (!unit) return isolated(figure);
  if (/^[%٪]/.test(unit)) return isolated(figure + unit);
  // A Persian unit is read from right to left like the sentence, a Latin one from left to right like the digits.
  const isPersianUnit = /[ء-ی]/.test(unit);
  return isPersianUnit
    ? isolated(figure) + HARD_SPACE + unbroken(unit)
    : isolated(figure + HARD_SPACE + unbroken(unit));
}

/** Stays on one line: a date, a name with its number. */
export function unbroken(text: string): string {
  return text.replaceAll(' ', HARD_SPACE);
}

/** Facts in one line with dots between; where it wraps, no line begins with a dot. Empty ones are left out. */
export function dottedFacts(facts: readonly (string | null | undefined | false)[]): string {
  return withDirectionMark(facts.filter(Boolean).join(`${HARD_SPACE}· `));
}

/** An e-mail address that may wrap at its signs, but not within a word. */
export function wrappingAddress(address: string): string {
  return address.replaceAll('@', `@${LINE_MAY_END}`).replaceAll('.', `${LINE_MAY_END}.`);
}

function signedNumber(value: number, signed: boolean, format: Intl.NumberFormatOptions) {
  const digits = formatPersianNumber(Math.abs(value), format);
  const isZero = !/[۱-۹]/.test(digits);
  if (isZero) return digits;
  if (value < 0) return `−${digits}`;
  return signed ? `+${digits}` : digits;
}

/** For what is read from left to right in a Persian text and would turn round there: digits with a Latin unit. */
export function isolated(text: string): string {
  return LEFT_TO_RIGHT_ISOLATE + text + END_OF_ISOLATE;
}
