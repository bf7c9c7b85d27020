import {
  type NutritionPlanDay,
  type NutritionPlanFood,
  type NutritionPlanMeal,
} from '@/nutrition-plans/plans/nutritionPlanRecords';
import { type MealCategory } from '@/profile-onboarding/catalogue/catalogueRecords';
import { costOf, type Food, type Meal, nutrientsOf, type openFoods, sumOfNutrients } from '../foods/foods';
import { type Profile } from '../profile-onboarding/profiles';
import { sampleId } from '../sampleId';
import { proteinTarget } from './targets';

type Foods = ReturnType<typeof openFoods>;
type Slot = { category: MealCategory; role: 'main_meal' | 'snack'; index: number; share: number };

export type PlanRole = 'ideal' | 'budget';

/** The smallest step in which food is weighed out. */
const STEP = 5;

function slotsOf({ nutrition }: Profile): Slot[] {
  const mains = nutrition?.meals_per_day ?? 3;
  const snacks = nutrition?.snacks_per_day ?? 1;
  const categories: MealCategory[] = mains === 2 ? ['lunch', 'dinner'] : ['breakfast', 'lunch', 'dinner'];
  const snackShare = 0.09;
  const mainShare = 1 - snacks * snackShare;
  const weights = Array.from({ length: mains }, (_, index) => (index === 0 && mains > 2 ? 0.8 : 1));
  const total = weights.reduce((sum, weight) => sum + weight, 0);
  const meals = weights.map((weight, index): Slot => ({
    category: categories[index] ?? 'dinner',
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
  // As the day goes: after each meal a snack, as far as there are any.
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

/** Costs and nutrients of a meal follow from what lies on the plate. */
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

/** A meal of the catalogue in the amounts that bring its share of the day's energy. */
export function servedMeal(
  foods: Foods,
  meal: Meal,
  energy: number,
  place: Pick<NutritionPlanMeal, 'id' | 'slot_role' | 'slot_index'>,
) {
  const parts = meal.items.map((item) => ({
    food: foods.byId(item.food_id)!,
    min: Number(item.min_grams),
    max: Number(item.max_grams),
  }));
  const middle = parts.reduce((sum, { food, min, max }) => sum + energyOf(food, (min + max) / 2), 0);
  const factor = middle > 0 ? energy / middle : 1;
  const served = parts.map(({ food, min, max }) => {
    const grams = Math.min(max * 1.3, Math.max(min * 0.8, ((min + max) / 2) * factor));
    return planFood(food, Math.max(STEP, Math.round(grams / STEP) * STEP));
  });
  return withTotals(foods, {
    ...place,
    meal_code: meal.code,
    name_fa: meal.name_fa,
    name_en: meal.name_en,
    is_locked: false,
    image_url: meal.image_url,
    cost_irr: 0,
    nutrient_totals: {},
    target_distribution: { goal_calories: Math.round(energy) },
    foods: served,
  });
}

/** The ids of all foods and meals that this member can't or won't eat. */
export const refusedItems = (nutrition: Profile['nutrition']) =>
  new Set(
    [
      ...(nutrition?.allergy_catalogue_items ?? []),
      ...(nutrition?.intolerance_catalogue_items ?? []),
      ...(nutrition?.disliked_catalogue_items ?? []),
    ].map(({ target_id }) => target_id),
  );

/** The catalogue's meals that this member can eat. */
export function suitableMeals(foods: Foods, { nutrition }: Profile, category: MealCategory): Meal[] {
  const refused = refusedItems(nutrition);
  const avoided: Record<string, string[]> = {
    vegetarian: ['poultry', 'گوشت_قرمز', 'ماهی_و_میگو'],
    vegan: ['poultry', 'گوشت_قرمز', 'ماهی_و_میگو', 'dairy', 'تخم‌مرغ'],
  };
  const avoidedCategories = avoided[nutrition?.dietary_pattern ?? ''] ?? [];
  return foods
    .meals()
    .filter(
      (meal) =>
        meal.category === category &&
        meal.verification_status === 'verified' &&
        !refused.has(meal.id) &&
        meal.items.every(
          ({ food_id }) => !refused.has(food_id) && !avoidedCategories.includes(foods.byId(food_id)!.category),
        ),
    );
}

const usualCost = (foods: Foods, meal: Meal) =>
  meal.items.reduce(
    (sum, item) => sum + costOf(foods.byId(item.food_id)!, (Number(item.min_grams) + Number(item.max_grams)) / 2),
    0,
  );

/** Grams for each kilocalorie. */
function proteinShare(foods: Foods, meal: Meal): number {
  const { protein_g = 0, energy_kcal = 1 } = sumOfNutrients(
    meal.items.map((item) =>
      nutrientsOf(foods.byId(item.food_id)!, (Number(item.min_grams) + Number(item.max_grams)) / 2),
    ),
  );
  return protein_g / energy_kcal;
}

const sortedBy = (meals: readonly Meal[], rank: (meal: Meal) => number): Meal[] =>
  meals
    .map((meal) => ({ meal, place: rank(meal) }))
    .sort((one, other) => one.place - other.place)
    .map(({ meal }) => meal);

type Wishes = { profile: Profile; energy: number; role: PlanRole; seed: string };

/** One day of the week pattern. The same seed makes the same day. */
export function plannedDay(foods: Foods, { profile, energy, role, seed }: Wishes, dayIndex: number): NutritionPlanDay {
  const start = parseInt(sampleId(seed).slice(0, 6), 16);
  const wantedShare = proteinTarget(profile) / energy;
  const meals = slotsOf(profile).map((slot) => {
    const suitable = suitableMeals(foods, profile, slot.category);
    const byCost = sortedBy(suitable, (meal) => usualCost(foods, meal));
    const affordable = byCost.slice(0, Math.ceil(byCost.length * (role === 'budget' ? 0.3 : 0.8)));
    const byWish = sortedBy(affordable, (meal) => Math.abs(proteinShare(foods, meal) - wantedShare));
    const choices = byWish.slice(0, Math.ceil(affordable.length * 0.5));
    // A step without a common divisor visits every meal before one returns.
    const step = choices.length % 5 === 0 ? 7 : 5;
    const meal = choices[(start + dayIndex * step + slot.index * 3) % choices.length]!;
    return servedMeal(foods, meal, energy * slot.share, {
      id: sampleId(seed, dayIndex, slot.role, slot.index),
      slot_role: slot.role,
      slot_index: slot.index,
    });
  });
  return dayWithTotals({ day_index: dayIndex, plan_date: '', cost_irr: 0, nutrient_totals: {}, meals });
}
