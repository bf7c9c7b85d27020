/*
 * Finds foods that can take the place of one food in a planned meal, and makes the exchange. Both
 * paths first find the food in the meal and then size the other food with `sameEnergy`, so an
 * option is offered in the amount that the meal will get.
 */
import { type NutritionPlanFood, type NutritionPlanMeal } from '@/nutrition-plans/plans/nutritionPlanRecords';
import { type Food, nutrientsOf, type openFoods } from '../foods/foods';
import { hasKnownIngredients } from '../foods/ingredients';
import { conflict, notFound } from '../problem';
import { planFood, withTotals } from './mealPlanner';

type Foods = ReturnType<typeof openFoods>;

/**
 * A food without an energy value counts as 0 kcal, and `sameEnergy` then keeps the weight.
 */
const energyOf = (food: Food, grams: number) => nutrientsOf(food, grams).energy_kcal ?? 0;

function foodOf(meal: NutritionPlanMeal, foodId: string): NutritionPlanFood {
  const food = meal.foods.find(({ food_id }) => food_id === foodId);
  if (!food) throw notFound('The food', 'FOOD_NOT_FOUND');
  return food;
}

/** The amount of `other` with the same energy as `food`. The weight may at most halve or double. */
function sameEnergy(foods: Foods, food: NutritionPlanFood, other: Food): NutritionPlanFood {
  // For 100 g with 200 kcal, a food with 4 kcal per gram gives 50 g. One with 0.5 would need 400
  // g, but is held at 200 g.
  const perGram = energyOf(other, 1);
  const grams = perGram > 0 ? energyOf(foods.bySlug(food.slug)!, food.grams) / perGram : food.grams;
  return planFood(other, Math.max(5, Math.round(Math.min(food.grams * 2, Math.max(food.grams / 2, grams)) / 5) * 5));
}

/** Foods of the same category that can replace this one, except those that the member can't or won't eat. */
export function foodReplacements(
  foods: Foods,
  meal: NutritionPlanMeal,
  foodId: string,
  isRefused: (id: string) => boolean,
): NutritionPlanFood[] {
  const food = foodOf(meal, foodId);
  const known = foods.byId(foodId)!;
  return foods
    .search({ category: known.category })
    .filter(
      (other) =>
        other.price &&
        hasKnownIngredients(other) &&
        !isRefused(other.id) &&
        !meal.foods.some(({ food_id }) => food_id === other.id),
    )
    .map((other) => sameEnergy(foods, food, other));
}

export function replacedFood(
  foods: Foods,
  meal: NutritionPlanMeal,
  foodId: string,
  replacementId: string,
): NutritionPlanMeal {
  const food = foodOf(meal, foodId);
  const replacement = foods.byId(replacementId);
  if (!replacement) throw notFound('The other food', 'FOOD_REPLACEMENT_NOT_FOUND');
  if (replacement.category !== foods.byId(foodId)?.category) {
    throw conflict('This food does not fit.', 'FOOD_REPLACEMENT_INCOMPATIBLE');
  }
  // Compares by identity, which works because `foodOf` returns the meal's own object. The given
  // meal stays unchanged.
  const changed = meal.foods.map((item) => (item === food ? sameEnergy(foods, food, replacement) : item));
  return withTotals(foods, { ...meal, foods: changed });
}
