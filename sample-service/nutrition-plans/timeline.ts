/*
 * Works out a member's nutrition state on one date by testing the cases in turn: no plan, in
 * review, ready but without a start, starting later, and active. The order matters, since the
 * active branch relies on a start date that exists and isn't after `date`.
 */
import { korvantaWeekdayFromIsoDate } from '@/core/calendar/tehranTime';
import { type ProgramTimelineNutrition } from '@/workouts/timeline/programTimelineRecords';
import { daysBetween } from '../days';
import { type ServiceContext } from '../serviceContext';
import { openNutritionPlans } from './nutritionPlans';

/** The state of the member's nutrition plan on a date. */
export function nutritionOn(context: ServiceContext, memberId: string, date: string): ProgramTimelineNutrition {
  const plans = context.shared(openNutritionPlans);
  const plan = plans.active(memberId) ?? plans.latest(memberId);
  if (!plan || plan.review?.status === 'rejected') return { state: 'no_plan' };
  // A plan that hasn't started yet begins on `date` at the earliest.
  const firstDate = plan.startDate && plan.startDate > date ? plan.startDate : date;
  const first = { plan_id: plan.id, pattern_day_index: korvantaWeekdayFromIsoDate(firstDate) };
  if (plan.lifecycle === 'in_review') return { state: 'pending_review', ...first };
  if (plan.lifecycle === 'ready_to_start' || !plan.startDate) return { state: 'ready_to_start', ...first };
  if (plan.startDate > date) return { state: 'scheduled_start', ...first };
  const day = plans.dayOn(memberId, date);
  // The start date itself is day 1: a plan that started on the 1st is on day 3 on the 3rd, 2 + 1.
  // Without a planned day the totals are an empty object.
  const today = {
    absolute_day_number: daysBetween(plan.startDate, date) + 1,
    pattern_day_index: korvantaWeekdayFromIsoDate(date),
    nutrient_totals: day?.nutrient_totals ?? {},
  };
  return {
    state: 'active',
    plan_id: plan.id,
    day_id: day && `${plan.id}/${day.day_index}`,
    ...today,
    effective_today: today,
  };
}
