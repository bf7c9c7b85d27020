import { latinDigits } from '@/core/digits';

/** Thousands may be grouped. Any other comma could be meant as a decimal point, so such a text is no number. */
const GROUPED = /^\d+([,٬]\d{3})+(\.\d*)?$/;

/** What was typed in Persian, Arabic or Latin digits, as the service reads it; any other text stays as it is. */
export function plainNumberText(text: string): string {
  const typed = latinDigits(text).replace(/٫/g, '.').trim();
  return GROUPED.test(typed) ? typed.replace(/[,٬]/g, '') : typed;
}

/** The typed number; NaN for a text that is none. */
export const numericValue = (text: string): number => Number(plainNumberText(text));

/** Whether an amount can have been eaten. */
export const isAmount = (value: number): boolean => Number.isFinite(value) && value > 0;
