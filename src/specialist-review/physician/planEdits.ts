import { numericValue } from '@/core/numericValue';
import { type NutritionPlan, type NutritionPlanMeal } from '@/nutrition-plans/plans/nutritionPlanRecords';
import { type OpenCase } from './clinicalDeeds';

/** One food of the shown plan, and where what becomes of it is said. */
export type FoodPlace = { meal: NutritionPlanMeal; foodId: string; place: string };

const LEAST_GRAMS = 1;
const MOST_GRAMS = 5000;

export const gramsKey = (mealId: string, foodId: string) => `${mealId}:${foodId}`;

type Edit = {
  button: string;
  place: string;
  donePlace?: string;
  done: string;
  /** Sends the change of this revision, and yields the one that it makes. */
  change: (planId: string) => Promise<NutritionPlan>;
  /** Whether a newer revision holds the change. */
  isIn: (plan: NutritionPlan) => boolean;
  onDone?: () => void;
};

/** The physician's changes of the plan in the open case; each makes a new revision. */
export function planEdits({ api, plan, work, write, run, unmoved, keep, refuse }: OpenCase) {
  function edit({ change, isIn, onDone, ...deed }: Edit) {
    if (!plan) return;
    run({
      ...deed,
      before: () => unmoved(plan),
      send: ({ id }) => change(id),
      async proof({ id, revision }) {
        const now = await api.getPlan(id);
        return now.revision > revision && isIn(now) ? now : null;
      },
      onDone(next) {
        keep(next);
        onDone?.();
      },
    });
  }

  /** The same meal in a later revision, which may have given it another id. */
  const mealIn = (later: NutritionPlan, meal: NutritionPlanMeal) => {
    const day = plan?.days.find(({ meals }) => meals.includes(meal));
    return later.days
      .find(({ day_index }) => day_index === day?.day_index)
      ?.meals.find(({ slot_role, slot_index }) => slot_role === meal.slot_role && slot_index === meal.slot_index);
  };

  return {
    saveQuantity({ meal, foodId, grams, place }: FoodPlace & { grams: number }) {
      const key = gramsKey(meal.id, foodId);
      const text = work.grams[key];
      const typed = numericValue(text ?? String(grams));
      if (typed === grams) return;
      // Nor for a text that is no number.
      if (!(typed >= LEAST_GRAMS && typed <= MOST_GRAMS)) return refuse(place, 'مقدار باید بین ۱ تا ۵۰۰۰ گرم باشد.');
      edit({
        button: place,
        place,
        done: 'مقدار ماده غذایی ذخیره شد و نسخهٔ تازه ساخته شد.',
        change: (planId) => api.adjustFoodQuantity(planId, planId, meal.id, foodId, typed),
        isIn: (later) =>
          Boolean(mealIn(later, meal)?.foods.some((food) => food.food_id === foodId && food.grams === typed)),
        onDone: () =>
          write(({ grams: { [key]: latest, ...others } }) =>
            latest === text ? { grams: others } : { grams: { ...others, [key]: latest! } },
          ),
      });
    },

    replaceFood: ({ meal, foodId, place }: FoodPlace, replacementId: string) =>
      edit({
        button: `${replacementId} ${place}`,
        place,
        done: 'جایگزینی ماده غذایی ذخیره شد و نسخهٔ تازه ساخته شد.',
        change: (planId) => api.replaceFood(planId, planId, meal.id, foodId, replacementId),
        isIn(later) {
          const foods = mealIn(later, meal)?.foods.map(({ food_id }) => food_id);
          return Boolean(foods?.includes(replacementId) && !foods.includes(foodId));
        },
      }),

    removeMeal: (meal: NutritionPlanMeal, place: string, donePlace: string) =>
      edit({
        button: meal.id,
        place,
        donePlace,
        done: 'وعده حذف شد و نسخهٔ تازه ساخته شد.',
        change: (planId) => api.removeMeal(planId, planId, meal.id),
        isIn: (later) => !mealIn(later, meal),
      }),
  };
}
