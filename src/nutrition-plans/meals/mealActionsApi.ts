/*
 * Builds the requests for a plan's meals: feedback, locks, replacement options, and the previews
 * and confirmations of edits. They all go through `send`, which puts the plan's id in the path,
 * and each reply is checked or normalised before it is returned. An edit takes two calls: the
 * preview returns the ids that the matching confirmation sends back, and the confirmation returns
 * a whole plan.
 */
import { checkedRecord } from '@/core/checkedReply';
import { numberIn, recordIn, recordsIn, textIn } from '@/core/partialRecords';
import { pathId } from '@/core/pathId';
import { type SessionRequest } from '@/session/transport/nativeTransport';
import { wholePlan } from '../plans/wholePlan';

export type MealFeedbackType = 'liked' | 'disliked';
/** By meal id; meals without feedback are missing. */
export type MealFeedbackMap = { feedback: Record<string, MealFeedbackType | undefined> };
export type MealFeedback = { meal_id: string; feedback_type: MealFeedbackType };
export type MealLockState = { meal_id: string; is_locked: boolean };

/**
 * What both kinds of option share. `optionsIn` fills these fields: names without a usable value
 * become '', a missing picture becomes null and a missing cost NaN, so code that calculates with
 * the cost must expect NaN.
 */
type ReplacementOption = { name_fa: string; name_en: string; image_url: string | null; cost_irr: number };
export type MealReplacementOption = ReplacementOption & { id: string };
export type FoodReplacementOption = ReplacementOption & { food_id: string };

/** What an edit would change. To confirm the edit, the app sends the first three fields back. */
export type MealEditPreview = {
  expected_plan_revision_id: string;
  meal_id: string;
  food_id?: string;
  /** Set if a whole meal is replaced or removed. */
  weekly_cost_delta_irr?: number;
  /** Set if one food is replaced. */
  cost_delta_irr?: number;
  requires_physician_review: boolean;
};

/**
 * The preview and the confirmation take the same body. In a preview, `expected_plan_revision_id`
 * is the id of the plan at hand; in a confirmation, it is the id from the preview's reply.
 */
type MealReplacement = { expected_plan_revision_id: string; meal_id: string; replacement_meal_id: string };
type FoodReplacement = {
  expected_plan_revision_id: string;
  meal_id: string;
  food_id: string;
  replacement_food_id: string;
};

/** Drops options without an id, which can't be chosen. */
const optionsIn = <Option extends ReplacementOption>(reply: unknown, idField: 'id' | 'food_id') => ({
  options: recordsIn(checkedRecord<{ options: unknown }>('replacement options', reply, ['options']).options)
    .filter((option) => textIn(option[idField]))
    .map((option) => ({
      ...option,
      name_fa: textIn(option.name_fa) ?? '',
      name_en: textIn(option.name_en) ?? '',
      image_url: textIn(option.image_url),
      cost_irr: numberIn(option.cost_irr) ?? NaN,
    })) as unknown as Option[],
});

export function createNutritionPlanActionsApi(request: SessionRequest) {
  // Without further arguments this is a GET with no body. `path` is appended as it stands, so
  // callers prepare its ids and parameters with `mealPath` and `query`.
  const send = (planId: string, path: string, method = 'GET', body?: object, signal?: AbortSignal) =>
    request({ path: `/api/v1/nutrition/plans/${pathId(planId)}/${path}`, method, body, signal });
  // The reply is checked for the revision and the meal, as the confirmation needs both. `food_id`
  // isn't in the check because it is optional.
  const preview = async (planId: string, path: string, body?: object, signal?: AbortSignal) =>
    checkedRecord<MealEditPreview>('meal edit preview', await send(planId, `edits/${path}`, 'POST', body, signal), [
      'expected_plan_revision_id',
      'meal_id',
    ]);
  // Takes no abort signal, unlike the preview: once sent, a confirmation can't be cancelled from
  // here.
  const confirm = async (planId: string, edit: string, body: object) =>
    wholePlan(await send(planId, `edits/${edit}/confirm`, 'POST', body));
  const mealPath = (mealId: string, path: string) => `meals/${pathId(mealId)}/${path}`;
  // Escapes the values, so an id such as 'a&b' becomes `meal_id=a%26b` instead of starting another
  // parameter.
  const query = (parameters: Record<string, string>) => new URLSearchParams(parameters).toString();

  return {
    async getFeedback(planId: string): Promise<MealFeedbackMap> {
      const reply = checkedRecord<MealFeedbackMap>('meal feedback', await send(planId, 'feedback'), ['feedback']);
      return { feedback: recordIn(reply.feedback) as MealFeedbackMap['feedback'] };
    },
    setMealFeedback: async (planId: string, mealId: string, body: { feedback_type: MealFeedbackType; notes: null }) =>
      checkedRecord<MealFeedback>('meal feedback', await send(planId, mealPath(mealId, 'feedback'), 'PUT', body), [
        'meal_id',
        'feedback_type',
      ]),
    // Sends the wanted state, not a toggle, so a repeated call asks for the same result.
    setMealLock: async (planId: string, mealId: string, is_locked: boolean) =>
      checkedRecord<MealLockState>('meal lock', await send(planId, mealPath(mealId, 'lock'), 'PUT', { is_locked }), [
        'meal_id',
        'is_locked',
      ]),
    // Meals are identified by `id` and foods by `food_id`, so each call tells `optionsIn` which
    // field an option can't do without.
    getMealReplacementOptions: async (planId: string, mealId: string) =>
      optionsIn<MealReplacementOption>(
        await send(planId, `meal-replacement-options?${query({ meal_id: mealId })}`),
        'id',
      ),
    getFoodReplacementOptions: async (planId: string, mealId: string, foodId: string) =>
      optionsIn<FoodReplacementOption>(
        await send(planId, `food-replacement-options?${query({ meal_id: mealId, food_id: foodId })}`),
        'food_id',
      ),
    previewReplaceMeal: (planId: string, body: MealReplacement, signal?: AbortSignal) =>
      preview(planId, 'replace-meal/preview', body, signal),
    previewReplaceFood: (planId: string, body: FoodReplacement, signal?: AbortSignal) =>
      preview(planId, 'replace-food/preview', body, signal),
    // Names the meal in the query and sends no body, so unlike the replacement previews it states
    // no expected revision. The confirmation takes that from the reply.
    previewRemoveMeal: (planId: string, mealId: string, signal?: AbortSignal) =>
      preview(planId, `remove-meal/preview?${query({ meal_id: mealId })}`, undefined, signal),
    confirmReplaceMeal: (planId: string, body: MealReplacement) => confirm(planId, 'replace-meal', body),
    confirmReplaceFood: (planId: string, body: FoodReplacement) => confirm(planId, 'replace-food', body),
    // Needs just the revision and the meal, since nothing takes the meal's place.
    confirmRemoveMeal: (planId: string, body: Pick<MealReplacement, 'expected_plan_revision_id' | 'meal_id'>) =>
      confirm(planId, 'remove-meal', body),
  };
}

export type NutritionPlanActionsApi = ReturnType<typeof createNutritionPlanActionsApi>;
