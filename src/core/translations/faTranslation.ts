/*
 * Assembles the Persian dictionary, which is both the source of the Persian texts and the model
 * for the other language. `TranslationResource` is derived from this object with `typeof`, and the
 * English dictionary is checked against that type. The execution guide of a workout plan also
 * reads its Persian tips from here, and uses them unless English is asked for.
 */
import { bodyAnalysis } from './fa/bodyAnalysis';
import { bodyPhotos } from './fa/bodyPhotos';
import { onboarding } from './fa/onboarding';
import { signIn } from './fa/signIn';

/**
 * Leave this without a type annotation: `TranslationResource` is inferred from it, so annotating
 * it with that type would be circular. Removing a key here also removes the demand for it in
 * English.
 */
export const faTranslation = {
  translation: {
    ...signIn,
    onboarding,
    bodyPhotos,
    bodyAnalysis,
    workoutPlan: {
      guidance: {
        form: 'هر تکرار را آرام و با فرم کنترل‌شده اجرا کن.',
        warmup: 'بدن را گرم کن؛ پیش از ست‌های اصلی، ست‌های سبک را با افزایش تدریجی وزنه انجام بده.',
        rir: 'RIR یعنی تکرار باقی‌مانده؛ RIR 1 یعنی حدود یک تکرار دیگر با فرم صحیح در توانت باقی مانده.',
        load: 'وزنه را طوری انتخاب کن که تکرارهای هدف را با RIR مشخص‌شده کنار حرکت انجام بدهی.',
        progress:
          'برای حرکات با وزنه، اول تکرارها، بعد وزنه: وقتی دو جلسه همهٔ ست‌ها به بالای بازهٔ تکرار با فرم صحیح و RIR هدف رسیدند، کوچک‌ترین افزایش وزنه را اعمال کن.',
        recovery: 'خواب کافی، تغذیه و ریکاوری را به اندازهٔ تمرین جدی بگیر.',
        pain: 'در درد تیز یا غیرعادی توقف کن.',
        bodyweight:
          'برای حرکات وزن بدن، نوعی را انتخاب کن که RIR هدف حفظ شود؛ پس از تسلط بر بالای بازهٔ تکرار با فرم صحیح، نوع سخت‌تر را انتخاب کن.',
      },
    },
  },
};
