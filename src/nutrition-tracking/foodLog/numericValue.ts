import { latinDigits } from '@/core/digits';

/** Thousands may be grouped. Any other comma could be meant as a decimal point, so such a text is no number. */
const GROUPED = /^\d+([,٬]\d{3})+(\.\d*)?$/;

/** The number that a member has typed in Persian, Arabic or Latin digits; NaN for a text that is none. */
export function numericValue(text: string): number {
  const typed = latinDigits(text).replace(/٫/g, '.').trim();
  return Number(GROUPED.test(typed) ? typed.replace(/[,٬]/g, '') : typed);
}

/** Whether an amount can have been eaten. */
export const isAmount = (value: number): boolean => Number.isFinite(value) && value > 0;
