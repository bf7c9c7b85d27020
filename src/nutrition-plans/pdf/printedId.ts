import { type NutritionPlan } from '../plans/nutritionPlanRecords';

/**
 * Names what a plan's printed pages show. A start, a physician's word and a new week change them without making another
 * revision.
 */
export function printedId(plan: NutritionPlan): string {
  const { id, start_date, lifecycle_status, physician_approved_at, physician_user_visible_notes, days } = plan;
  const dates = days.map(({ plan_date }) => plan_date);
  return `${id}-${brief([start_date, lifecycle_status, physician_approved_at, physician_user_visible_notes, dates])}`;
}

/** Short enough for a file's name, and another one for other content. */
function brief(content: unknown): string {
  const hash = [...JSON.stringify(content)].reduce((sum, char) => (sum * 33 + char.codePointAt(0)!) % 2 ** 32, 5381);
  return hash.toString(36);
}
