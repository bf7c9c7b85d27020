import { latinDigits } from './digits';

/** Thousands may be grouped. Any other comma could be meant as a decimal point, so such a text is no number. */
const GROUPED = /^[+-]?\d+([,٬]\d{3})+(\.\d*)?$/;
const NUMBER = /^[+-]?(\d+\.?\d*|\.\d+)$/;

/** What was typed in Persian, Arabic or Latin digits, as the service reads it; any other text stays as it is. */
export function plainNumberText(text: string): string {
  const typed = latinDigits(text).replace(/٫/g, '.').trim();
  return GROUPED.test(typed) ? typed.replace(/[,٬]/g, '') : typed;
}

/** The typed number: 0 for an empty text, NaN for one that is no number. */
export function numericValue(text: string): number {
  const typed = plainNumberText(text);
  return typed === '' || NUMBER.test(typed) ? Number(typed) : NaN;
}

/** Whether there can be so much of something that is eaten or taken. */
export const isAmount = (value: number): boolean => Number.isFinite(value) && value > 0;
