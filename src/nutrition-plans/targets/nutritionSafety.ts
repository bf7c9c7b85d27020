/*
 * Turns a safety verdict into a presentation and into permission to generate an estimate, both
 * resting on `can_continue_onboarding`.
 */
import { type NutritionSafetyRecord } from '@/core/profile/nutritionIntakeRecords';

export type NutritionSafetyPresentation = {
  blocked: boolean;
  title: string;
  message: string;
  variant: 'success' | 'warning' | 'danger';
};

export function nutritionSafetyPresentation(record: NutritionSafetyRecord | null): NutritionSafetyPresentation {
  // No verdict blocks as well, with a text of its own since there is no message to show.
  if (!record) {
    return {
      blocked: true,
      title: 'ارزیابی ایمنی ثبت نشده است',
      message: 'برای استفاده از برآوردها و برنامه غذایی، ارزیابی ایمنی را کامل کن.',
      variant: 'warning',
    };
  }
  const { message, outcome } = record;
  // Checked before the physician review, so a verdict with both stays blocked.
  if (!record.can_continue_onboarding) {
    const variant = outcome === 'unsupported_or_hard_blocked' ? 'danger' : 'warning';
    return { blocked: true, title: 'ادامه مسیر تغذیه فعلاً مسدود است', message, variant };
  }
  return record.requires_physician_review
    ? { blocked: false, title: 'ادامه با بررسی پزشک', message, variant: 'warning' }
    : { blocked: false, title: 'مسیر تغذیه ایمن است', message, variant: 'success' };
}

/**
 * False for undefined too, so nothing is allowed before the verdict has loaded.
 */
export const canGenerateNutritionEstimate = (record: NutritionSafetyRecord | null | undefined): boolean =>
  record?.can_continue_onboarding === true;
