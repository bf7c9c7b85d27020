/*
 * Defines the fields of the form for a new food and turns the typed text into the record that the
 * catalogue receives. The two lists drive the form's type, its inputs and the completeness check,
 * so a new entry reaches all of them. `publishedFood` trims, parses and checks the text, then adds
 * the fixed values that foods entered this way share.
 */
import { numericValue } from '@/core/numericValue';
import { type CatalogueFoodInput, type DietaryPattern } from '@/food-catalogue/catalogueRecords';

export const primaryNutrients = [
  { code: 'energy_kcal', label: 'کالری', unit: 'kcal' },
  { code: 'protein_g', label: 'پروتئین', unit: 'g' },
  { code: 'carbohydrate_g', label: 'کربوهیدرات', unit: 'g' },
  { code: 'total_fat_g', label: 'چربی', unit: 'g' },
  { code: 'fibre_g', label: 'فیبر', unit: 'g' },
] as const;

export const foodTexts = ['slug', 'name_fa', 'name_en', 'category', 'source_name', 'source_reference'] as const;

type FieldName = (typeof foodTexts)[number] | (typeof primaryNutrients)[number]['code'];

/** The fields as typed. */
export type FoodForm = Record<FieldName, string>;

/**
 * Grains aren't here, so they're marked for omnivores only, like every category that this file
 * doesn't name.
 */
const plants = new Set(['fruit', 'vegetables', 'starchy_vegetables', 'legumes', 'nuts_seeds']);

/** The diets that allow every food of this category. */
function dietaryPatternsOf(category: string): DietaryPattern[] {
  if (plants.has(category)) return ['omnivore', 'vegetarian', 'vegan'];
  return category === 'dairy' ? ['omnivore', 'vegetarian'] : ['omnivore'];
}

/** Returns null for an incomplete form. Trims each field, because keyboards add a space after a completed word. */
export function publishedFood(typed: FoodForm, now: Date): CatalogueFoodInput | null {
  const form = Object.fromEntries(Object.entries(typed).map(([name, text]) => [name, text.trim()])) as FoodForm;
  // An empty field becomes NaN and fails the check below, so a forgotten nutrient isn't published
  // as 0. A typed 0 is valid.
  const values = primaryNutrients.map(({ code, unit }) => ({
    nutrient_code: code,
    unit,
    value_per_100g: form[code] ? numericValue(form[code]) : NaN,
  }));
  const isComplete =
    foodTexts.every((name) => form[name]) &&
    values.every(({ value_per_100g: value }) => Number.isFinite(value) && value >= 0);
  if (!isComplete) return null;

  // The source is repeated on each nutrient, because the form has one source for the whole food.
  const { slug, name_fa, name_en, category, source_name, source_reference } = form;
  const ofSource = { source_name, source_reference };
  // The access date is the UTC day of `now`: 2026-12-24T12:00:00Z gives "2026-12-24".
  return {
    slug,
    name_fa,
    name_en,
    category,
    ...ofSource,
    aliases: [],
    canonical_quantity: 100,
    canonical_unit: 'g',
    data_version: 'admin-verified-v1',
    dietary_patterns: dietaryPatternsOf(category),
    edible_portion: 1,
    measurement_basis: 'as_purchased',
    nutrients: values.map((value) => ({ ...value, ...ofSource, confidence: 'high', unit_form: 'nutrient_mass' })),
    roles: ['flexible'],
    source_access_date: now.toISOString().slice(0, 10),
    source_food_id: null,
    verification_status: 'verified',
  };
}
