/*
 * Turns the result of a plan generation into one message and a variant for display. The raw
 * outcome is first reduced to a small set of kinds; the kind selects the main sentence, and known
 * reason codes add further sentences unless the generation succeeded.
 */
import { knownSentences } from '../plans/knownSentences';
import { type NutritionPlanGenerationResult } from '../plans/nutritionPlanRecords';

export type NutritionGenerationOutcome = 'success' | 'safety_blocked' | 'infeasible' | 'price_unavailable' | 'failed';

/**
 * The keys are outcomes as they arrive, the values the kinds used for display. Two keys differ
 * from their kind: 'target_infeasible' joins 'infeasible', and 'live_price_unavailable' becomes
 * 'price_unavailable'.
 */
const outcomes = new Map<string, NutritionGenerationOutcome>([
  ['success', 'success'],
  ['safety_blocked', 'safety_blocked'],
  ['infeasible', 'infeasible'],
  ['target_infeasible', 'infeasible'],
  ['live_price_unavailable', 'price_unavailable'],
]);

/**
 * An outcome without an entry counts as failed, so a new one gets the general failure text until
 * it is added to the map.
 */
export const classifyNutritionGenerationOutcome = (outcome: string): NutritionGenerationOutcome =>
  outcomes.get(outcome) ?? 'failed';

/**
 * The Record type makes the compiler demand a sentence for each kind.
 */
const GENERATION_OUTCOME_MESSAGES: Record<NutritionGenerationOutcome, string> = {
  success: 'برنامه غذایی با اطلاعات فعلی ساخته شد.',
  safety_blocked: 'به دلیل وضعیت ایمنی، ساخت برنامه غذایی فعلاً مسدود است.',
  infeasible: 'با تنظیمات فعلی، برنامه‌ای که همه محدودیت‌ها را رعایت کند پیدا نشد.',
  price_unavailable: 'قیمت مرجع تأییدشده برای ساخت این برنامه در دسترس نیست.',
  failed: 'ساخت برنامه غذایی انجام نشد؛ وضعیت پروفایل و اتصال را بررسی کن.',
};

/**
 * A code without an entry here is left out of the message, so it never reaches the member as raw
 * text.
 */
const GENERATION_REASON_MESSAGES = new Map([
  ['CARBOHYDRATE_MINIMUM_EXCEEDS_CALORIE_BUDGET', 'حداقل کربوهیدرات موردنیاز با کالری هدف فعلی قابل جمع نیست.'],
  ['FLEXIBLE_BUDGET_CAP_EXCEEDED', 'حتی محدوده انعطاف‌پذیر بودجه برای برنامه فعلی کافی نیست.'],
  ['GOAL_RESELECTION_REQUIRED', 'هدف فعلی با شرایط ثبت‌شده قابل برنامه‌ریزی نیست.'],
  ['INSUFFICIENT_PRICE_COVERAGE', 'برای تعداد کافی از مواد غذایی قیمت معتبر در دسترس نیست.'],
  ['NUTRITION_PROFILE_REQUIRED', 'پروفایل تغذیه کامل نیست.'],
  ['PHYSICIAN_MANUAL_PLAN_REQUIRED', 'این شرایط به تنظیم یا بررسی پزشک نیاز دارد.'],
  ['PROTEIN_MINIMUM_EXCEEDS_CALORIE_BUDGET', 'حداقل پروتئین موردنیاز با کالری هدف فعلی قابل جمع نیست.'],
  ['STRUCTURED_EXERCISE_REQUIRED', 'اطلاعات تمرین برای ساخت برنامه کامل نیست.'],
  ['STRICT_BUDGET_EXCEEDED', 'هزینه برنامه از بودجه سخت‌گیرانه بیشتر است.'],
  ['UNSUPPORTED_OR_HARD_BLOCKED', 'ساخت خودکار برنامه با شرایط فعلی مجاز نیست.'],
  ['USER_BUDGET_BELOW_MINIMUM_FEASIBLE', 'با بودجه فعلی برنامه سازگار و شدنی پیدا نشد.'],
]);

/** The result of a generation, with the reasons if no plan was made. */
export function generationMessage({ outcome, reason_codes }: NutritionPlanGenerationResult) {
  const kind = classifyNutritionGenerationOutcome(outcome);
  const reasons = kind === 'success' ? '' : knownSentences(reason_codes, GENERATION_REASON_MESSAGES);
  // 'target_infeasible' with STRICT_BUDGET_EXCEEDED gives the infeasible sentence, a space and the
  // budget sentence, as a warning. Filtering drops empty reasons, which would otherwise leave a
  // trailing space.
  return {
    message: [GENERATION_OUTCOME_MESSAGES[kind], reasons].filter(Boolean).join(' '),
    variant: kind === 'success' ? ('success' as const) : ('warning' as const),
  };
}
