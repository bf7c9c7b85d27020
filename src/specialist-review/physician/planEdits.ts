import { numericValue } from '@/core/numericValue';
import { type NutritionPlan } from '@/nutrition-plans/plans/nutritionPlanRecords';
import { type OpenCase } from './caseWork';

/** One food of the shown plan, and where what becomes of it is said. */
export type FoodPlace = { mealId: string; foodId: string; place: string };

const LEAST_GRAMS = 1;
const MOST_GRAMS = 5000;

export const gramsKey = (mealId: string, foodId: string) => `${mealId}:${foodId}`;

type Edit = {
  button: string;
  place: string;
  /** Sends the change of this revision, and yields the one that it makes. */
  change: (planId: string) => Promise<NutritionPlan>;
  success: string;
  successPlace?: string;
};

/** The physician's changes of the plan in the open case; each makes a new revision. */
export function planEdits({
  api,
  plan,
  work,
  write,
  operate,
  revalidateSelected,
  acceptPlan,
  fail,
  succeed,
}: OpenCase) {
  const edit = ({ button, place, change, success, successPlace = place }: Edit) =>
    operate({
      button,
      place,
      async act() {
        const fresh = plan && (await revalidateSelected(plan));
        if (!fresh) return;
        acceptPlan(fresh.id, await change(fresh.id));
        succeed(success, successPlace);
      },
    });

  return {
    async saveQuantity({ mealId, foodId, grams, place }: FoodPlace & { grams: number }) {
      const key = gramsKey(mealId, foodId);
      const field = `${place} grams`;
      const typed = numericValue(work.grams[key] ?? String(grams));
      if (typed === grams) return;
      // Nor for a text that is no number.
      if (!(typed >= LEAST_GRAMS && typed <= MOST_GRAMS)) return fail('مقدار باید بین ۱ تا ۵۰۰۰ گرم باشد.', field);
      const isSaved = await edit({
        button: field,
        place: field,
        change: (planId) => api.adjustFoodQuantity(planId, planId, mealId, foodId, typed),
        success: 'مقدار ماده غذایی ذخیره شد و نسخهٔ تازه ساخته شد.',
      });
      if (isSaved) write(({ grams: { [key]: _, ...others } }) => ({ grams: others }));
    },

    replaceFood: ({ mealId, foodId, place }: FoodPlace, replacementId: string) =>
      edit({
        button: `${replacementId} ${place}`,
        place,
        change: (planId) => api.replaceFood(planId, planId, mealId, foodId, replacementId),
        success: 'جایگزینی ماده غذایی ذخیره شد و نسخهٔ تازه ساخته شد.',
      }),

    removeMeal: (mealId: string, place: string, dayPlace: string) =>
      edit({
        button: mealId,
        place,
        change: (planId) => api.removeMeal(planId, planId, mealId),
        success: 'وعده حذف شد و نسخهٔ تازه ساخته شد.',
        successPlace: dayPlace,
      }),
  };
}
