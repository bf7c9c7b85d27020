/*
 * Turns the food and meal JSON into one in-memory catalogue and works out nutrients and costs for
 * amounts in grams. `openFoods` reads the foods first, because each meal item takes its Persian
 * name from them. The list and both maps hold the same food objects, so setting a field on a food
 * shows in every lookup. The functions at the end are pure: `nutrientsOf` scales one food, and
 * `sumOfNutrients` adds up such results.
 */
import { type CatalogueFood, type CatalogueMeal, type CatalogueFoodPrice } from '@/food-catalogue/catalogueRecords';
import { DAY } from '../days';
import { holds } from '../nameSearch';
import { sampleId } from '../sampleId';
import { type ServiceContext } from '../serviceContext';
import foodData from './data/foods.json';
import mealData from './data/meals.json';

type FoodRow = (typeof foodData.foods)[number];

/**
 * The fields added here serve cost, search and removal, and come on top of the catalogue record.
 */
export type Food = CatalogueFood & {
  /** The weight of the unit that `price` is for, such as a kilogram or a piece. Null without a price. */
  unitGrams: number | null;
  measurement_basis: string;
  aliases: string[];
  /** Removed foods leave the catalogue but stay in the plans and food logs that contain them. */
  isRemoved: boolean;
};

export type Meal = CatalogueMeal & { name_en: string };

/**
 * Foods and meal items each derive the id from the slug on their own, so both have to go through
 * this function to agree.
 */
export const foodId = (slug: string) => sampleId('food', slug);

/**
 * Null stays null, so a food without a picture gets no broken path; `apple` becomes
 * `/media/foods/apple.webp`.
 */
const pictureUrl = (picture: string | null) => picture && `/media/foods/${picture}.webp`;

/**
 * `per_100g` has no codes of its own: its value at position i belongs to entry i of
 * `foodData.nutrients`, so both must keep the same order. The first portion of a row becomes the
 * default one.
 */
function readFood(row: FoodRow, pricedAt: string): Food {
  const values = row.per_100g as (number | null)[];
  // The `!` checks nothing at run time, so the four macro codes have to be in the nutrient list.
  const valueOf = (code: string) =>
    values[foodData.nutrients.findIndex(({ nutrient_code }) => nutrient_code === code)]!;
  return {
    id: foodId(row.slug),
    slug: row.slug,
    name_fa: row.name_fa,
    name_en: row.name_en,
    category: row.category,
    image_url: pictureUrl(row.picture),
    macros: {
      energy_kcal: valueOf('energy_kcal'),
      protein_g: valueOf('protein_g'),
      carbohydrate_g: valueOf('carbohydrate_g'),
      total_fat_g: valueOf('total_fat_g'),
    },
    nutrients: foodData.nutrients.map((nutrient, index) => ({ ...nutrient, value_per_100g: values[index] ?? null })),
    portions: (row.portions as [keyof typeof foodData.portions, number][]).map(([code, grams], index) => ({
      code,
      ...foodData.portions[code],
      grams,
      is_default: index === 0,
    })),
    allergen_tags: row.allergen_tags,
    source: foodData.sources[row.source as keyof typeof foodData.sources],
    price: row.price && {
      reference_price_toman: null,
      reference_price_irr: row.price.reference_price_irr,
      reference_unit: row.price.reference_unit as CatalogueFoodPrice['reference_unit'],
      canonical_unit: row.price.reference_unit as CatalogueFoodPrice['reference_unit'],
      source: 'market',
      status: 'accepted',
      observed_at: pricedAt,
      accepted_at: pricedAt,
    },
    unitGrams: row.price?.unit_grams ?? null,
    measurement_basis: row.measurement_basis,
    aliases: [],
    isRemoved: false,
  };
}

export type FoodSearch = { query?: string; category?: string };

/** All foods and meals of the service, for plans, food logs, and members' preferences and intolerances. */
export function openFoods({ now }: Pick<ServiceContext, 'now'>) {
  const pricedAt = new Date(now() - DAY).toISOString();
  const foods = foodData.foods.map((row) => readFood(row, pricedAt));
  // If two rows shared a slug, the later one would win here while the list kept both.
  const bySlug = new Map(foods.map((food) => [food.slug, food]));
  const byId = new Map(foods.map((food) => [food.id, food]));

  // Item names are copied now and don't follow a later renaming. An item whose slug isn't among
  // the foods throws here, when the catalogue opens.
  const meals: Meal[] = mealData.map((meal) => ({
    id: sampleId('meal', meal.code),
    code: meal.code,
    category: meal.category as Meal['category'],
    name_fa: meal.name_fa,
    name_en: meal.name_en,
    image_url: pictureUrl(meal.picture),
    verification_status: meal.verification_status as Meal['verification_status'],
    items: meal.items.map(({ food, ...item }) => ({
      ...item,
      food_id: foodId(food),
      food_name_fa: bySlug.get(food)!.name_fa,
    })),
  }));

  return {
    categories: foodData.categories,
    bySlug: (slug: string) => bySlug.get(slug),
    // Finds removed foods too, unlike `search`, so that old plans and logs can still show them.
    byId: (id: string) => byId.get(id),
    /** In the order of the catalogue, without removed foods. */
    search({ query = '', category }: FoodSearch = {}): Food[] {
      return foods.filter(
        (food) =>
          !food.isRemoved &&
          (!category || food.category === category) &&
          [food.name_fa, food.name_en, ...food.aliases].some((name) => holds(name, query)),
      );
    },
    // Puts the food first, so searches return it before the older ones. Slug and id must be new,
    // because the maps hold one food for each.
    add(food: Food) {
      foods.unshift(food);
      bySlug.set(food.slug, food);
      byId.set(food.id, food);
    },
    meals: (): readonly Meal[] => meals,
    foodOrMeal: (id: string): Food | Meal | undefined => byId.get(id) ?? meals.find((meal) => meal.id === id),
    searchMeals: (query = '') =>
      meals.filter(
        ({ name_fa, name_en, verification_status }) =>
          verification_status === 'verified' && [name_fa, name_en].some((name) => holds(name, query)),
      ),
  };
}

/** The nutrients in an amount of food, by code; unknown ones are left out. */
export function nutrientsOf(food: Food, grams: number): Record<string, number> {
  // Only null counts as unknown; a measured 0 stays in the result.
  const known = food.nutrients.filter(({ value_per_100g }) => value_per_100g !== null);
  return Object.fromEntries(
    known.map(({ nutrient_code, value_per_100g }) => [nutrient_code, (Number(value_per_100g) * grams) / 100]),
  );
}

/** In Rial; 0 if the price is unknown. */
export function costOf({ price, unitGrams }: Food, grams: number): number {
  // A unit weight of 0 also ends here, which keeps the division below from giving infinity.
  if (!price || !unitGrams) return 0;
  // 250 g at 800,000 Rial for a unit of 1000 g cost 200,000. Each call rounds to whole Rials, so a
  // sum of costs can differ slightly from the cost of the summed grams.
  return Math.round((grams / unitGrams) * Number(price.reference_price_irr));
}

/**
 * A code missing from one part adds nothing: `{ a: 1 }` and `{ a: 2, b: 3 }` give `{ a: 3, b: 3
 * }`. No parts give an empty object.
 */
export function sumOfNutrients(parts: readonly Record<string, number>[]): Record<string, number> {
  const total: Record<string, number> = {};
  for (const part of parts) {
    for (const [code, amount] of Object.entries(part)) total[code] = (total[code] ?? 0) + amount;
  }
  return total;
}
