import { formatPersianNumber } from '@/design/text/persianNumber';

/** Persian digits without grouping or fractions, for sets, weeks and day numbers; a dash if the value is missing. */
export const wholeNumber = (value: number | null | undefined): string =>
  typeof value === 'number' ? formatPersianNumber(value, { maximumFractionDigits: 0, useGrouping: false }) : '—';
