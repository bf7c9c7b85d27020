/*
 * Tests how food values are scaled to a portion, formatted in Persian digits and labelled. Two
 * helpers build the foods, so that the cases differ only in their portions and their energy.
 */
import { type CatalogueFood, type FoodPortion } from '@/food-catalogue/catalogueRecords';
import {
  foodCatalogueBasisLabel,
  foodCatalogueCalories,
  foodCatalogueCategoryLabel,
  foodCatalogueMacroRows,
  foodCatalogueNutrientRows,
} from './foodValues';

const portion = (label_fa: string, grams: number | string, is_default = false): FoodPortion => ({
  code: label_fa,
  label_fa,
  grams,
  quantity: 1,
  is_default,
});

/**
 * The cast allows a record with only these fields. Null can be passed as the energy to mean
 * unknown, because the default replaces only undefined.
 */
const lentils = (portions: FoodPortion[], energy_kcal: number | string | null = '116') =>
  ({
    macros: { energy_kcal, protein_g: 9, carbohydrate_g: null, total_fat_g: 0.4 },
    nutrients: [
      { nutrient_code: 'iron_mg', unit: 'mg', value_per_100g: '3.3' },
      { nutrient_code: 'beta_carotene', unit: 'mcg', value_per_100g: null },
    ],
    portions,
  }) as CatalogueFood;

// From 116 kcal per 100 grams, 200 grams give 232 and 15 grams give 17.4. A weight that isn't a
// number leaves 116 as it is.
test.each([
  ['the default portion', [portion('قاشق', 15), portion('کاسه', '200', true)], '۲۳۲'],
  ['the first portion if none is the default', [portion('قاشق', 15), portion('کاسه', 200)], '۱۷٫۴'],
  ['100 grams if there is no portion', [], '۱۱۶'],
  ['100 grams if the weight of the portion is unknown', [portion('کاسه', 'a bowl')], '۱۱۶'],
])('calories are given for %s', (_, portions, value) => {
  expect(foodCatalogueCalories(lentils(portions))).toEqual({ label: 'کالری', value, unit: 'kcal' });
});

test('an unknown value is a dash without a unit, and an unknown code is shown as plain words', () => {
  // The portion of 200 grams doubles the 9 grams of protein to 18 and the 0.4 of fat to 0.8.
  const food = lentils([portion('کاسه', 200)], null);
  expect(foodCatalogueCalories(food)).toMatchObject({ value: '—', unit: undefined });
  expect(foodCatalogueMacroRows(food).map(({ value, unit }) => [value, unit])).toEqual([
    ['۱۸', 'گرم'],
    ['—', undefined],
    ['۰٫۸', 'گرم'],
  ]);
  expect(foodCatalogueNutrientRows(food, null).map(({ label, value }) => `${label} ${value}`)).toEqual([
    'آهن ۳٫۳',
    'beta carotene —',
  ]);
  expect([foodCatalogueCategoryLabel('sea_food'), foodCatalogueBasisLabel(null)]).toEqual([
    'sea food',
    'در هر ۱۰۰ گرم',
  ]);
});
