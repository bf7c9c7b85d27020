/*
 * Decides whether a bundle offers two versions, which one the page marks and how the comparison is
 * explained. offersChoice comes first, since its type guard yields the bundle type that markedRole
 * takes.
 */
import { type NutritionPlan, type NutritionPlanBundle, type NutritionPlanRole } from '../plans/nutritionPlanRecords';

type Comparison = NonNullable<NutritionPlanBundle['comparison']>;
export type OfferedBundle = NutritionPlanBundle & {
  bundle_id: string;
  ideal_plan: NutritionPlan;
  budget_plan: NutritionPlan;
  comparison: Comparison;
};

/**
 * The quality flag plays no part here; it only changes the explanation.
 */
export const offersChoice = (bundle: NutritionPlanBundle): bundle is OfferedBundle =>
  bundle.bundle_id !== null &&
  Boolean(bundle.ideal_plan && bundle.budget_plan) &&
  bundle.comparison?.show_ideal_plan === true;

/** Returns the version that the page marks as active or chosen. */
export function markedRole(
  { selected_plan_role: role, selected_plan_id, ideal_plan, budget_plan }: OfferedBundle,
  activePlanId: string | undefined,
): NutritionPlanRole | null {
  // Ideal is tested first and wins a conflict: role 'budget' with the ideal plan active gives
  // 'ideal'.
  if (role === 'ideal' || [selected_plan_id, activePlanId].includes(ideal_plan.id)) return 'ideal';
  // The role 'ideal_reference' isn't a choice by the member, so without a matching id it ends in
  // null.
  return role === 'budget' || activePlanId === budget_plan.id ? 'budget' : null;
}

export function explanationOf({ meaningful_quality_improvement, monthly_cost_gap_irr }: Comparison): string {
  if (meaningful_quality_improvement) {
    return 'نسخه ایده‌آل بهبود معناداری در کیفیت یا پوشش مواد مغذی دارد؛ نسخه اقتصادی همچنان بر اساس بودجه شما محاسبه شده است.';
  }
  // A gap of 0 is a number and still gets the text about the cost difference.
  return typeof monthly_cost_gap_irr === 'number'
    ? 'دو نسخه با همان داده‌های مرجع تأییدشده مقایسه شده‌اند؛ اختلاف هزینه و مقدارهای اصلی را پیش از فعال‌سازی ببین.'
    : 'هر دو نسخه از داده‌های مرجع تأییدشده استفاده می‌کنند؛ یکی را به عنوان برنامه فعال انتخاب کن.';
}
