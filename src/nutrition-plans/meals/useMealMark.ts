/*
 * Sends a member's lock or feedback for one meal and writes the service's answer into the query
 * cache. The mark decides the request: the two lock words go to `setMealLock`, any other mark to
 * `setMealFeedback`. The answer then goes to `showLock` or `showFeedback`, so the cache changes
 * after success and needs no rollback on failure.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useApi } from '@/session/useApi';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { useWrite } from '@/shell/queries/useWrite';
import { type NutritionPlan } from '../plans/nutritionPlanRecords';
import { NUTRITION_PLAN } from '../plans/planWrites';
import {
  createNutritionPlanActionsApi,
  type MealFeedback,
  type MealFeedbackMap,
  type MealFeedbackType,
  type MealLockState,
} from './mealActionsApi';

/** Unlike an edit, these changes to a meal create no new revision. */
export type MealMark = 'lock' | 'unlock' | MealFeedbackType;

export function useMealMark(planId: string, mealId: string) {
  const api = useApi(createNutritionPlanActionsApi);
  const queryClient = useQueryClient();

  // The same plan can be cached under three keys. An updater that returns undefined leaves its
  // entry alone, so a different plan under `latest` or `active` isn't touched.
  function showLock(lock: MealLockState) {
    for (const key of ['latest', 'active', planId]) {
      queryClient.setQueryData<NutritionPlan | null>(nutritionKeys.plan(key), (plan) =>
        plan?.id === planId ? withLock(plan, lock) : undefined,
      );
    }
  }

  // Replaces this meal's earlier feedback and keeps that of other meals. With nothing cached, the
  // map starts with this one entry.
  function showFeedback({ meal_id, feedback_type }: MealFeedback) {
    queryClient.setQueryData<MealFeedbackMap>(nutritionKeys.mealFeedback(planId), (known) => ({
      feedback: { ...known?.feedback, [meal_id]: feedback_type },
    }));
  }

  return useWrite(
    (mark: MealMark) => ({
      // The request carries the wanted state, not a toggle: sending `lock` twice asks for `true`
      // twice.
      send: () =>
        mark === 'lock' || mark === 'unlock'
          ? api.setMealLock(planId, mealId, mark === 'lock').then(showLock)
          : api.setMealFeedback(planId, mealId, { feedback_type: mark, notes: null }).then(showFeedback),
      isRepeatable: true,
    }),
    NUTRITION_PLAN,
  );
}

/**
 * Copies the plan, its days and the matching meal instead of changing cached objects; the other
 * meals keep their identity.
 */
const withLock = (plan: NutritionPlan, { meal_id, is_locked }: MealLockState): NutritionPlan => ({
  ...plan,
  days: plan.days.map((day) => ({
    ...day,
    meals: day.meals.map((meal) => (meal.id === meal_id ? { ...meal, is_locked } : meal)),
  })),
});
