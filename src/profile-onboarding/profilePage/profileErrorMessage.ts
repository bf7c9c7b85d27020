/*
 * Turns a failed load or save of the profile into one Persian message.
 */
import { ApiError } from '@/core/errors/apiError';
import { mobileRequestErrorMessage } from '@/shell/connectivity/viewState';
import { refusalMessage } from '../answers/refusedAnswers';

const FALLBACK = 'ذخیره یا دریافت پروفایل انجام نشد. اتصال را بررسی کن و دوباره تلاش کن.';

export function profileErrorMessage(failure: unknown): string {
  // Leaves an ApiError that mentions "profile" to the lookups below, where the fallback comes
  // last.
  if (!(failure instanceof ApiError) && failure instanceof Error && failure.message.includes('profile')) {
    return 'اطلاعات پروفایل در دسترس نیست.';
  }
  return refusalMessage(failure) ?? mobileRequestErrorMessage(failure, FALLBACK);
}
