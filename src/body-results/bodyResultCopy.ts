/*
 * Turns the codes and numbers of an analysis result into Persian texts and display values. Most
 * texts come from lookup tables, and codes that a table lacks get a fallback, so a new code from
 * the service doesn't break the page. The functions keep no state and can be called in any order.
 */
import { ApiError } from '@/core/errors/apiError';
import { resolveAppError } from '@/core/errors/resolveAppError';
import { bodyAnalysisCopy } from '@/body-capture/bodyPhotoCopy';
import {
  type BodyAnalysisExperienceResult,
  type BodyIndicator,
  type BodyRegion,
} from '@/body-capture/session/bodyPhotoRecords';
import { type AppIconName } from '@/design/components/AppIcon';

/**
 * Also has names for findings that aren't areas of the map, such as `symmetry`.
 */
const areaLabels = new Map([
  ['shoulders', 'سرشانه'],
  ['chest', 'سینه'],
  ['back', 'پشت'],
  ['lats', 'زیربغل'],
  ['arms', 'بازوها'],
  ['forearms', 'ساعد'],
  ['waist_midsection', 'کمر و میان‌تنه'],
  ['glutes', 'باسن'],
  ['quads', 'چهارسر ران'],
  ['hamstrings', 'پشت پا'],
  ['calves', 'ساق'],
  ['symmetry', 'تقارن قابل‌مشاهده'],
  ['visible_alignment_or_posture', 'راستای قابل‌مشاهده بدن'],
]);

export const bodyAreaLabel = (area: string): string => areaLabels.get(area) ?? 'ناحیه بدن';

/**
 * The `label` is a short tag and the `insight` a full sentence, in which `{{area}}` stands for the
 * area's name. The key `balanced` must stay, because `bodyRegionInsight` falls back to it.
 */
const classifications = new Map([
  ['stronger', { label: 'نقطهٔ قوت ظاهری', insight: '{{area}} خوب جلو افتاده و فعلاً جزو اولویت‌های اصلیت نیست.' }],
  [
    'balanced',
    {
      label: 'متعادل در این نماها',
      insight: '{{area}} نسبت به بقیه بدنت متعادله؛ فعلاً مشکل واضحی اینجا دیده نمی‌شه.',
    },
  ],
  [
    'room_to_grow',
    { label: 'جا برای رشد', insight: '{{area}} بد نیست، ولی نسبت به قسمت‌های قوی‌تر بدنت جا برای رشد داره.' },
  ],
  [
    'primary_priority',
    {
      label: 'ناحیهٔ اولویت‌دار',
      insight: '{{area}} نسبت به بقیه بدنت عقب‌تره و بهتره فعلاً بیشتر روش کار کنی.',
    },
  ],
  [
    'not_assessable',
    {
      label: 'قابل ارزیابی نیست',
      insight: 'این قسمت توی عکس‌ها به اندازهٔ کافی واضح نیست؛ روش نظر قطعی نمی‌دم.',
    },
  ],
]);

/**
 * Unlike `bodyRegionInsight`, this gives an empty text for an unknown classification and not that
 * of `balanced`.
 */
export const bodyRegionClassificationLabel = (classification: string): string =>
  classifications.get(classification)?.label ?? '';

export function bodyRegionInsight({
  area,
  display_classification,
}: Pick<BodyRegion, 'area' | 'display_classification'>): string {
  const { insight } = classifications.get(display_classification) ?? classifications.get('balanced')!;
  // Replaces the first placeholder, so a template may have one at most. The text for
  // `not_assessable` has none and is returned as it is.
  return insight.replace('{{area}}', bodyAreaLabel(area));
}

const goalLabels = new Map([
  ['lose_weight', 'کاهش وزن'],
  ['gain_weight', 'افزایش وزن'],
  ['fat_loss', 'کاهش چربی'],
  ['build_muscle', 'عضله‌سازی'],
  ['body_recomposition', 'بازترکیب بدنی'],
  ['strength', 'قدرت'],
  ['improve_fitness', 'بهبود آمادگی'],
  ['maintain_weight', 'حفظ وزن'],
]);

const firstLooks = new Map([
  ['body_analysis.first_impression.primary_priority', '{{areas}} نسبت به بقیه بدنت عقب‌ترن.'],
  ['body_analysis.first_impression.room_to_grow', '{{areas}} نسبت به قسمت‌های قوی‌تر بدنت جا برای رشد دارن.'],
  ['body_analysis.first_impression.visible_strengths', '{{areas}} فعلاً خوب جلو افتادن.'],
  ['body_analysis.first_impression.balanced', 'فعلاً تفاوت واضحی بین ناحیه‌های بدنت دیده نمی‌شه.'],
]);

const areaList = (areas: readonly string[]) => areas.map(bodyAreaLabel).join('، ');

/** The texts for the first impression and the recommended direction. */
export type BodyAnalysisExperienceCopy = { firstLookTitle: string; firstLook: string; route: string };

export function buildBodyAnalysisExperienceCopy(result: BodyAnalysisExperienceResult): BodyAnalysisExperienceCopy {
  const { message_key, parameters } = result.first_impression;
  const { areas } = parameters;
  // The parameters aren't trusted to have a certain shape: entries that aren't strings are
  // dropped, and without an array a general phrase stands in. For ['chest', 7, 'lats'] the text
  // names the chest and the lats.
  const named = Array.isArray(areas)
    ? areaList(areas.filter((area): area is string => typeof area === 'string'))
    : 'این ناحیه‌ها';
  const firstLook = firstLooks.get(message_key) ?? 'این نتیجه هنوز در دسترس نیست.';
  return { firstLookTitle: 'نگاه اول', firstLook: firstLook.replace('{{areas}}', named), route: routeOf(result) };
}

/**
 * The first reason code decides. The two codes about body mass return a fixed text before goal and
 * regions are looked at; an unknown code or an empty list leads to the ordinary text at the end.
 */
function routeOf({ direction, regions }: BodyAnalysisExperienceResult): string {
  const [reason] = direction.reason_codes;
  if (reason === 'low_body_mass_gain_priority') {
    return 'با وزن فعلیت، اول بهتره یه مقدار وزن و حجم بگیری؛ بعد روی جزئیات عضلات کار کنیم.';
  }
  if (reason === 'high_body_mass_reduction_priority') {
    return 'با وزن و اندازه‌های فعلیت، اولویت اولت بهتره کاهش وزن باشه؛ بعد عضلات عقب‌تر رو هدف می‌گیریم.';
  }
  // A missing goal is looked up as an empty string, which isn't in the table, so it gets the same
  // fallback as an unknown goal.
  const goal = goalLabels.get(direction.goal ?? '') ?? 'در دسترس نیست';
  if (reason === 'legacy_goal_requires_confirmation') {
    return `مسیر فعلیت برای ${goal} ذخیره شده؛ قبل از ساخت برنامهٔ بعدی تأییدش می‌کنیم.`;
  }
  // Takes the first three weaker areas in the order of the result. `focusRegions` puts priorities
  // first, so the two can name different areas for the same result.
  const focus = regions
    .filter(({ display_classification: kind }) => kind === 'primary_priority' || kind === 'room_to_grow')
    .slice(0, 3)
    .map(({ area }) => area);
  return focus.length === 0
    ? `مسیر فعلیت برای ${goal} منطقیه؛ فعلاً همین مسیر رو ادامه می‌دیم.`
    : `مسیر فعلیت برای ${goal} منطقیه؛ تمرکز اصلی رو می‌ذاریم روی ${areaList(focus)}.`;
}

export type BodyIndicatorSummaryItem = {
  id: 'muscle_balance' | 'visible_symmetry' | 'upper_lower_balance';
  title: string;
  subtitle: string;
  /** Not shown if empty. */
  caption: string;
  icon: AppIconName;
  tone: 'aqua' | 'blue' | 'amber';
  /**
   * From 0 to 100, or null if there is no usable score.
   */
  score: number | null;
};

const { muscleBalance, states } = bodyAnalysisCopy.indicators;

/**
 * Captions for the symmetry and the upper-lower balance, by status. The muscle balance gets its
 * caption from its score.
 */
const statusCaptions = new Map([
  ['balanced', states.balanced],
  ['no_clear_difference', states.no_clear_difference],
  ['needs_improvement', 'نیازمند بهبود'],
  ['asymmetrical', states.clear_visible_difference],
]);

/**
 * Rejects missing values, NaN and infinity, and moves other numbers into the range: 130 becomes
 * 100 and -5 becomes 0.
 */
function scoreOf(indicator: BodyIndicator | null | undefined): number | null {
  const score = indicator?.score_percent;
  return typeof score === 'number' && Number.isFinite(score) ? Math.min(100, Math.max(0, score)) : null;
}

export function buildBodyIndicatorSummary({ indicators }: BodyAnalysisExperienceResult): BodyIndicatorSummaryItem[] {
  // `body_shape` is used if `muscle_balance` is null or undefined. A `muscle_balance` that is
  // there without a usable score still wins, and the result is null.
  const balance = scoreOf(indicators.muscle_balance ?? indicators.body_shape);
  const { visible_symmetry: symmetry, upper_lower_balance: halves } = indicators;
  // The three items are returned in this order even if the result lacks their indicators; a
  // missing one has a null score.
  return [
    {
      id: 'muscle_balance',
      title: 'تناسب عضلات',
      subtitle: muscleBalance.message,
      caption: balance !== null && balance >= 80 ? states.balanced : '',
      icon: 'training',
      tone: 'aqua',
      score: balance,
    },
    {
      id: 'visible_symmetry',
      title: 'تقارن بصری',
      subtitle: 'هماهنگی و تقارن مطلوب',
      caption: statusCaptions.get(symmetry?.status ?? '') ?? 'هماهنگی و تقارن مطلوب',
      icon: 'bodyAnalysis',
      tone: 'blue',
      score: scoreOf(symmetry),
    },
    {
      id: 'upper_lower_balance',
      title: 'تناسب بالاتنه و پایین‌تنه',
      subtitle: 'توازن بالا و پایین‌تنه',
      caption: statusCaptions.get(halves?.status ?? '') ?? 'توازن ساختاری بدن',
      icon: 'target',
      tone: 'amber',
      score: scoreOf(halves),
    },
  ];
}

/**
 * Refuses NaN and infinity as well as null, so the comparisons and divisions below work with real
 * numbers.
 */
const isNumber = (value: number | null): value is number => value !== null && Number.isFinite(value);

export function bodyBmiLabel(bmi: number | null): string {
  if (!isNumber(bmi)) return 'ثبت نشده';
  // The checks run upwards and rely on each other: a value that gets past one is at or above its
  // limit, so 18.5 is already normal and 25 already above it.
  if (bmi < 18.5) return 'کمتر از محدوده نرمال';
  if (bmi < 25) return 'محدوده نرمال';
  return bmi < 30 ? 'بالاتر از محدوده نرمال' : 'بالاتر از محدوده معمول';
}

/** The position of a value between `lower` and `upper`, from 0 to 1. */
export function bodyMetricProgress(value: number | null, lower: number, upper: number): number {
  // An empty or reversed range gives 0, which also rules out a division by zero. Otherwise 22.5
  // between 10 and 35 is 12.5 / 25 = 0.5, and values outside the range end up at 0 or 1.
  if (!isNumber(value) || upper <= lower) return 0;
  return Math.min(1, Math.max(0, (value - lower) / (upper - lower)));
}

/** The message if the service could not reach its AI; null for any other error. */
export function agentNetworkMessage(
  errorCode: string | null | undefined,
  detail: string | null | undefined,
  context: 'nutrition' | 'body_analysis',
): string | null {
  if (errorCode === 'agent_network_unavailable') {
    // Builds an error with this code just to get its text from `resolveAppError`, so the wording
    // stays the same as for other errors resolved there.
    const failure = new ApiError(503, '', undefined, errorCode, { retryable: true });
    return resolveAppError(failure, { audience: 'member', context, locale: 'fa' }).message;
  }
  // For nutrition, the code `connection_failure` is enough. For a body analysis, `detail` must
  // also start with `agent_service:`, because the failure may otherwise lie elsewhere; a missing
  // `detail` counts as no.
  const isAgent = context === 'nutrition' || detail?.startsWith('agent_service:');
  return errorCode === 'connection_failure' && isAgent
    ? 'ارتباط با سرویس هوشمند برقرار نشد. کمی بعد دوباره تلاش کنید.'
    : null;
}

/**
 * Passes `provider` as the `detail` whose prefix is checked, and returns `fallback` for errors
 * that have no message of their own.
 */
export const bodyAnalysisProviderErrorMessage = (
  errorCode: string | null | undefined,
  fallback: string,
  provider: string | null | undefined,
): string => agentNetworkMessage(errorCode, provider, 'body_analysis') ?? fallback;
