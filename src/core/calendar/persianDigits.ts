const PERSIAN_DIGITS = '۰۱۲۳۴۵۶۷۸۹';

/** Writes the ASCII digits of a number or text in Persian; everything else stays as it is. */
export function toPersianDigits(value: number | string): string {
  return String(value).replace(/[0-9]/g, (digit) => PERSIAN_DIGITS.charAt(Number(digit)));
}

/** Reads Persian digits as ASCII; Arabic-Indic ones stay as they are. */
export function fromPersianDigits(text: string): string {
  return text.replace(/[۰-۹]/g, (digit) => String(PERSIAN_DIGITS.indexOf(digit)));
}
