import { type NutritionPlan, type NutritionPlanMeal } from '../plans/nutritionPlanRecords';

/** A member's change to the meals of a plan. Each creates a new revision. */
export type PlanEdit =
  | { kind: 'remove'; mealId: string }
  | { kind: 'meal'; mealId: string; replacementId: string; name: string }
  | { kind: 'food'; mealId: string; foodId: string; replacementId: string }
  /** Regenerates all unlocked meals of a day. */
  | { kind: 'day'; dayIndex: number };

/** A meal that differs between two revisions. An added meal has only `is`, and a removed meal has only `was`. */
type MealChange = { dayIndex: number; was?: NutritionPlanMeal; is?: NutritionPlanMeal };

/** Whether this edit is the only difference between the two plans. */
export function holdsEdit(before: NutritionPlan, after: NutritionPlan, edit: PlanEdit): boolean {
  const changes = mealChanges(before, after);
  if (edit.kind === 'day') {
    // A single changed meal doesn't prove that the day was regenerated: the meal may have been replaced on another
    // phone.
    return changes.length > 1 && changes.every(({ dayIndex, was, is }) => dayIndex === edit.dayIndex && was && is);
  }
  const [change, ...others] = changes;
  if (!change || others.length > 0 || change.was?.id !== edit.mealId) return false;
  const { is } = change;
  if (!is) return edit.kind === 'remove';
  if (edit.kind === 'meal') return mealName(is) === edit.name;
  const hasFood = (id: string) => is.foods.some(({ food_id }) => food_id === id);
  return edit.kind === 'food' && hasFood(edit.replacementId) && !hasFood(edit.foodId);
}

export const mealName = ({ name_fa, name_en }: { name_fa: string | null; name_en: string | null }) =>
  name_fa || name_en;

function mealChanges(before: NutritionPlan, after: NutritionPlan): MealChange[] {
  const [was, is] = [mealsBySlot(before), mealsBySlot(after)];
  return [...new Set([...was.keys(), ...is.keys()])].flatMap((slot) => {
    const [one, other] = [was.get(slot), is.get(slot)];
    if (one && other && plateOf(one.meal) === plateOf(other.meal)) return [];
    return { dayIndex: (one ?? other)!.dayIndex, was: one?.meal, is: other?.meal };
  });
}

const mealsBySlot = ({ days }: NutritionPlan) =>
  new Map(
    days.flatMap(({ day_index: dayIndex, meals }) =>
      meals.map((meal) => [`${dayIndex} ${meal.slot_role} ${meal.slot_index}`, { dayIndex, meal }] as const),
    ),
  );

/** A meal's names and foods, for comparing revisions. Locks and prices are left out: they also change without edits. */
const plateOf = ({ name_fa, name_en, foods }: NutritionPlanMeal) =>
  JSON.stringify([name_fa, name_en, foods.map(({ food_id, slug, grams }) => [food_id ?? slug, grams])]);
