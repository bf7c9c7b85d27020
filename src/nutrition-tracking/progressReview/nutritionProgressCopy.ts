/**
 * Holds the Persian and English text for each outcome of a progress review. The keys of this table
 * also define the status type and the runtime check, so the three can't drift apart. The API
 * client uses the check on every review reply before the reply gets its type, which is what lets
 * the text lookup index the table without a fallback.
 */
const sentences = {
  insufficient_data: {
    fa: 'برای تصمیم‌گیری داده کافی نداریم. حداقل ۱۴ روز کامل ثبت تغذیه و ۴ روز اندازه‌گیری وزن در دو نیمهٔ بازه، با فاصلهٔ حداقل ۱۴ روز لازم است؛ آخرین وزن باید مربوط به هفتهٔ اخیر باشد.',
    en: 'Not enough data: record at least 14 complete nutrition days and weigh on four distinct days across both halves, spanning at least 14 days, with a measurement in the last week.',
  },
  continue: {
    fa: 'فعلاً برنامه را ادامه بده. روند مشاهده‌شده نیاز به تغییر خودکار هدف نشان نمی‌دهد.',
    en: 'Continue the plan. The observed trend does not indicate an automatic target change.',
  },
  improve_adherence: {
    fa: 'ابتدا رعایت برنامه و کامل‌بودن ثبت‌ها را بررسی کن؛ کاهش یا افزایش هدف فعلاً پیشنهاد نمی‌شود.',
    en: 'Review adherence and complete your records first; a target adjustment is not proposed yet.',
  },
  adjustment_available: {
    fa: 'با توجه به روند وزن و ثبت‌های تغذیه، یک اصلاح کوچک در هدف پیشنهاد می‌شود. تا تأیید تو چیزی تغییر نمی‌کند.',
    en: 'Your weight trend and nutrition records support a small target adjustment. Nothing changes until you confirm.',
  },
  specialist_review: {
    fa: 'این تغییر به بررسی متخصص نیاز دارد؛ از بخش نظارت پزشک یا گفت‌وگوی برنامه پیگیری کن.',
    en: 'This change needs specialist review. Use doctor supervision or the program conversation.',
  },
  cooldown: {
    fa: 'برای بازبینی بعدی، حداقل هفت روز از آخرین تغییر هدف بگذرد.',
    en: 'Allow at least seven days after the last target change before reviewing again.',
  },
  new_plan_required: {
    fa: 'هدف تغذیه تغییر کرده است؛ برنامه‌ای با هدف فعلی دریافت کن و شروع آن را تأیید کن.',
    en: 'Targets have changed; request a plan with current targets and confirm its start.',
  },
};

/**
 * Derived from the table: adding a key there also makes the client accept that status, and
 * removing one makes it refuse the whole review reply.
 */
export type NutritionProgressStatus = keyof typeof sentences;

/**
 * Looks at own keys only. With `in`, an inherited name such as 'toString' would pass, and the
 * lookup of its text would then give undefined.
 */
export const isNutritionProgressStatus = (status: unknown): status is NutritionProgressStatus =>
  typeof status === 'string' && Object.hasOwn(sentences, status);

/** The result of a progress review, as text. */
export const nutritionProgressCopy = (status: NutritionProgressStatus, isEnglish: boolean): string =>
  sentences[status][isEnglish ? 'en' : 'fa'];
