import { type NutritionPlan } from '../plans/nutritionPlanRecords';

/** Identifies a PDF's content. The plan's id isn't enough: it stays the same when the plan starts or is approved. */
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
