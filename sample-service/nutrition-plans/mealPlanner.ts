import {
  type NutritionPlanDay,
  type NutritionPlanFood,
  type NutritionPlanMeal,
} from '@/nutrition-plans/plans/nutritionPlanRecords';
import { type NutritionEstimate } from '@/nutrition-plans/targets/nutritionTargetRecords';
import { type MealCategory } from '@/food-catalogue/catalogueRecords';
import { costOf, type Food, type Meal, nutrientsOf, type openFoods, sumOfNutrients } from '../foods/foods';
import { containsIngredient, refusedIngredients } from '../foods/ingredients';
import { type Profile } from '../profile-onboarding/profiles';
import { sampleId } from '../sampleId';
import { measuredNutrients } from './planNutrients';

type Foods = ReturnType<typeof openFoods>;
type Slot = { category: MealCategory; role: 'main_meal' | 'snack'; index: number; share: number };

export type PlanRole = 'ideal' | 'budget';

/** Amounts of food are rounded to multiples of this, in grams. */
const STEP = 5;
/** The margin that the planner tries to keep to each nutrient limit, as a fraction of the limit. */
const ROOM = 0.15;
/** If a meal would take more than this many usual portions, other meals are preferred. */
export const LARGE_PORTION = 1.7;

function slotsOf({ nutrition }: Profile): Slot[] {
  const mains = nutrition?.meals_per_day ?? 3;
  const snacks = nutrition?.snacks_per_day ?? 1;
  const categories: MealCategory[] = mains === 2 ? ['lunch', 'dinner'] : ['breakfast', 'lunch', 'dinner'];
  const snackShare = 0.09;
  const mainShare = 1 - snacks * snackShare;
  const weights = Array.from({ length: mains }, (_, index) => (index === 0 && mains > 2 ? 0.8 : 1));
  const total = weights.reduce((sum, weight) => sum + weight, 0);
  const meals = weights.map((weight, index): Slot => ({
    category: categories[index] ?? 'lunch',
    role: 'main_meal',
    index,
    share: (mainShare * weight) / total,
  }));
  const between = Array.from({ length: snacks }, (_, index): Slot => ({
    category: 'snack',
    role: 'snack',
    index,
    share: snackShare,
  }));
  // Puts a snack after each main meal, beginning with the first. Any further snacks come last.
  return [...meals.flatMap((meal, index) => [meal, ...between.slice(index, index + 1)]), ...between.slice(mains)];
}

const energyOf = (food: Food, grams: number) => nutrientsOf(food, grams).energy_kcal ?? 0;

export function planFood(food: Food, grams: number): NutritionPlanFood {
  return {
    slug: food.slug,
    food_id: food.id,
    item_kind: 'food',
    name_fa: food.name_fa,
    name_en: food.name_en,
    image_url: food.image_url,
    grams,
    measurement_basis: food.measurement_basis,
    cost_irr: costOf(food, grams),
  };
}

/** Recalculates a meal's cost and nutrients from its foods. */
export function withTotals(foods: Foods, meal: NutritionPlanMeal): NutritionPlanMeal {
  return {
    ...meal,
    cost_irr: meal.foods.reduce((sum, { cost_irr }) => sum + cost_irr, 0),
    nutrient_totals: rounded(
      sumOfNutrients(meal.foods.map(({ slug, grams }) => nutrientsOf(foods.bySlug(slug)!, grams))),
    ),
  };
}

export const dayWithTotals = (day: NutritionPlanDay): NutritionPlanDay => ({
  ...day,
  cost_irr: day.meals.reduce((sum, { cost_irr }) => sum + cost_irr, 0),
  nutrient_totals: rounded(sumOfNutrients(day.meals.map(({ nutrient_totals }) => nutrient_totals))),
});

const rounded = (totals: Record<string, number>) =>
  Object.fromEntries(Object.entries(totals).map(([code, amount]) => [code, Math.round(amount * 10) / 10]));

/** One usual portion of a meal: the middle of each food's range. */
const usualParts = (foods: Foods, { items }: Meal) =>
  items.map((item) => ({
    food: foods.byId(item.food_id)!,
    grams: (Number(item.min_grams) + Number(item.max_grams)) / 2,
  }));

/** How many usual portions of a meal provide this energy. */
export const portionsOf = (foods: Foods, meal: Meal, energy: number): number =>
  energy / usualParts(foods, meal).reduce((sum, { food, grams }) => sum + energyOf(food, grams), 0);

/** A catalogue meal in the amounts that provide this energy. */
export function servedMeal(
  foods: Foods,
  meal: Meal,
  energy: number,
  slot: Pick<NutritionPlanMeal, 'id' | 'slot_role' | 'slot_index'>,
) {
  const portions = portionsOf(foods, meal, energy);
  return withTotals(foods, {
    ...slot,
    meal_code: meal.code,
    name_fa: meal.name_fa,
    name_en: meal.name_en,
    is_locked: false,
    image_url: meal.image_url,
    cost_irr: 0,
    nutrient_totals: {},
    target_distribution: { goal_calories: Math.round(energy) },
    foods: usualParts(foods, meal).map(({ food, grams }) =>
      planFood(food, Math.max(STEP, Math.round((grams * portions) / STEP) * STEP)),
    ),
  });
}

const idsOf = (items?: readonly { target_id: string }[] | null) => items?.map(({ target_id }) => target_id) ?? [];

/** Tells whether the member can't or won't eat a food or meal. Callers must check a meal's foods as well. */
export function refusalOf(foods: Foods, nutrition: Profile['nutrition']): (id: string) => boolean {
  const reactions = [...idsOf(nutrition?.allergy_catalogue_items), ...idsOf(nutrition?.intolerance_catalogue_items)];
  const refused = new Set([...reactions, ...idsOf(nutrition?.disliked_catalogue_items)]);
  const meals = foods.meals();
  const foodsOf = (id: string) => meals.find((meal) => meal.id === id)?.items.map(({ food_id }) => food_id) ?? [id];
  // A reaction to one food applies to all foods that share an allergen with it.
  const allergens = new Set(reactions.flatMap(foodsOf).flatMap((id) => foods.byId(id)?.allergen_tags ?? []));
  const ingredients = [...refused].flatMap((id) => {
    const food = foods.byId(id);
    return food ? refusedIngredients(food, reactions.includes(id)) : [];
  });
  return (id) => {
    if (refused.has(id)) return true;
    const food = foods.byId(id);
    if (!food) return false;
    const hasAllergen = (food.allergen_tags ?? []).some((tag) => allergens.has(tag));
    return hasAllergen || ingredients.some((ingredient) => containsIngredient(food, ingredient));
  };
}

/** The verified meals of a category that this member would eat; lunches if there are none. */
export function suitableMeals(foods: Foods, { nutrition }: Profile, category: MealCategory): Meal[] {
  const isRefused = refusalOf(foods, nutrition);
  const suitable = foods
    .meals()
    .filter(
      ({ id, items, verification_status }) =>
        verification_status === 'verified' && !isRefused(id) && !items.some(({ food_id }) => isRefused(food_id)),
    );
  const own = suitable.filter((meal) => meal.category === category);
  return own.length > 0 ? own : suitable.filter((meal) => meal.category === 'lunch');
}

/** Lowest rank first. */
export const sortedBy = <Item>(items: readonly Item[], rank: (item: Item) => number): Item[] =>
  items
    .map((item) => ({ item, rank: rank(item) }))
    .sort((one, other) => one.rank - other.rank)
    .map(({ item }) => item);

type Wishes = { profile: Profile; targets: NutritionEstimate['targets']; role: PlanRole; seed: string };

/** Plans a week whose average day stays within the limits if possible. The same seed gives the same week. */
export function plannedWeek(foods: Foods, { profile, targets, role, seed }: Wishes): NutritionPlanDay[] {
  const energy = targets.goal_calories?.preferred ?? 2000;
  const slots = slotsOf(profile);
  const menus = new Map(
    slots.map(({ category }) => [category, suitableMeals(foods, profile, category).map(asWholeDay)]),
  );
  const timesServed = new Map<string, number>();
  let daysSoFar = 0;
  let totals: Record<string, number> = {};

  /** A meal's nutrients and cost if a whole day's energy came from it. */
  function asWholeDay(meal: Meal) {
    const portions = portionsOf(foods, meal, energy);
    const parts = usualParts(foods, meal).map(({ food, grams }) => ({ food, grams: grams * portions }));
    return {
      meal,
      portions,
      nutrients: sumOfNutrients(parts.map(({ food, grams }) => nutrientsOf(food, grams))),
      cost: parts.reduce((sum, { food, grams }) => sum + costOf(food, grams), 0),
      // Varies the plan with the seed.
      chance: parseInt(sampleId(seed, meal.code).slice(0, 4), 16) / 0xffff,
    };
  }

  /** How badly a meal fits into the week so far. The planner picks the meal with the lowest value. */
  function drawbacks(
    { meal, portions, nutrients, cost, chance }: ReturnType<typeof asWholeDay>,
    share: number,
  ): number {
    const misses = measuredNutrients.map(([target, total]) => {
      const { minimum, maximum } = targets[target] ?? {};
      const planned = (totals[total] ?? 0) + (nutrients[total] ?? 0) * share;
      const under = minimum ? daysSoFar - planned / (minimum * (1 + ROOM)) : 0;
      const over = maximum ? planned / (maximum * (1 - ROOM)) - daysSoFar : 0;
      return Math.max(0, under, over) ** 2;
    });
    return (
      misses.reduce((sum, miss) => sum + miss, 0) +
      Math.max(0, portions * share - LARGE_PORTION) +
      // `cost` is in Rial per day.
      (role === 'budget' ? cost / 7_000_000 : 0) +
      chance * 0.2 +
      // No meal is repeated while there are others.
      (timesServed.get(meal.code) ?? 0) * 1000
    );
  }

  return Array.from({ length: 7 }, (_, dayIndex) => {
    const meals = slots.flatMap((slot) => {
      daysSoFar += slot.share;
      const [best] = sortedBy(menus.get(slot.category)!, (dish) => drawbacks(dish, slot.share));
      // There is no meal left if the member refuses nearly everything.
      if (!best) return [];
      timesServed.set(best.meal.code, (timesServed.get(best.meal.code) ?? 0) + 1);
      const served = servedMeal(foods, best.meal, energy * slot.share, {
        id: sampleId(seed, dayIndex, slot.role, slot.index),
        slot_role: slot.role,
        slot_index: slot.index,
      });
      totals = sumOfNutrients([totals, served.nutrient_totals]);
      return served;
    });
    return dayWithTotals({ day_index: dayIndex, plan_date: '', cost_irr: 0, nutrient_totals: {}, meals });
  });
}
