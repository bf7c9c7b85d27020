/*
 * Picks which of an exercise's two names to show, and formats counts through
 * `formatPersianNumber`.
 */
import { formatPersianNumber } from '@/design/text/persianNumber';

export function exerciseTitle(nameFa: string, nameEn: string, language: 'fa' | 'en' = 'fa'): string {
  const [first, second] = language === 'en' ? [nameEn, nameFa] : [nameFa, nameEn];
  return first.trim() || second.trim();
}

/**
 * A blank English name gives the Persian one.
 */
export const exerciseSecondaryTitle = (nameFa: string, nameEn: string): string => nameEn.trim() || nameFa;

export const formatExerciseCount = (value: number): string => formatPersianNumber(value);
