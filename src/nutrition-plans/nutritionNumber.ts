/*
 * Formats nutrition figures in Persian with at most two decimals.
 */
import { formatPersianNumber } from '@/design/text/persianNumber';

export const formatNutritionNumber = (value: number): string =>
  formatPersianNumber(value, { maximumFractionDigits: 2 });
