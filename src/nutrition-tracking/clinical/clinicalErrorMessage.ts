import { ApiError } from '@/core/errors/apiError';
import { mobileRequestErrorMessage } from '@/shell/connectivity/viewState';

/** Returns a Persian message for an error, because the upload checks and the transport throw English ones. */
export function clinicalErrorMessage(
  failure: unknown,
  fallback = 'عملیات پرونده سلامت انجام نشد؛ دوباره تلاش کن.',
): string {
  const text = failure instanceof Error && !(failure instanceof ApiError) ? failure.message : '';
  if (/offline|connection|network/i.test(text)) return 'اتصال اینترنت در دسترس نیست؛ بعداً دوباره تلاش کن.';
  if (/format|size|pixel|orientation|pdf|document/i.test(text)) return 'فرمت یا اندازه پرونده آزمایش مجاز نیست.';
  return mobileRequestErrorMessage(failure, fallback);
}
