/*
 * Turns a plan revision into the format of the API by joining it with the member's current
 * profile, targets and food refusals. Budget, refusals and dates are worked out on each call, so
 * the same revision can give another budget status or another week once the profile or the clock
 * has changed. The weekly cost is the sum of the days' costs and is compared with a weekly share
 * of the monthly budget.
 */
import { korvantaWeekdayFromIsoDate } from '@/core/calendar/tehranTime';
import { type NutritionPlan } from '@/nutrition-plans/plans/nutritionPlanRecords';
import { addDays, dateAt } from '../days';
import { openFoods } from '../foods/foods';
import { type NutritionReviewStatus } from '../lives/life';
import { openProfiles, type Profile } from '../profile-onboarding/profiles';
import { reviewProfileSummary } from '../profile-onboarding/reviewProfileSummary';
import { type ServiceContext } from '../serviceContext';
import { refusalOf } from './mealPlanner';
import { planNutrients } from './planNutrients';
import { type Revision } from './planRevisions';
import { openTargets } from './targets';

const WEEKS_A_MONTH = 365.25 / 12 / 7;

/**
 * Consulted only while the plan's own lifecycle is in_review and it has a review; otherwise the
 * plan's lifecycle is passed on unchanged.
 */
const lifecycles: Record<NutritionReviewStatus, string> = {
  pending: 'pending_physician_review',
  in_review: 'physician_review_in_progress',
  awaiting_lab_information: 'awaiting_lab_information',
  changes_requested: 'changes_requested',
  approved: 'ready_to_start',
  rejected: 'rejected',
  invalidated_by_revision: 'archived',
};

export const weeklyCost = ({ days }: Pick<Revision, 'days'>) => days.reduce((sum, { cost_irr }) => sum + cost_irr, 0);

/**
 * A monthly budget of 10,000,000 gives 2,299,795 a week, at about 4.35 weeks a month. Without a
 * budget the result is 0, so any positive cost counts as over_budget.
 */
export const weeklyBudget = ({ nutrition }: Profile) =>
  Math.round((nutrition?.individual_monthly_food_budget_irr ?? 0) / WEEKS_A_MONTH);

/**
 * The Saturday of the week to show: an archived or future plan shows its first week, other plans show the current week.
 */
function shownSaturday({ lifecycle, startDate, createdAt }: Revision, today: string): string {
  const start = startDate ?? dateAt(createdAt);
  // ISO dates sort as text in date order, so comparing the strings is enough.
  const day = lifecycle !== 'archived' && start < today ? today : start;
  // Weekdays count from Saturday as 0, so a Monday goes back two days and a Saturday stays.
  return addDays(day, -korvantaWeekdayFromIsoDate(day));
}

/** The plan in the format of the API. */
export function planRecord(context: ServiceContext, plan: Revision): NutritionPlan {
  // Stale targets are still used. Only a null from current leads to generate, which stores new
  // targets, or throws if the profile lacks a section it needs.
  const targets = context.shared(openTargets);
  const { review, member } = plan;
  const cost = weeklyCost(plan);
  const profile = context.shared(openProfiles).of(member);
  // With a weekly budget of 1,000, a cost of 1,100 is flexible_overage and 1,200 is over_budget,
  // because the margin is 15 percent.
  const budget = weeklyBudget(profile);
  const isRefused = refusalOf(context.shared(openFoods), profile.nutrition);
  const plannedFoods = plan.days.flatMap(({ meals }) => meals.flatMap(({ foods }) => foods));
  const isApproved = review?.status === 'approved';
  const saturday = shownSaturday(plan, dateAt(context.now()));
  return {
    id: plan.id,
    revision: plan.revision,
    plan_role: plan.role,
    lifecycle_status: plan.lifecycle === 'in_review' && review ? lifecycles[review.status] : plan.lifecycle,
    is_user_visible: true,
    physician_review_required: review !== null,
    physician_approved: isApproved,
    physician_approved_at: isApproved && review.reviewedAt ? new Date(review.reviewedAt).toISOString() : null,
    review_status: review?.status ?? 'not_required',
    physician_user_visible_notes: review?.userVisibleNotes ?? null,
    physician_change_summary: plan.changes,
    preference_refresh_required: plannedFoods.some(({ food_id }) => food_id && isRefused(food_id)),
    start_date: plan.startDate,
    warning_codes: review && !isApproved && review.status !== 'rejected' ? ['PHYSICIAN_REVIEW_REQUIRED'] : [],
    budget_status: cost <= budget ? 'within_budget' : cost <= budget * 1.15 ? 'flexible_overage' : 'over_budget',
    weekly_cost_irr: cost,
    weekly_budget_irr: budget,
    price_snapshot: { references: 'market', observed_at: new Date(plan.createdAt).toISOString() },
    input_snapshot: {
      main_meals_per_day: profile.nutrition?.meals_per_day ?? null,
      snacks_per_day: profile.nutrition?.snacks_per_day ?? null,
    },
    nutrients: planNutrients(plan.days, targets.current(member.id) ?? targets.generate(member.id)),
    days: plan.days.map((day) => ({ ...day, plan_date: addDays(saturday, day.day_index) })),
    profile_summary: reviewProfileSummary(context, member),
    food_data_manifest: { source: 'catalogue', version: 'sample-v1' },
  };
}
