import { latinDigits } from '@/core/digits';

/** What a Persian keyboard types into a number field, as a number is written in code: «۷۰٫۵» is "70.5". */
export const normalizeOnboardingDigits = (text: string): string =>
  latinDigits(text).replace(/٫/g, '.').replace(/٬/g, '');
