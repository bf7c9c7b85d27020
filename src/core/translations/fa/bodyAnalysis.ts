/**
 * Supplies the Persian texts of the body analysis screens and, through its inferred type, the keys
 * that the English group must have. A key added here therefore breaks compilation until the
 * English text exists. It has no `as const`, so each value has the type `string`; with literal
 * types the English texts would have to equal the Persian ones. The texts must keep to Persian
 * digits, punctuation and letters, which a test checks; a percentage is written as a word, since
 * the Latin percent sign is refused.
 */
export const bodyAnalysis = {
  tabs: { overview: 'اسکن و شاخص‌ها', muscles: 'آنالیز عضلات', progress: 'روند و تخصصی' },
  topOverview: {
    title: 'نمای اسکن بدن',
    bodyFatTitle: 'درصد چربی تخمینی',
    bodyFatMethod: 'تخمینی (RFM)',
    bmiTitle: 'BMI',
    bmiCategory: 'شاخص توده بدنی',
    estimateNotice: 'تخمینی بر پایه اندازه‌های بدنی',
    infoTooltipBodyFat: 'تخمین درصد چربی بر اساس فرمول Relative Fat Mass (RFM) از قد و دور کمر.',
    infoTooltipBmi: 'شاخص توده بدنی بر اساس نسبت وزن به مجذور قد. یک برآورد استاندارد و کلی.',
  },
  progressStrip: {
    title: 'روند تغییرات بدن',
    subtitle: 'تغییرات اسکن‌های اخیر',
    singleScanTitle: 'اولین اسکن شما ثبت شد',
    singleScanNotice: 'با ثبت اسکن‌های بعدی در چرخه‌های آینده، روند تغییرات چربی و وزن در این بخش نمایش داده می‌شود.',
    bodyFatChange: 'تغییر درصد چربی',
    weightChange: 'تغییر وزن',
    recentScans: 'اسکن‌های اخیر',
    noChange: 'بدون تغییر',
  },
  indicators: {
    muscleBalance: { message: 'توسعه متوازن گروه‌های عضلانی نسبت به هم.' },
    states: {
      balanced: 'تعادل ظاهری یکنواخت است',
      no_clear_difference: 'تفاوت روشنی دیده نمی‌شود',
      clear_visible_difference: 'تفاوت ظاهری روشنی دیده می‌شود',
    },
  },
  review: {
    provisional: 'این نتیجه تا تکمیل بررسی هر دو متخصص، موقتی است.',
    approved: 'بررسی هر دو متخصص تأیید شده است.',
  },
  disclaimer: {
    title: 'فقط تحلیل رشد قابل‌مشاهده',
    body: 'دوست عزیزم، این بررسی توسط AI انجام شده و ممکنه اشتباه کنه. برای تحلیل تخصصی‌تر منتظر نظر پزشک و مربی بمون.',
  },
};
