import { formatPersianNumber } from '@/design/text/persianNumber';

/** At most two fraction digits. */
export const formatNutritionNumber = (value: number): string =>
  formatPersianNumber(value, { maximumFractionDigits: 2 });
