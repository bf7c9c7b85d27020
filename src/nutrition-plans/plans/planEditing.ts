/*
 * Decides whether the meals of a plan can be changed and, if not, which single sentence tells the
 * member why. The first check covers all conditions at once; the later ones only look for the
 * cause, and the first match wins.
 */
import { type NutritionSafetyRecord } from '@/core/profile/nutritionIntakeRecords';
import { canGenerateNutritionEstimate } from '../targets/nutritionSafety';
import { type NutritionPlan } from './nutritionPlanRecords';
import { isNutritionPlanExecutable, isRejected, isReviewOpen } from './planStatus';

export const canEditNutritionPlan = (plan: NutritionPlan, historical: boolean | undefined, offline: boolean): boolean =>
  !offline && isNutritionPlanExecutable(plan, historical);

/**
 * For `safety`, undefined stands for a result that hasn't arrived yet.
 */
type Circumstances = { historical: boolean; offline: boolean; safety: NutritionSafetyRecord | null | undefined };

/** Why the member can't change the plan's meals now; null if they can. */
export function planEditObstacle(plan: NutritionPlan, { historical, offline, safety }: Circumstances): string | null {
  if (canEditNutritionPlan(plan, historical, offline) && canGenerateNutritionEstimate(safety)) return null;
  // This comes before the connection, since going online wouldn't make an older version editable.
  if (historical) return 'این نسخه فقط برای مشاهده است و تغییر نمی‌کند.';
  if (offline) return 'برای تغییر وعده‌ها به اینترنت وصل شو.';
  // Must precede the next check, which would otherwise tell a member whose result is still loading
  // to complete the assessment.
  if (safety === undefined) return 'برای تغییر وعده‌ها، نتیجه ارزیابی ایمنی تغذیه لازم است که هنوز دریافت نشده.';
  if (!canGenerateNutritionEstimate(safety)) return 'برای تغییر وعده‌ها، ابتدا ارزیابی ایمنی تغذیه را کامل کن.';
  if (isRejected(plan)) return 'پزشک این نسخه را رد کرده است و وعده‌هایش تغییر نمی‌کنند.';
  return isReviewOpen(plan)
    ? 'تا تأیید پزشک، وعده‌های این نسخه تغییر نمی‌کنند.'
    : 'پس از شروع برنامه می‌توانی وعده‌ها را تغییر بدهی.';
}
