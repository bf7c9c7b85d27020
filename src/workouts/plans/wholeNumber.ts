import { formatPersianNumber } from '@/design/text/persianNumber';

/** Persian digits without groups or fractions: sets, weeks, the number of a day. */
export const wholeNumber = (value: number): string =>
  formatPersianNumber(value, { maximumFractionDigits: 0, useGrouping: false });
