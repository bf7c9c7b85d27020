import { type ErrorCatalogEntry } from '../ErrorCatalogEntry';

/** Errors in taking the body photos and analysing them. */
export const bodyAnalysisErrors = {
  BODY_PHOTO_INVALID: {
    title: { fa: 'این عکس برای تحلیل مناسب نیست', en: 'Photo does not suit the analysis' },
    message: {
      fa: 'بدن در این عکس کامل یا واضح دیده نمی‌شود. در نور خوب بایستید و دوباره عکس بگیرید.',
      en: 'The body is not fully or clearly visible in this photo. Stand in good light and take it again.',
    },
  },
  BODY_PHOTO_SESSION_NOT_FOUND: {
    title: { fa: 'جلسه عکس پیدا نشد', en: 'Photo session not found' },
    message: {
      fa: 'این جلسه عکس دیگر در دسترس نیست. هر وقت آماده بودید، جلسه تازه‌ای شروع کنید.',
      en: 'This photo session is no longer available. Start a new one whenever you are ready.',
    },
  },
  BODY_PHOTO_SESSION_STATE_INVALID: {
    title: { fa: 'این جلسه عکس بسته شده است', en: 'Photo session is closed' },
    message: {
      fa: 'به این جلسه دیگر عکسی اضافه نمی‌شود. برای عکس‌های تازه، جلسه دیگری شروع کنید.',
      en: 'No more photos can be added to this session. Start another one for new photos.',
    },
  },
  BODY_ANALYSIS_NOT_FOUND: {
    title: { fa: 'تحلیل بدن پیدا نشد', en: 'Body analysis not found' },
    message: {
      fa: 'تحلیل این جلسه عکس پیدا نشد. جلسه دیگری را از فهرست باز کنید.',
      en: 'The analysis of this photo session was not found. Open another session from the list.',
    },
  },
  BODY_ANALYSIS_NOT_READY: {
    title: { fa: 'تحلیل بدن هنوز آماده نیست', en: 'Body analysis is not ready' },
    message: {
      fa: 'عکس‌های شما در حال تحلیل است و نتیجه هنوز نرسیده است. چند دقیقه دیگر سر بزنید.',
      en: 'Your photos are being analyzed and the result has not arrived yet. Come back in a few minutes.',
    },
  },
  BODY_ANALYSIS_PROVIDER_UNAVAILABLE: {
    title: { fa: 'تحلیل بدن موقتاً در دسترس نیست', en: 'Body Analysis provider unavailable' },
    message: {
      fa: 'تحلیل بدن فعلاً در دسترس نیست. بعداً دوباره تلاش کنید.',
      en: 'Body analysis is temporarily unavailable. Try again later.',
    },
    action: { fa: 'دوباره تلاش کنید', en: 'Try again' },
    audiences: {
      admin: {
        message: {
          fa: 'سرویس ارائه‌دهنده تحلیل بدن در دسترس نیست.',
          en: 'The Body Analysis provider is unavailable.',
        },
      },
    },
  },
  BODY_ANALYSIS_STATE_INVALID: {
    title: { fa: 'این تحلیل فعلاً تغییر نمی‌کند', en: 'Analysis cannot change now' },
    message: {
      fa: 'این کار در مرحله فعلی تحلیل ممکن نیست. صفحه را دوباره باز کنید تا ببینید تحلیل به کجا رسیده است.',
      en: 'This is not possible at the current stage of the analysis. Open the page again to see where it stands.',
    },
  },
  MEASUREMENT_CONFIRMATION_REQUIRED: {
    title: { fa: 'اندازه‌ها را تأیید کنید', en: 'Confirm your measurements' },
    message: {
      fa: 'پیش از گرفتن عکس باید بدانیم قد و وزن ثبت‌شده هنوز درست است. آن‌ها را مرور و تأیید کنید.',
      en: 'Before you take photos we need to know that your recorded height and weight still hold. Review and confirm them.',
    },
  },
  missing_body_analysis_inputs: {
    title: { fa: 'اطلاعات تحلیل کامل نیست', en: 'Details for the analysis are missing' },
    message: {
      fa: 'برای تحلیل بدن، قد، وزن، سن و جنسیت لازم است. بخش‌های خالی را در پروفایل پر کنید.',
      en: 'A body analysis needs your height, weight, age and sex. Fill in the missing ones in your profile.',
    },
  },
  measurement_confirmation_required: {
    title: { fa: 'اندازه‌های امروز تأیید نشده است', en: 'Measurements are not confirmed' },
    message: {
      fa: 'تحلیل با اندازه‌های همین امروز دقیق می‌شود. اندازه‌ها را تأیید کنید تا تحلیل شروع شود.',
      en: 'The analysis is only as accurate as your measurements. Confirm them for today and it will begin.',
    },
  },
  BODY_PHOTO_SUBMISSION_INCOMPLETE: {
    title: { fa: 'یکی از عکس‌ها کم است', en: 'A photo is missing' },
    message: {
      fa: 'تحلیل به سه عکس روبه‌رو، نیم‌رخ و پشت نیاز دارد. عکس باقی‌مانده را بگیرید و دوباره بفرستید.',
      en: 'The analysis needs three photos: front, side and back. Take the missing one and send them again.',
    },
  },
} satisfies Record<string, ErrorCatalogEntry>;
