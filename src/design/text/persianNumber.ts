import { numberFormatter } from '@/core/calendar/formatters';

/** Persian digits, grouped unless the options say otherwise; «—» for a number that nobody knows. */
export function formatPersianNumber(value: number, options: Intl.NumberFormatOptions = {}): string {
  return Number.isFinite(value) ? numberFormatter('fa-IR', options).format(value) : '—';
}
