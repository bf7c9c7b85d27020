/*
 * Turns codes and values per 100 grams into labels and text for display. A value is read as a
 * number, scaled to a portion and then formatted; null stands for unknown along the way and
 * becomes a dash only at the end. Codes without a label are shown as plain words.
 */
import { formatPersianNumber } from '@/design/text/persianNumber';
import { type CatalogueFood, type FoodPortion, type Numeric } from '@/food-catalogue/catalogueRecords';

/**
 * Also the mark by which `withUnit` recognises an unknown value and leaves out its unit.
 */
const UNKNOWN = '—';

const categories = new Map([
  ['dairy', 'لبنیات'],
  ['fats', 'چربی‌ها'],
  ['fruit', 'میوه'],
  ['grains', 'غلات'],
  ['legumes', 'حبوبات'],
  ['nuts_seeds', 'مغزها و دانه‌ها'],
  ['poultry', 'مرغ و ماکیان'],
  ['starchy_vegetables', 'سبزیجات نشاسته‌ای'],
  ['vegetables', 'سبزیجات'],
]);

const nutrients = new Map([
  ['calcium_mg', 'کلسیم'],
  ['carbohydrate_g', 'کربوهیدرات'],
  ['copper_mg', 'مس'],
  ['energy_kcal', 'انرژی'],
  ['fibre_g', 'فیبر'],
  ['folate_dfe_mcg', 'فولات'],
  ['iron_mg', 'آهن'],
  ['magnesium_mg', 'منیزیم'],
  ['potassium_mg', 'پتاسیم'],
  ['protein_g', 'پروتئین'],
  ['saturated_fat_g', 'چربی اشباع'],
  ['sodium_mg', 'سدیم'],
  ['total_fat_g', 'چربی کل'],
  ['total_sugars_g', 'قند کل'],
  ['vitamin_b12_mcg', 'ویتامین B12'],
  ['vitamin_c_mg', 'ویتامین C'],
  ['vitamin_d_mcg', 'ویتامین D'],
  ['zinc_mg', 'روی'],
]);

/**
 * The order here is the order of the rows. `as const` keeps the codes literal, so that they can
 * index `food.macros`.
 */
const macros = [
  { code: 'protein_g', label: 'پروتئین' },
  { code: 'carbohydrate_g', label: 'کربوهیدرات' },
  { code: 'total_fat_g', label: 'چربی' },
] as const;

const inWords = (code: string) => code.replaceAll('_', ' ');

export const foodCatalogueCategoryLabel = (code: string): string => categories.get(code) ?? inWords(code);

/** Formats a number or a numeric string in Persian digits. */
export function formatCatalogueDisplayNumber(value: Numeric | null | undefined, maximumFractionDigits = 1): string {
  // Zero is a known value and is shown as a digit, not as a dash.
  const number = numberOf(value);
  return number === null ? UNKNOWN : formatPersianNumber(number, { maximumFractionDigits });
}

function numberOf(value: Numeric | null | undefined): number | null {
  // Has to come before the conversion, because `Number(null)` is 0 and would make an unknown value
  // look like zero. Text such as "a bowl" becomes NaN and ends up as null below.
  if (value === null || value === undefined) return null;
  const number = Number(value);
  return Number.isFinite(number) ? number : null;
}

/**
 * Without a marked default the first portion is used, and an empty list gives null.
 */
export const selectDefaultFoodPortion = ({ portions }: CatalogueFood): FoodPortion | null =>
  portions.find(({ is_default }) => is_default === true) ?? portions[0] ?? null;

/** Scales a value per 100 grams to the portion; without a portion it stays per 100 grams. */
export function scaleFoodCatalogueValue(value: Numeric | null | undefined, portion: FoodPortion | null): number | null {
  const number = numberOf(value);
  const grams = numberOf(portion?.grams);
  // A value of "116" and a portion of 200 grams give 116 * 200 / 100 = 232. An unknown weight
  // leaves the value per 100 grams.
  return number === null || grams === null ? number : (number * grams) / 100;
}

export const foodCatalogueBasisLabel = (portion: FoodPortion | null): string =>
  portion ? `در ${portion.label_fa}` : 'در هر ۱۰۰ گرم';

const shown = (value: Numeric | null | undefined, portion: FoodPortion | null) =>
  formatCatalogueDisplayNumber(scaleFoodCatalogueValue(value, portion));

const withUnit = (value: string, unit: string) => ({ value, unit: value === UNKNOWN ? undefined : unit });

/** The calories per default portion, or per 100 grams if the food has no portions. Unknown calories have no `unit`. */
export const foodCatalogueCalories = (food: CatalogueFood) => ({
  label: 'کالری',
  ...withUnit(shown(food.macros.energy_kcal, selectDefaultFoodPortion(food)), 'kcal'),
});

export const foodCatalogueMacroRows = (food: CatalogueFood) =>
  macros.map(({ code, label }) => ({
    code,
    label,
    ...withUnit(shown(food.macros[code], selectDefaultFoodPortion(food)), 'گرم'),
  }));

/** Without a portion as the `basis`, null gives the values per 100 grams; by default it is the default portion. */
export const foodCatalogueNutrientRows = (food: CatalogueFood, basis = selectDefaultFoodPortion(food)) =>
  food.nutrients.map(({ nutrient_code: code, unit, value_per_100g }) => ({
    code,
    label: nutrients.get(code) ?? inWords(code),
    unit,
    value: shown(value_per_100g, basis),
  }));
