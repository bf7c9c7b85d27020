import { latinDigits } from '@/core/digits';

/** Converts the input of a number field: «۷۰٫۵» becomes "70.5", which `numericValue` can parse. */
export const normalizeOnboardingDigits = (text: string): string =>
  latinDigits(text).replace(/٫/g, '.').replace(/٬/g, '');
