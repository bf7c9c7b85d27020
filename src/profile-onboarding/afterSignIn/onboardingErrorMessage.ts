/*
 * Turns any thrown value into the text the member reads, trying specific wordings before the
 * general one.
 */
import { ApiError } from '@/core/errors/apiError';
import { mobileRequestErrorMessage } from '@/shell/connectivity/viewState';
import { refusalMessage } from '../answers/refusedAnswers';

export function onboardingErrorMessage(error: unknown): string {
  if (error instanceof ApiError) {
    return refusalMessage(error) ?? mobileRequestErrorMessage(error, 'ارتباط با سرور برقرار نشد.');
  }
  const reason = error instanceof Error ? error.message : '';
  // Matches part of the message, case included, so rewording these errors where they are thrown
  // would send them to the general text below.
  if (reason.includes('Structured exercise')) return 'اطلاعات فعالیت را کامل کن.';
  if (reason.includes('incomplete')) return 'پاسخ‌ها را کامل کن و دوباره تلاش کن.';
  return mobileRequestErrorMessage(error, 'ارتباط با سرور برقرار نشد. اتصال را بررسی کن و دوباره تلاش کن.');
}
