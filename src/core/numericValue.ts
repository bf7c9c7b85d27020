import { latinDigits } from './digits';

/** Commas may group thousands. Any other comma might be meant as a decimal point, so the text is invalid. */
const GROUPED = /^[+-]?\d+([,٬]\d{3})+(\.\d*)?$/;
const NUMBER = /^[+-]?(\d+\.?\d*|\.\d+)$/;

/** Converts a typed number to ASCII digits without grouping, as the service expects it. Doesn't validate it. */
export function plainNumberText(text: string): string {
  const typed = latinDigits(text).replace(/٫/g, '.').trim();
  return GROUPED.test(typed) ? typed.replace(/[,٬]/g, '') : typed;
}

/** Returns 0 for an empty text and NaN for an invalid one. */
export function numericValue(text: string): number {
  const typed = plainNumberText(text);
  return typed === '' || NUMBER.test(typed) ? Number(typed) : NaN;
}

export const isAmount = (value: number): boolean => Number.isFinite(value) && value > 0;
