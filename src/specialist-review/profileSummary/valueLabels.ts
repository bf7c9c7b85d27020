/*
 * Builds the lookup tables that turn stored codes into Persian display labels. Two small tables
 * are exported by themselves and also spread into the large one, which adds exercise names, the
 * members' answer labels and a literal list. All of them share one flat key space, so where
 * sources overlap, the one spread later decides.
 */
import {
  activityOptions,
  budgetStyleOptions,
  cautionOptions,
  dietaryPatternOptions,
  exerciseTypeOptions,
  goalOptions,
  homeSetupOptions,
  intensityOptions,
  locationOptions,
  planStartOptions,
} from '@/core/profile/answerOptions';
import { exerciseCopy } from '@/workouts/exercises/exerciseCopy';

/**
 * The value type includes `undefined`, so callers must handle a code that has no label.
 */
export const safetyOutcomeLabels: Readonly<Record<string, string | undefined>> = {
  standard_automatic: 'بررسی خودکار استاندارد',
  automatic_draft_requires_physician_review: 'پیش‌نویس نیازمند بررسی پزشک',
  physician_manual_plan_required: 'نیازمند نسخه‌نویسی پزشک',
  unsupported_or_hard_blocked: 'متوقف‌شده برای بررسی ایمنی',
};

/**
 * Spread first into the merged table, so a general key such as `other` keeps this medical wording
 * there only while no later source uses it.
 */
export const conditionLabels: Readonly<Record<string, string | undefined>> = {
  controlled_hypertension: 'فشار خون کنترل‌شده',
  dialysis: 'دیالیز',
  insulin_treated_diabetes: 'دیابت با انسولین',
  kidney_disease: 'بیماری کلیوی',
  lipid_disorder: 'اختلال چربی خون',
  liver_disease: 'بیماری کبدی',
  other: 'شرایط پزشکی دیگر',
  stable_gastrointestinal: 'شرایط گوارشی پایدار',
  type_2_diabetes_non_insulin: 'دیابت نوع دو بدون انسولین',
};

/** The labels that members choose from. The order matters: of two labels for the same code, the later one is used. */
const answers = [
  activityOptions,
  budgetStyleOptions,
  dietaryPatternOptions,
  exerciseTypeOptions,
  goalOptions,
  homeSetupOptions,
  locationOptions,
  planStartOptions,
  cautionOptions,
  intensityOptions,
].flatMap((options) => options.map(({ value, label }) => [value, label] as const));

/**
 * The literals come last and therefore win: a `beginner` label in `answers` would be replaced by
 * the one below.
 */
export const SUMMARY_VALUE_LABELS: Readonly<Record<string, string | undefined>> = {
  ...conditionLabels,
  ...safetyOutcomeLabels,
  ...exerciseCopy.equipments,
  ...exerciseCopy.muscles,
  ...Object.fromEntries(answers),
  advanced: 'پیشرفته',
  ai: 'هوش مصنوعی',
  allergy: 'حساسیت',
  balanced: 'متعادل',
  basic: 'ساده',
  beginner: 'مبتدی',
  both: 'هر دو مسیر',
  both_ready: 'کامل',
  disliked: 'ناخوشایند',
  favourite: 'محبوب',
  female: 'زن',
  first_month: 'ماه اول',
  improve_fitness: 'بهبود آمادگی',
  intermediate: 'متوسط',
  intolerance: 'عدم تحمل',
  korvanta_coach: 'مربی کروانتا',
  maintain_weight: 'حفظ وزن',
  male: 'مرد',
  member: 'خود کاربر',
  nutrition: 'تغذیه',
  nutrition_ready: 'کامل',
  prefer_not_to_say: 'ترجیح داده نگوید',
  safe: 'ایمن',
  training: 'تمرین',
  user_override: 'انتخاب کاربر',
};
