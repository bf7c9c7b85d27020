/*
 * Turns raw replies about plans, bundles, histories and shopping lists into records whose listed
 * fields have a usable value. Each exported function first checks the one thing its record can't
 * do without, then fills in the rest. A plan passes its days down to meals and foods, and a bundle
 * reuses the same path for both of its plans. Records are mostly built by spreading the input
 * first, so unlisted fields survive and the normalized ones override.
 */
import { checkedReply } from '@/core/checkedReply';
import { isRecord } from '@/core/isRecord';
import { numberIn, recordIn, recordsIn, textIn, textsIn } from '@/core/partialRecords';
import {
  type NutrientTotals,
  type NutritionPlan,
  type NutritionPlanBundle,
  type NutritionPlanDay,
  type NutritionPlanFood,
  type NutritionPlanHistoryItem,
  type NutritionPlanMeal,
  type NutritionPlanNutrient,
  type NutritionShoppingItem,
  type NutritionShoppingListRecord,
} from './nutritionPlanRecords';

/** These functions normalize the service's records: missing fields get defaults that the screens can show. */

type Part = Record<string, unknown>;

/** NaN if missing, which is formatted as «—». */
const amountIn = (value: unknown): number => numberIn(value) ?? NaN;
/**
 * Missing text becomes empty, so code that compares or prints it needs no null check.
 */
const wordIn = (value: unknown): string => textIn(value) ?? '';

/**
 * Leaves out a total that isn't a number instead of making it NaN: of one total of 2000 and one of
 * null, only the first stays. Readers must expect absent keys.
 */
const totalsIn = (value: unknown): NutrientTotals =>
  Object.fromEntries(Object.entries(recordIn(value)).filter(([, total]) => numberIn(total) !== null)) as NutrientTotals;

/** Rejects a plan without an id, which could be neither followed nor changed. */
export function wholePlan(reply: unknown): NutritionPlan {
  // An empty id fails as well, since `Boolean('')` is false.
  const plan = checkedReply<NutritionPlan>('nutrition plan', reply, ({ id }) => Boolean(textIn(id)));
  return {
    ...plan,
    revision: amountIn(plan.revision),
    lifecycle_status: wordIn(plan.lifecycle_status),
    review_status: wordIn(plan.review_status),
    physician_change_summary: recordsIn(plan.physician_change_summary),
    warning_codes: textsIn(plan.warning_codes),
    budget_status: wordIn(plan.budget_status),
    weekly_cost_irr: amountIn(plan.weekly_cost_irr),
    weekly_budget_irr: amountIn(plan.weekly_budget_irr),
    nutrients: Object.fromEntries(
      Object.entries(recordIn(plan.nutrients)).flatMap(([code, nutrient]) =>
        isRecord(nutrient) ? [[code, wholeNutrient(nutrient, code)]] : [],
      ),
    ),
    days: recordsIn(plan.days).map(wholeDay),
  };
}

/**
 * The key in the plan's `nutrients` stands in for a missing code. Without a status the nutrient
 * counts as `data_incomplete`, so a gap isn't taken for a met target. The difference stays null
 * when missing, unlike the planned amount, which becomes NaN.
 */
const wholeNutrient = (nutrient: Part, code: string): NutritionPlanNutrient => ({
  ...nutrient,
  nutrient_code: textIn(nutrient.nutrient_code) ?? code,
  planned: amountIn(nutrient.planned),
  unit: wordIn(nutrient.unit),
  status: textIn(nutrient.status) ?? 'data_incomplete',
  difference_from_preferred: numberIn(nutrient.difference_from_preferred),
});

/**
 * A day without an index takes its position, counted from zero: the third day gets 2.
 */
const wholeDay = (day: Part, index: number): NutritionPlanDay => ({
  ...day,
  day_index: numberIn(day.day_index) ?? index,
  plan_date: wordIn(day.plan_date),
  cost_irr: amountIn(day.cost_irr),
  nutrient_totals: totalsIn(day.nutrient_totals),
  meals: recordsIn(day.meals).map(wholeMeal),
});

/**
 * Names, code and image stay null when missing, so that a screen can tell them from text. The slot
 * falls back to the meal's position within its day. Only a literal true locks a meal; a missing
 * flag leaves it unlocked.
 */
const wholeMeal = (meal: Part, index: number): NutritionPlanMeal => ({
  ...meal,
  id: wordIn(meal.id),
  meal_code: textIn(meal.meal_code),
  name_fa: textIn(meal.name_fa),
  name_en: textIn(meal.name_en),
  slot_role: wordIn(meal.slot_role),
  slot_index: numberIn(meal.slot_index) ?? index,
  is_locked: meal.is_locked === true,
  image_url: textIn(meal.image_url),
  cost_irr: amountIn(meal.cost_irr),
  nutrient_totals: totalsIn(meal.nutrient_totals),
  foods: recordsIn(meal.foods).map(wholeFood),
});

/**
 * Here the names become empty text instead of null, unlike those of a meal.
 */
const wholeFood = (food: Part): NutritionPlanFood => ({
  ...food,
  slug: wordIn(food.slug),
  food_id: textIn(food.food_id),
  item_kind: wordIn(food.item_kind),
  name_fa: wordIn(food.name_fa),
  name_en: wordIn(food.name_en),
  image_url: textIn(food.image_url),
  grams: amountIn(food.grams),
  measurement_basis: textIn(food.measurement_basis),
  cost_irr: amountIn(food.cost_irr),
});

/**
 * Unlike a single plan, either plan of a bundle may be absent.
 */
export function wholeBundle(reply: unknown): NutritionPlanBundle {
  // Only an undefined `bundle_id` is refused; null passes this check.
  const bundle = checkedReply<NutritionPlanBundle>(
    'nutrition plan bundle',
    reply,
    ({ bundle_id }) => bundle_id !== undefined,
  );
  // Tests the id first, because `wholePlan` would reject the value and the other plan would be
  // lost with it.
  const plan = (value: unknown) => (textIn(recordIn(value).id) ? wholePlan(value) : null);
  return {
    ...bundle,
    ideal_plan: plan(bundle.ideal_plan),
    budget_plan: plan(bundle.budget_plan),
    comparison: isRecord(bundle.comparison) ? bundle.comparison : null,
  };
}

/** Drops versions without an id, which couldn't be opened. */
export const wholeHistory = (reply: unknown): Required<NutritionPlanHistoryItem>[] =>
  recordsIn(checkedReply<unknown[]>('nutrition plan history', reply, Array.isArray)).flatMap((item) => {
    // Returning an empty array lets `flatMap` drop the item. The others are built field by field
    // without a spread, so nothing beyond these four fields gets through.
    const id = textIn(item.id);
    if (!id) return [];
    return {
      id,
      lifecycle_status: wordIn(item.lifecycle_status),
      created_at: wordIn(item.created_at),
      revision: amountIn(item.revision),
    };
  });

export function wholeShoppingList(reply: unknown): NutritionShoppingListRecord {
  // A reply without an `items` array must not pass for an empty list, which would tell the member
  // that there is nothing to buy.
  const list = checkedReply<NutritionShoppingListRecord>('shopping list', reply, ({ items }) => Array.isArray(items));
  return {
    ...list,
    approval_status: wordIn(list.approval_status),
    total_cost_irr: amountIn(list.total_cost_irr),
    warning_codes: textsIn(list.warning_codes),
    items: recordsIn(list.items).map(wholeShoppingItem),
  };
}

/**
 * A missing quantity or cost becomes NaN and not 0, so it can't be read as nothing needed or free
 * of charge.
 */
const wholeShoppingItem = (item: Part): NutritionShoppingItem => ({
  ...item,
  food_id: wordIn(item.food_id),
  name_fa: wordIn(item.name_fa),
  name_en: wordIn(item.name_en),
  required_quantity: amountIn(item.required_quantity),
  canonical_unit: wordIn(item.canonical_unit),
  cost_irr: amountIn(item.cost_irr),
});
