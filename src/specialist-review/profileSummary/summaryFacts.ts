/*
 * Turns the records of a member's profile into rows of a Persian label and a finished text. Four
 * tables fix the order, label and kind of the known fields, and `shownValue` formats a value by
 * its kind. `factsOf` runs a table, adds the answers from `answerFacts` that no row covers, and
 * drops each row whose text is empty. An empty string therefore means "leave this out", while
 * `NOT_RECORDED` keeps the row and marks the value as missing.
 */
import { inWords } from '@/core/calendar/inWords';
import { formatPersianDate, formatTehranDateTime } from '@/core/calendar/tehranTime';
import { type AnswerFact, answerFacts } from '@/core/profile/answerFacts';
import {
  type ReviewMedicalSummary,
  type ReviewNutritionSummary,
  type ReviewProfileSummary,
  type ReviewStructuredExercise,
} from '@/core/profile/reviewProfileSummaryRecords';
import { RTL_MARK } from '@/design/text/direction';
import { formatPersianNumber } from '@/design/text/persianNumber';
import { SUMMARY_VALUE_LABELS } from './valueLabels';

/**
 * Must not be empty, or `factsOf` would drop the rows that are meant to show a gap.
 */
export const NOT_RECORDED = 'ثبت نشده';

/**
 * The value type includes undefined, so a caller has to handle a flag that isn't listed. The card
 * then uses `humanize`.
 */
export const MEDICAL_FLAG_LABELS: Readonly<Record<string, string | undefined>> = {
  breastfeeding: 'شیردهی',
  complex_medication_food_interaction: 'تداخل پیچیده دارو و غذا',
  dangerous_food_reaction_history: 'سابقه واکنش شدید غذایی',
  eating_disorder_active_symptoms: 'علائم فعال اختلال خوردن',
  eating_disorder_diagnosed: 'تشخیص اختلال خوردن',
  emergency_or_danger_symptoms: 'علائم خطر فوری',
  pregnant: 'بارداری',
};

/** The label of a code from the service. A code without a label is shown with spaces instead of underscores. */
export const humanize = (code: string | null | undefined): string =>
  code ? (SUMMARY_VALUE_LABELS[code] ?? code.replaceAll('_', ' ')) : NOT_RECORDED;

/**
 * An empty list is treated like a missing one. Callers that want to hide an empty list have to
 * test its length before they call this.
 */
export const humanizeList = (codes: readonly string[] | null | undefined): string =>
  codes?.length ? codes.map(humanize).join('، ') : NOT_RECORDED;

/** The service may send a number as text, such as "172.50". */
export function summaryNumber(value: unknown, unit?: string): string {
  // "172.50" becomes 172.5, while text that isn't a number gives NaN and is shown unchanged below.
  // Null and an empty string both convert to 0, so a caller that wants to mark a missing value
  // must test for it first.
  const number = Number(value);
  const shown = Number.isFinite(number) ? formatPersianNumber(number, { maximumFractionDigits: 2 }) : String(value);
  return unit ? `${shown} ${unit}` : shown;
}

/** An invalid date is returned unchanged. */
const asDate = (text: string | null, format: (text: string) => string): string =>
  inWords(text, format) ?? (text || NOT_RECORDED);

/**
 * For an instant, which is shown as date and time in Tehran. `summaryDay` below is for a calendar
 * day without a time.
 */
const summaryMoment = (instant: string | null) => asDate(instant, formatTehranDateTime);
const summaryDay = (day: string | null) => asDate(day, formatPersianDate);

/**
 * The kind also decides what happens to a missing value. `text` drops the row, `amount` counts it
 * as 0, and `yesNo` shows "no". The others mark it as not recorded, except that an optional
 * `number` or `label` is dropped.
 */
type Kind = 'text' | 'number' | 'amount' | 'label' | 'labels' | 'weekdays' | 'day' | 'moment' | 'yesNo';

/**
 * `field` must be a key of the record, so a misspelled name doesn't compile. `unit` has an effect
 * only for `number` and `amount`, and `isOptional` only for `number` and `label`.
 */
type FactOf<Summary> = {
  label: string;
  field: keyof Summary;
  kind: Kind;
  unit?: string;
  /** Without a value, the fact is left out instead of shown as "not recorded". */
  isOptional?: boolean;
};

/**
 * The order here is the order on screen. A field listed here is skipped among the added answers,
 * so giving an answer its own row moves it up from the end and doesn't show it twice.
 */
const bodyFacts: FactOf<ReviewProfileSummary>[] = [
  { label: 'نام', field: 'display_name', kind: 'text' },
  { label: 'سن', field: 'age', kind: 'number', isOptional: true },
  { label: 'تاریخ تولد', field: 'birth_date', kind: 'day' },
  { label: 'جنسیت', field: 'sex', kind: 'label' },
  { label: 'حالت محصول', field: 'product_mode', kind: 'label' },
  { label: 'منطقه زمانی', field: 'timezone', kind: 'text' },
  { label: 'قد', field: 'height_cm', kind: 'number', unit: 'سانتی‌متر' },
  { label: 'وزن فعلی', field: 'weight_kg', kind: 'number', unit: 'کیلوگرم' },
  { label: 'تاریخ وزن', field: 'weight_measured_at', kind: 'moment' },
  { label: 'دور شانه', field: 'shoulder_circumference_cm', kind: 'number', unit: 'سانتی‌متر' },
  { label: 'دور کمر', field: 'waist_circumference_cm', kind: 'number', unit: 'سانتی‌متر' },
  { label: 'دور باسن', field: 'hip_circumference_cm', kind: 'number', unit: 'سانتی‌متر' },
  { label: 'تاریخ اندازه‌گیری', field: 'measurements_measured_at', kind: 'moment' },
  { label: 'هدف تناسب اندام', field: 'fitness_goal', kind: 'label' },
  { label: 'سطح تجربه', field: 'experience_level', kind: 'label' },
  { label: 'سن تمرینی', field: 'training_age_months', kind: 'number', unit: 'ماه', isOptional: true },
  { label: 'روزهای ترجیحی', field: 'preferred_weekdays', kind: 'weekdays' },
  { label: 'عضلات اولویت‌دار', field: 'priority_muscles', kind: 'labels' },
  { label: 'روزهای تمرین در هفته', field: 'training_days_per_week', kind: 'number', isOptional: true },
  { label: 'محل تمرین', field: 'training_location', kind: 'label' },
  { label: 'تجهیزات خانه', field: 'home_training_setup', kind: 'label', isOptional: true },
  { label: 'تجهیزات در دسترس', field: 'available_equipment', kind: 'labels' },
  { label: 'مدت هر جلسه', field: 'session_duration_minutes', kind: 'number', unit: 'دقیقه', isOptional: true },
  { label: 'شدت تمرین', field: 'training_intensity', kind: 'label' },
  { label: 'مدت برنامه', field: 'plan_duration_weeks', kind: 'number', unit: 'هفته', isOptional: true },
  { label: 'روش ساخت برنامه', field: 'workout_generation_method', kind: 'label' },
  { label: 'زمان ثبت پروفایل', field: 'profile_created_at', kind: 'moment' },
  { label: 'آخرین به‌روزرسانی پروفایل', field: 'profile_updated_at', kind: 'moment' },
];

/**
 * The counts use `amount`, so a null number of snacks reads as 0. The weight change uses an
 * optional `number` instead, because a missing target must not look like a target of zero.
 */
const nutritionFacts: FactOf<ReviewNutritionSummary>[] = [
  { label: 'وضعیت تکمیل', field: 'onboarding_status', kind: 'label' },
  { label: 'فعالیت روزانه', field: 'daily_activity_level', kind: 'label' },
  { label: 'مبنای متابولیک', field: 'metabolic_basis', kind: 'label' },
  { label: 'بودجه ماهانه', field: 'individual_monthly_food_budget_irr', kind: 'amount', unit: 'ریال' },
  { label: 'سبک بودجه', field: 'budget_style', kind: 'label' },
  { label: 'وعده‌ها در روز', field: 'meals_per_day', kind: 'amount' },
  { label: 'میان‌وعده‌ها در روز', field: 'snacks_per_day', kind: 'amount' },
  { label: 'شروع ترجیحی برنامه', field: 'preferred_plan_start_day', kind: 'label' },
  { label: 'سبک برنامه', field: 'plan_style', kind: 'label' },
  { label: 'مهارت آشپزی', field: 'cooking_skill', kind: 'label' },
  { label: 'حداکثر زمان آشپزی', field: 'maximum_cooking_time_minutes', kind: 'amount', unit: 'دقیقه' },
  { label: 'دفعات آشپزی در هفته', field: 'cooking_frequency_per_week', kind: 'amount' },
  { label: 'روش آماده‌سازی', field: 'meal_preparation_preference', kind: 'label' },
  { label: 'یخچال', field: 'refrigerator_access', kind: 'yesNo' },
  { label: 'فریزر', field: 'freezer_access', kind: 'yesNo' },
  { label: 'وعده تأمین‌شده در هفته', field: 'supplied_meals_per_week', kind: 'amount' },
  { label: 'منبع وعده تأمین‌شده', field: 'supplied_meal_source', kind: 'text' },
  { label: 'الگوی غذایی', field: 'dietary_pattern', kind: 'label' },
  { label: 'تنوع مطلوب', field: 'preferred_variety', kind: 'label' },
  { label: 'حداکثر تکرار غذا', field: 'maximum_meal_repetition_per_week', kind: 'amount', unit: 'بار در هفته' },
  { label: 'باقی‌مانده غذا', field: 'accepts_leftovers', kind: 'yesNo' },
  { label: 'پخت دسته‌ای', field: 'accepts_batch_cooking', kind: 'yesNo' },
  { label: 'زمینه شیفت کاری', field: 'work_shift_context', kind: 'text' },
  { label: 'یادآوری روزانه', field: 'daily_check_in_enabled', kind: 'yesNo' },
  { label: 'زمان یادآوری', field: 'preferred_check_in_time', kind: 'text' },
  {
    label: 'تغییر هدف وزن',
    field: 'target_weight_change_kg_per_week',
    kind: 'number',
    unit: 'کیلو در هفته',
    isOptional: true,
  },
  { label: 'حالت نرخ وزن', field: 'weight_rate_mode', kind: 'label' },
  { label: 'تجهیزات آشپزی', field: 'cooking_equipment', kind: 'labels' },
  { label: 'تاریخ ثبت تغذیه', field: 'created_at', kind: 'moment' },
  { label: 'آخرین به‌روزرسانی تغذیه', field: 'updated_at', kind: 'moment' },
];

/**
 * Without values, the rows for days and minutes disappear, while type, intensity and source stay
 * and are marked as not recorded.
 */
const exerciseFacts: FactOf<ReviewStructuredExercise>[] = [
  { label: 'تمرین دارد', field: 'trains', kind: 'yesNo' },
  { label: 'نوع تمرین', field: 'exercise_type', kind: 'label' },
  { label: 'روز در هفته', field: 'days_per_week', kind: 'number', isOptional: true },
  { label: 'دقیقه هر جلسه', field: 'minutes_per_session', kind: 'number', isOptional: true },
  { label: 'شدت', field: 'intensity', kind: 'label' },
  { label: 'منبع', field: 'source', kind: 'label' },
  { label: 'تأیید در', field: 'confirmed_at', kind: 'moment' },
];

/**
 * Flags, conditions, medicines and safety codes have no row here because the card lists them
 * itself.
 */
const medicalFacts: FactOf<ReviewMedicalSummary>[] = [
  { label: 'نتیجه ایمنی', field: 'safety_outcome', kind: 'label' },
  { label: 'محدودیت غذایی پزشک', field: 'physician_dietary_restrictions', kind: 'text' },
  { label: 'شرایط مهم دیگر', field: 'other_relevant_condition', kind: 'text' },
  { label: 'نسخه سیاست پزشکی', field: 'medical_condition_policy_version', kind: 'text' },
  { label: 'تاریخ تصمیم ایمنی', field: 'safety_decision_created_at', kind: 'moment' },
  { label: 'تاریخ ثبت پزشکی', field: 'created_at', kind: 'moment' },
  { label: 'آخرین به‌روزرسانی پزشکی', field: 'updated_at', kind: 'moment' },
];

/**
 * Takes everything but the label and the field, so `answerInWords` can use it with nothing more
 * than a kind. The casts below trust each table to pair a field with the right kind.
 */
function shownValue(value: unknown, { kind, unit, isOptional }: Omit<FactOf<never>, 'label' | 'field'>): string {
  switch (kind) {
    case 'text':
      // Null, undefined and anything else that isn't a string give an empty text, which removes
      // the row.
      return typeof value === 'string' ? value : '';
    case 'amount':
      return summaryNumber(value ?? 0, unit);
    case 'number':
      // Compares with null and undefined instead of testing for a falsy value, so a training age
      // of 0 months is still shown.
      if (value === null || value === undefined) return isOptional ? '' : NOT_RECORDED;
      return summaryNumber(value, unit);
    case 'label':
      // A missing label that isn't optional still goes to `humanize`, which returns the "not
      // recorded" text for it.
      return value || !isOptional ? humanize(value as string | null) : '';
    case 'labels':
      return humanizeList(value as string[] | null);
    case 'weekdays': {
      // The service counts weekdays from 0 and the screen from 1, so `[0, 2, 4]` is shown as 1, 3
      // and 5. Null gives undefined and an empty list gives an empty string, and the next line
      // treats both as missing.
      const numbers = (value as number[] | null)?.map((weekday) => summaryNumber(weekday + 1)).join('، ');
      // Digits and commas don't set a text direction by themselves. The mark in front makes the
      // list read from right to left.
      return numbers ? RTL_MARK + numbers : NOT_RECORDED;
    }
    case 'day':
      return summaryDay(value as string | null);
    case 'moment':
      return summaryMoment(value as string | null);
    case 'yesNo':
      // Only an actual `true` counts as yes. Null and undefined read as no.
      return value === true ? 'بله' : 'خیر';
  }
}

/**
 * Table rows come first and the other answers after them, in the order of `answers`. An answer is
 * skipped if a table row has the same field or if `shownElsewhere` names it. The filter at the end
 * runs over both groups, so an unanswered question leaves no empty row.
 */
const factsOf = <Summary extends object>(facts: FactOf<Summary>[], summary: Summary, answers: AnswerFact[] = []) =>
  [
    ...facts.map((fact) => ({ label: fact.label, value: shownValue(summary[fact.field], fact) })),
    ...answers
      .filter(({ field }) => !shownElsewhere.has(field) && !facts.some((fact) => fact.field === field))
      .map((answer) => ({ label: answer.label, value: answerInWords((summary as Answered)[answer.field], answer) })),
  ].filter(({ value }) => value !== '');

/**
 * Answers name their fields as plain strings, so the record has to be read through this looser
 * type.
 */
type Answered = Record<string, unknown>;

/**
 * The weight already has a row under `weight_kg`, and the card shows the cautions itself. Without
 * these entries, an answer with either field would be added again at the end.
 */
const shownElsewhere = new Set(['current_weight_kg', 'training_cautions']);

/** Formats an answer whose field isn't in the lists above. */
function answerInWords(value: unknown, { optionLabels, unit }: AnswerFact): string {
  if (typeof value === 'number') return summaryNumber(value, unit);
  if (typeof value === 'boolean') return shownValue(value, { kind: 'yesNo' });
  // Wrapping and flattening lets one code and a list of codes take the same path. Null and other
  // values that aren't strings are removed, so a missing answer ends as an empty string and its
  // row is dropped.
  const codes = [value].flat().filter((code) => typeof code === 'string');
  // A text without a label is shown as it is, which suits answers in the member's own words.
  // Unlike `humanize`, this keeps underscores.
  return codes.map((code) => optionLabels.get(code) ?? code).join('، ');
}

/**
 * This and the next two functions pair a table with the answers of the same part of the profile,
 * so an answer without a row of its own still appears.
 */
export const bodyAndTrainingFacts = (summary: ReviewProfileSummary) => factsOf(bodyFacts, summary, answerFacts.profile);
export const nutritionIntakeFacts = (summary: ReviewNutritionSummary) =>
  factsOf(nutritionFacts, summary, answerFacts.nutrition);
export const structuredExerciseFacts = (exercise: ReviewStructuredExercise) =>
  factsOf(exerciseFacts, exercise, answerFacts.exercise);
/**
 * Passes no answers, so only the rows of the table can appear.
 */
export const medicalAnswerFacts = (summary: ReviewMedicalSummary) => factsOf(medicalFacts, summary);

/** Joins a name and its details into one line. */
export const detailedLine = (...parts: (string | null)[]): string => parts.filter(Boolean).join(' · ');
