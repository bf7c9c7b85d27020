/*
 * Maps an estimate's status, or an error, to the Persian text shown to the member. The functions
 * keep no state: a status goes in and a title, message and confirm flag come out. The two status
 * predicates split the same statuses another way, into those with a result to look at and those
 * worth asking about again. Errors take a separate path, which first sorts local failures by their
 * English wording and leaves the rest to the general request message.
 */
import { agentNetworkMessage } from '@/body-results/bodyResultCopy';
import { inWords } from '@/core/calendar/inWords';
import { formatTehranDate } from '@/core/calendar/tehranTime';
import { ApiError } from '@/core/errors/apiError';
import { mobileRequestErrorMessage } from '@/shell/connectivity/viewState';
import { type FoodPhotoEstimate } from './foodPhotoRecords';

type Presentation = { title: string; message: string; canConfirm: boolean };

/** The texts that the member sees for an estimate's status, and whether the estimate can be confirmed. */
export function photoEstimatePresentation(estimate: FoodPhotoEstimate): Presentation {
  // Null when there is no text for the code; the queued and failed cases then fall back to their
  // own wording. The other cases don't use it.
  const serviceMessage = agentNetworkMessage(estimate.error_code, null, 'nutrition');
  switch (estimate.status) {
    case 'queued':
      return {
        title: 'تحلیل عکس در صف است',
        message: serviceMessage ?? 'می‌توانی از برنامه استفاده کنی؛ نتیجه بعد از آماده شدن نمایش داده می‌شود.',
        canConfirm: false,
      };
    case 'analyzing':
      return {
        title: 'عکس در حال تحلیل است',
        message: 'تحلیل در پس‌زمینه انجام می‌شود؛ لازم نیست در این صفحه بمانی.',
        canConfirm: false,
      };
    case 'failed':
      return {
        title: 'تحلیل عکس ناموفق بود',
        message: serviceMessage ?? 'تحلیل انجام نشد؛ عکس را دوباره ارسال کن.',
        canConfirm: false,
      };
    case 'expired':
      return {
        title: 'مهلت تحلیل تمام شده است',
        message: 'مهلت این نتیجه تمام شده است؛ عکس را دوباره ارسال کن.',
        canConfirm: false,
      };
    case 'deleted':
      return {
        title: 'برآورد حذف شده است',
        message: 'این برآورد دیگر در دسترس نیست.',
        canConfirm: false,
      };
    case 'confirmed':
      return {
        title: 'برآورد ثبت شده است',
        message: 'این نتیجه قبلاً در پیگیری روزانه ثبت شده است.',
        canConfirm: false,
      };
    // Reached by 'estimated' and by any status string not listed above, since the type admits any
    // string. `needs_user_confirmation` changes the wording here, not `canConfirm`.
    default:
      return {
        title: 'برآورد عکس؛ نیازمند بررسی',
        message: estimate.needs_user_confirmation
          ? 'این نتیجه تخمینی است و قبل از ثبت باید آن را بررسی کنی.'
          : 'این نتیجه هنوز تخمینی است و تا تأیید تو نهایی نمی‌شود.',
        canConfirm: true,
      };
  }
}

/**
 * A confirmed estimate still counts, because its items and totals remain worth showing.
 */
export const isPhotoEstimateResult = ({ status }: FoodPhotoEstimate) =>
  status === 'estimated' || status === 'confirmed';

/**
 * Polling depends on this: any status other than these two ends it.
 */
export const isPhotoEstimateRunning = ({ status }: FoodPhotoEstimate) => status === 'queued' || status === 'analyzing';

/** Empty for an invalid timestamp. */
export const formatPhotoHistoryDate = (instant: string): string => inWords(instant, formatTehranDate) ?? '';

/** Returns a Persian message for an error, because the picker and the upload checks throw English ones. */
export function photoErrorMessage(error: unknown): string {
  // The text of an `ApiError` is left out, so a server message that happens to contain "size"
  // can't be taken for a local check. Thrown values that aren't errors give an empty text and
  // match neither pattern.
  const text = error instanceof Error && !(error instanceof ApiError) ? error.message : '';
  // The first match wins: a text with both "denied" and "format" gets the camera message.
  // 'Unsupported food-photo format' falls through to the second pattern.
  if (/permission|denied/i.test(text)) return 'دسترسی دوربین داده نشد یا عکس انتخاب نشد.';
  if (/format|size|pixel|orientation|consent/i.test(text)) {
    return 'فرمت، اندازه یا رضایت عکس برای این عملیات قابل قبول نیست.';
  }
  return mobileRequestErrorMessage(error, 'تخمین عکس انجام نشد؛ ثبت دستی همچنان در دسترس است.');
}
