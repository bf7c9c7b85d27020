import { numberFormatter } from '@/core/calendar/formatters';

/** Persian digits, grouped unless the options say otherwise. */
export function formatPersianNumber(value: number, options: Intl.NumberFormatOptions = {}): string {
  return numberFormatter('fa-IR', options).format(value);
}
