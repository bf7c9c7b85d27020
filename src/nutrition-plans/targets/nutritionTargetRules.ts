/*
 * Holds display rules for the nutrition targets: how a safety verdict is presented, whether it
 * permits an estimate, how targets become ordered rows and how their numbers are written. The
 * functions keep no state and work only from their arguments.
 */
import { formatPersianNumber } from '@/design/text/persianNumber';
import { type NutritionSafetyRecord } from '@/core/profile/nutritionIntakeRecords';
import { type NutritionEstimate } from './nutritionTargetRecords';

export type NutritionSafetyPresentation = {
  blocked: boolean;
  title: string;
  message: string;
  variant: 'success' | 'warning' | 'danger';
};

export function nutritionSafetyPresentation(record: NutritionSafetyRecord | null): NutritionSafetyPresentation {
  if (!record) {
    return {
      blocked: true,
      title: 'ارزیابی ایمنی ثبت نشده است',
      message: 'برای استفاده از برآوردها و برنامه غذایی، ارزیابی ایمنی را کامل کن.',
      variant: 'warning',
    };
  }
  const { message, outcome } = record;
  if (!record.can_continue_onboarding) {
    // The outcome only changes the variant; both cases block.
    const variant = outcome === 'unsupported_or_hard_blocked' ? 'danger' : 'warning';
    return { blocked: true, title: 'ادامه مسیر تغذیه فعلاً مسدود است', message, variant };
  }
  // A required review is a warning and doesn't block, so an estimate can still be generated.
  return record.requires_physician_review
    ? { blocked: false, title: 'ادامه با بررسی پزشک', message, variant: 'warning' }
    : { blocked: false, title: 'مسیر تغذیه ایمن است', message, variant: 'success' };
}

/**
 * Strictly true, so a null or undefined verdict gives no permission.
 */
export const canGenerateNutritionEstimate = (record: NutritionSafetyRecord | null | undefined): boolean =>
  record?.can_continue_onboarding === true;

/**
 * Any bound may be missing, and `unit` is still the code from the estimate, such as "g/day".
 * `code` tells apart rows that share a label, as the two carbohydrate codes do.
 */
export type NutritionTargetRow = {
  code: string;
  label: string;
  minimum?: number | null;
  preferred?: number | null;
  preferredMaximum?: number | null;
  maximum?: number | null;
  unit: string;
};

// In the order of the rows. Some targets have two codes.
const targetLabels = new Map([
  ['energy', 'انرژی'],
  ['protein', 'پروتئین'],
  ['carbohydrate', 'کربوهیدرات'],
  ['carbohydrates', 'کربوهیدرات'],
  ['fat', 'چربی'],
  ['fibre', 'فیبر'],
  ['fiber', 'فیبر'],
]);

export function nutritionTargetRows({ targets }: Pick<NutritionEstimate, 'targets'>): NutritionTargetRow[] {
  const labelled = [...targetLabels.keys()].filter((code) => targets[code]);
  const others = Object.keys(targets).filter((code) => targets[code] && !targetLabels.has(code));
  // With targets for tdee, bmr and fibre, the rows are fibre, bmr, tdee.
  return [...labelled, ...others.sort()].map((code) => {
    // The assertion holds because both lists were filtered by `targets[code]`.
    const { minimum, preferred, preferred_maximum: preferredMaximum, maximum, unit } = targets[code]!;
    return { code, label: targetLabels.get(code) ?? code, minimum, preferred, preferredMaximum, maximum, unit };
  });
}

/** At most two fraction digits. */
export const formatNutritionNumber = (value: number): string =>
  formatPersianNumber(value, { maximumFractionDigits: 2 });
