import { withDirectionMark } from './direction';
import { formatPersianNumber } from './persianNumber';

const NO_BREAK_SPACE = '\u00a0';
const LEFT_TO_RIGHT_ISOLATE = '\u2066';
const POP_DIRECTIONAL_ISOLATE = '\u2069';
const ZERO_WIDTH_SPACE = '\u200b';

export type FigureOptions = Pick<Intl.NumberFormatOptions, 'maximumFractionDigits' | 'minimumFractionDigits'> & {
  /** "kg", "٪", "گرم" … */
  unit?: string;
  /** Also shows a plus sign, for differences. */
  signed?: boolean;
};

/**
 * Formats a figure for a Persian sentence: sign, digits and unit keep their order and stay on one line. Strings such as
 * "۸–۱۲" are taken as they are; a missing value becomes a dash.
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
    ? isolated(figure) + NO_BREAK_SPACE + unbroken(unit)
    : isolated(figure + NO_BREAK_SPACE + unbroken(unit));
}

/** Keeps a text on one line, such as a date or a name with its number. */
export function unbroken(text: string): string {
  return text.replaceAll(' ', NO_BREAK_SPACE);
}

/** Joins facts with dots and skips empty ones. Where the text wraps, no line begins with a dot. */
export function dottedFacts(facts: readonly (string | null | undefined | false)[]): string {
  return withDirectionMark(facts.filter(Boolean).join(`${NO_BREAK_SPACE}· `));
}

/** Lets an e-mail address wrap at "@" and ".", but not within a word. */
export function wrappingAddress(address: string): string {
  return address.replaceAll('@', `@${ZERO_WIDTH_SPACE}`).replaceAll('.', `${ZERO_WIDTH_SPACE}.`);
}

function signedNumber(value: number, signed: boolean, format: Intl.NumberFormatOptions) {
  const digits = formatPersianNumber(Math.abs(value), format);
  const isZero = !/[۱-۹]/.test(digits);
  if (isZero) return digits;
  if (value < 0) return `−${digits}`;
  return signed ? `+${digits}` : digits;
}

/** Keeps left-to-right text, such as digits with a Latin unit, from being reordered inside a Persian sentence. */
export function isolated(text: string): string {
  return LEFT_TO_RIGHT_ISOLATE + text + POP_DIRECTIONAL_ISOLATE;
}
