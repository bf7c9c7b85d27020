import { latinDigits } from '@/core/digits';

/** How a number field shows what is being typed: «۷۰٫۵» as "70.5". `numericValue` reads what it then holds. */
export const normalizeOnboardingDigits = (text: string): string =>
  latinDigits(text).replace(/٫/g, '.').replace(/٬/g, '');
