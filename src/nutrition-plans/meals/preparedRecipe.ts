/*
 * Reduces a plan's food to what the recipe card shows, or to null if it isn't a prepared recipe.
 * Without recipe data, the result is 'estimated', with no cost and no nutrients.
 */
import { type NutritionPlanFood } from '../plans/nutritionPlanRecords';

/**
 * Also sets the order of the nutrients in the result, whatever their order in the record.
 */
const recipeNutrients = ['energy_kcal', 'protein_g', 'carbohydrate_g', 'total_fat_g', 'fibre_g'];

export function preparedRecipePresentation({ item_kind, prepared_recipe: recipe }: NutritionPlanFood) {
  if (item_kind !== 'prepared_recipe') return null;
  const values = recipe?.nutrients_per_100g ?? {};
  return {
    status: recipe?.status ?? 'estimated',
    costIrrPer100g: recipe?.cost_irr_per_100g ?? null,
    nutrients: recipeNutrients.filter((code) => code in values).map((code) => ({ code, value: values[code]! })),
  };
}
