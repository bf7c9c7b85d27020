import { numberFormatter } from '@/core/calendar/formatters';

/** Formats in Persian digits, grouped unless the options say otherwise; «—» if the number isn't finite. */
export function formatPersianNumber(value: number, options: Intl.NumberFormatOptions = {}): string {
  return Number.isFinite(value) ? numberFormatter('fa-IR', options).format(value) : '—';
}
