import { checkedRecord } from '@/core/checkedReply';
import { pathId } from '@/core/pathId';
import { type SessionRequest } from '@/session/transport/nativeTransport';
import { neededOfPlan } from '../plans/nutritionPlanApi';
import { type NutritionPlan } from '../plans/nutritionPlanRecords';

export type MealFeedbackType = 'liked' | 'disliked';
/** By meal; those without feedback are missing. */
export type MealFeedbackMap = { feedback: Record<string, MealFeedbackType | undefined> };
export type MealFeedback = { meal_id: string; feedback_type: MealFeedbackType };
export type MealLockState = { meal_id: string; is_locked: boolean };

type ReplacementOption = { name_fa: string; name_en: string; image_url: string | null; cost_irr: number };
export type MealReplacementOption = ReplacementOption & { id: string };
export type FoodReplacementOption = ReplacementOption & { food_id: string };

/** What an edit would change. Its confirmation sends the first three fields back. */
export type MealEditPreview = {
  expected_plan_revision_id: string;
  meal_id: string;
  food_id?: string;
  /** For a whole meal. */
  weekly_cost_delta_irr?: number;
  /** For one food. */
  cost_delta_irr?: number;
  requires_physician_review: boolean;
};

type MealReplacement = { expected_plan_revision_id: string; meal_id: string; replacement_meal_id: string };
type FoodReplacement = {
  expected_plan_revision_id: string;
  meal_id: string;
  food_id: string;
  replacement_food_id: string;
};

export function createNutritionPlanActionsApi(request: SessionRequest) {
  async function send<Reply>(
    name: string,
    needed: readonly (keyof Reply)[],
    planId: string,
    path: string,
    method = 'GET',
    body?: object,
  ) {
    const reply = await request({ path: `/api/v1/nutrition/plans/${pathId(planId)}/${path}`, method, body });
    return checkedRecord<Reply>(name, reply, needed);
  }
  const preview = (planId: string, path: string, body?: object) =>
    send<MealEditPreview>(
      'meal edit preview',
      ['expected_plan_revision_id', 'meal_id'],
      planId,
      `edits/${path}`,
      'POST',
      body,
    );
  const confirm = (planId: string, edit: string, body: object) =>
    send<NutritionPlan>('nutrition plan', neededOfPlan, planId, `edits/${edit}/confirm`, 'POST', body);
  const query = (parameters: Record<string, string>) => new URLSearchParams(parameters).toString();

  return {
    getFeedback: (planId: string) => send<MealFeedbackMap>('meal feedback', ['feedback'], planId, 'feedback'),
    setMealFeedback: (planId: string, mealId: string, body: { feedback_type: MealFeedbackType; notes: null }) =>
      send<MealFeedback>(
        'meal feedback',
        ['meal_id', 'feedback_type'],
        planId,
        `meals/${pathId(mealId)}/feedback`,
        'PUT',
        body,
      ),
    setMealLock: (planId: string, mealId: string, is_locked: boolean) =>
      send<MealLockState>('meal lock', ['meal_id', 'is_locked'], planId, `meals/${pathId(mealId)}/lock`, 'PUT', {
        is_locked,
      }),
    getMealReplacementOptions: (planId: string, mealId: string) =>
      send<{ options: MealReplacementOption[] }>(
        'meal replacement options',
        ['options'],
        planId,
        `meal-replacement-options?${query({ meal_id: mealId })}`,
      ),
    getFoodReplacementOptions: (planId: string, mealId: string, foodId: string) =>
      send<{ options: FoodReplacementOption[] }>(
        'food replacement options',
        ['options'],
        planId,
        `food-replacement-options?${query({ meal_id: mealId, food_id: foodId })}`,
      ),
    previewReplaceMeal: (planId: string, body: MealReplacement) => preview(planId, 'replace-meal/preview', body),
    previewReplaceFood: (planId: string, body: FoodReplacement) => preview(planId, 'replace-food/preview', body),
    previewRemoveMeal: (planId: string, mealId: string) =>
      preview(planId, `remove-meal/preview?${query({ meal_id: mealId })}`),
    confirmReplaceMeal: (planId: string, body: MealReplacement) => confirm(planId, 'replace-meal', body),
    confirmReplaceFood: (planId: string, body: FoodReplacement) => confirm(planId, 'replace-food', body),
    confirmRemoveMeal: (planId: string, body: Pick<MealReplacement, 'expected_plan_revision_id' | 'meal_id'>) =>
      confirm(planId, 'remove-meal', body),
  };
}

export type NutritionPlanActionsApi = ReturnType<typeof createNutritionPlanActionsApi>;
