import { useApi } from '@/session/useApi';
import { useWrite } from '@/shell/queries/useWrite';
import { NUTRITION_PLAN } from '../plans/planWrites';
import { createNutritionPlanActionsApi, type MealFeedbackType } from './mealActionsApi';

/** What the member says of a meal, without changing it. */
export type MealMark = 'lock' | 'unlock' | MealFeedbackType;

export function useMealMark(planId: string, mealId: string) {
  const api = useApi(createNutritionPlanActionsApi);
  return useWrite(
    (mark: MealMark) => ({
      send: (): Promise<unknown> =>
        mark === 'lock' || mark === 'unlock'
          ? api.setMealLock(planId, mealId, mark === 'lock')
          : api.setMealFeedback(planId, mealId, { feedback_type: mark, notes: null }),
      isRepeatable: true,
    }),
    NUTRITION_PLAN,
  );
}
