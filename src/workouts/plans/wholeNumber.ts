import { formatPersianNumber } from '@/design/text/persianNumber';

/** Persian digits without groups or fractions: sets, weeks, the number of a day. A dash stands for a missing one. */
export const wholeNumber = (value: number | null | undefined): string =>
  typeof value === 'number' ? formatPersianNumber(value, { maximumFractionDigits: 0, useGrouping: false }) : '—';
