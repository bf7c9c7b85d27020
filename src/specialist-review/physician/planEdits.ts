import { numericValue } from '@/core/numericValue';
import {
  type NutritionPlan,
  type NutritionPlanDay,
  type NutritionPlanMeal,
} from '@/nutrition-plans/plans/nutritionPlanRecords';
import { type OpenCase } from './physicianCase';

/** A meal in the open plan. `noticeId` identifies the place that shows the outcome of a change to the meal. */
export type EditedMeal = { meal: NutritionPlanMeal; slot: string; noticeId: string };
export type EditedFood = EditedMeal & { foodId: string };

const LEAST_GRAMS = 1;
const MOST_GRAMS = 5000;

/** Identifies a meal in every revision of the plan, even if its id changes. */
export const slotOf = ({ day_index }: NutritionPlanDay, { slot_role, slot_index }: NutritionPlanMeal) =>
  `day ${day_index} ${slot_role} ${slot_index}`;

export const gramsKey = (slot: string, foodId: string) => `${slot}:${foodId}`;

/** The names of the foods with typed grams that aren't saved. */
export const unsavedFoods = ({ days }: NutritionPlan, grams: Record<string, string>): string[] =>
  days.flatMap((day) =>
    day.meals.flatMap((meal) =>
      meal.foods.flatMap(({ food_id, name_fa, name_en, grams: saved }) => {
        const typed = food_id === null ? undefined : grams[gramsKey(slotOf(day, meal), food_id)];
        return typed === undefined || numericValue(typed) === saved ? [] : name_fa || name_en;
      }),
    ),
  );

type Edit = {
  button: string;
  noticeId: string;
  doneNoticeId?: string;
  done: string;
  /** Sends the change for the plan with this id, and resolves to the new revision. */
  change: (planId: string) => Promise<NutritionPlan>;
  /** Whether a newer revision contains the change. */
  isIn: (plan: NutritionPlan) => boolean;
  onDone?: () => void;
};

/** The physician's changes to the plan of the open case; each creates a new revision. */
export function planEdits({ api, plan, work, changeTyped, run, revalidateSelected, keep, refuse }: OpenCase) {
  function edit({ change, isIn, onDone, ...write }: Edit) {
    if (!plan) return;
    run({
      ...write,
      before: () => revalidateSelected(plan),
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

  const mealAt = (slot: string, { days }: NutritionPlan) =>
    days.flatMap((day) => day.meals.filter((meal) => slotOf(day, meal) === slot))[0];

  return {
    saveQuantity({ meal, slot, foodId, grams, noticeId }: EditedFood & { grams: number }) {
      const key = gramsKey(slot, foodId);
      const text = work().grams[key];
      const typed = numericValue(text ?? String(grams));
      if (typed === grams) return;
      // Negated, so that `NaN` is invalid too.
      if (!(typed >= LEAST_GRAMS && typed <= MOST_GRAMS)) return refuse(noticeId, 'مقدار باید بین ۱ تا ۵۰۰۰ گرم باشد.');
      edit({
        button: noticeId,
        noticeId,
        done: 'مقدار ماده غذایی ذخیره شد و نسخهٔ تازه ساخته شد.',
        change: (planId) => api.adjustFoodQuantity(planId, planId, meal.id, foodId, typed),
        isIn: (later) =>
          Boolean(mealAt(slot, later)?.foods.some((food) => food.food_id === foodId && food.grams === typed)),
        onDone: () =>
          changeTyped(({ grams: { [key]: latest, ...others } }) => (latest === text ? { grams: others } : {})),
      });
    },

    replaceFood: ({ meal, slot, foodId, noticeId }: EditedFood, replacementId: string) =>
      edit({
        button: `${replacementId} ${noticeId}`,
        noticeId,
        done: 'جایگزینی ماده غذایی ذخیره شد و نسخهٔ تازه ساخته شد.',
        change: (planId) => api.replaceFood(planId, planId, meal.id, foodId, replacementId),
        isIn(later) {
          const foods = mealAt(slot, later)?.foods.map(({ food_id }) => food_id);
          return Boolean(foods?.includes(replacementId) && !foods.includes(foodId));
        },
      }),

    removeMeal: ({ meal, slot, noticeId }: EditedMeal, doneNoticeId: string) =>
      edit({
        button: meal.id,
        noticeId,
        doneNoticeId,
        done: 'وعده حذف شد و نسخهٔ تازه ساخته شد.',
        change: (planId) => api.removeMeal(planId, planId, meal.id),
        isIn: (later) => !mealAt(slot, later),
      }),
  };
}
