import { type NutritionPlan } from '../plans/nutritionPlanRecords';

/**
 * Identifies the content of a plan's PDF. A start, a physician's approval and a new week change it without a new
 * revision.
 */
export function printedId(plan: NutritionPlan): string {
  const { id, start_date, lifecycle_status, physician_approved_at, physician_user_visible_notes, days } = plan;
  const dates = days.map(({ plan_date }) => plan_date);
  return `${id}-${brief([start_date, lifecycle_status, physician_approved_at, physician_user_visible_notes, dates])}`;
}

/** A hash of the content, short enough for a file name. */
function brief(content: unknown): string {
  const hash = [...JSON.stringify(content)].reduce((sum, char) => (sum * 33 + char.codePointAt(0)!) % 2 ** 32, 5381);
  return hash.toString(36);
}
