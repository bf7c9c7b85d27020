/*
 * Checks that the same recipe data gives details only for an item of the kind 'prepared_recipe',
 * that an unlisted nutrient is dropped, and that a missing status and cost get their defaults.
 */
import { type NutritionPlanFood } from '../plans/nutritionPlanRecords';
import { preparedRecipePresentation } from './preparedRecipe';

test('only a prepared recipe has recipe details, with its known nutrients', () => {
  const food = (item_kind: string) =>
    ({
      item_kind,
      prepared_recipe: { nutrients_per_100g: { protein_g: 4, other: 1 } },
    }) as unknown as NutritionPlanFood;
  expect(preparedRecipePresentation(food('food'))).toBeNull();
  expect(preparedRecipePresentation(food('prepared_recipe'))).toEqual({
    status: 'estimated',
    costIrrPer100g: null,
    nutrients: [{ code: 'protein_g', value: 4 }],
  });
});
