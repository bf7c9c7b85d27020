/*
 * Runs a member's actions on one meal: locking it, rating it, and replacing or removing it. The
 * requests go through `run`, which admits one at a time, keeps the busy action and the message,
 * and ignores the replies to actions that were given up. A replacement goes from choosing to
 * confirming once its preview arrives, while a removal goes straight to confirming. The edit ends
 * when the new plan is in or the member gives up.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useRef, useState } from 'react';
import { useApi } from '@/session/useApi';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { type NutritionPlan, type NutritionPlanMeal } from '../plans/nutritionPlanRecords';
import { nutritionPlanErrorMessage } from '../plans/nutritionPlanRules';
import { useChangeKeptMeal, useEditPlan, useRefreshPlans } from '../plans/planQueries';
import {
  createNutritionPlanActionsApi,
  type FoodReplacementOption,
  type MealEditPreview,
  type MealFeedbackMap,
  type MealFeedbackType,
  type MealReplacementOption,
} from './mealActionsApi';

/** What takes the meal's or one food's place. */
export type Replacement =
  | { kind: 'meal'; options: MealReplacementOption[] | null }
  | { kind: 'food'; foodId: string | null; options: FoodReplacementOption[] | null };

/** An edit that the service has worked out and the member has yet to confirm. */
export type PendingMealEdit =
  | { kind: 'remove'; preview: MealEditPreview }
  | { kind: 'meal' | 'food'; preview: MealEditPreview; replacementId: string };

/** How far the member is with changing the meal: nowhere, choosing in the sheet, or asked to confirm. */
export type MealEdit =
  | { step: 'none' }
  | { step: 'choosing'; replacement: Replacement; selectedId: string | null }
  | { step: 'confirming'; edit: PendingMealEdit };

/**
 * 'options' also covers the previews of replacements and removals, not just the fetching of
 * options.
 */
type BusyAction = 'lock' | 'feedback' | 'options' | 'confirm';

type MealActionsSource = {
  planId: string;
  meal: NutritionPlanMeal;
  /** Takes in the revision that a confirmed edit has made. */
  onPlanEdited: (plan: NutritionPlan, editedPlanId: string) => void;
};

const NONE: MealEdit = { step: 'none' };

export const optionId = (option: MealReplacementOption | FoodReplacementOption) =>
  'food_id' in option ? option.food_id : option.id;

/** All that a member can do with one meal, one thing at a time. */
export function useMealActions({ planId, meal, onPlanEdited }: MealActionsSource) {
  const api = useApi(createNutritionPlanActionsApi);
  const queryClient = useQueryClient();
  const changeKeptMeal = useChangeKeptMeal(planId);
  const editPlan = useEditPlan();
  const refreshPlans = useRefreshPlans();
  const [busyAction, setBusyAction] = useState<BusyAction | null>(null);
  const [message, setMessage] = useState<string | null>(null);
  const [edit, setEdit] = useState<MealEdit>(NONE);
  /** The action under way. One that was given up finds another here, or none, and changes nothing. */
  const underway = useRef<object | null>(null);

  // Runs one action from start to end. `onSuccess` is awaited inside the same `try` as the
  // request, so an error in either one sets the message and calls `onFailure`.
  async function run<Reply>(
    action: BusyAction,
    request: () => Promise<Reply>,
    onSuccess: (reply: Reply) => unknown,
    onFailure?: () => void,
  ) {
    // The ref changes at once, while state waits for the next render, so this also stops a second
    // tap that comes before the render. The second action is dropped, not queued.
    if (underway.current) return;
    // A new object for each run tells apart two runs of the same action. If the member opens the
    // options, gives up and opens them again, the first reply finds the second run's object in the
    // ref and is ignored.
    const own = (underway.current = {});
    setBusyAction(action);
    setMessage(null);
    try {
      const reply = await request();
      if (underway.current === own) await onSuccess(reply);
    } catch (error) {
      // An action that was given up fails silently, so its message can't appear during a newer
      // one.
      if (underway.current !== own) return;
      setMessage(nutritionPlanErrorMessage(error));
      onFailure?.();
    } finally {
      // This block also runs after the early return above, so it has to check again. Otherwise an
      // old action would end the busy state of a newer one.
      if (underway.current === own) {
        underway.current = null;
        setBusyAction(null);
      }
    }
  }

  // Replaces the whole step, so options that have just arrived start without a selection unless
  // one is passed in.
  function choose(replacement: Replacement, selectedId: string | null = null) {
    setEdit({ step: 'choosing', replacement, selectedId });
  }

  function openMealReplacement() {
    // `run` has the same check, but by then `choose` would already have replaced the current step.
    if (underway.current) return;
    // Null options mean that the list is still on its way. The reply fills them in, and a failure
    // ends the edit.
    choose({ kind: 'meal', options: null });
    void run(
      'options',
      () => api.getMealReplacementOptions(planId, meal.id),
      ({ options }) => choose({ kind: 'meal', options }),
      () => setEdit(NONE),
    );
  }

  function openFoodReplacement() {
    if (underway.current) return;
    // No request starts here, so an old message has to be cleared by hand; otherwise `run` does
    // that.
    setMessage(null);
    choose({ kind: 'food', foodId: null, options: null });
  }

  // The food enters the step only together with its options. If the request fails, the step stays
  // as it was and the member can choose again.
  const chooseFood = (foodId: string) =>
    run(
      'options',
      () => api.getFoodReplacementOptions(planId, meal.id, foodId),
      ({ options }) => choose({ kind: 'food', foodId, options }),
    );

  function previewReplacement() {
    if (edit.step !== 'choosing' || !edit.selectedId) return;
    // Read once from this render, so the request and the confirming step that follows it speak of
    // the same replacement.
    const { replacement, selectedId: replacementId } = edit;
    const revision = { expected_plan_revision_id: planId, meal_id: meal.id };
    const askForPreview = () =>
      replacement.kind === 'meal'
        ? api.previewReplaceMeal(planId, { ...revision, replacement_meal_id: replacementId })
        : api.previewReplaceFood(planId, {
            ...revision,
            food_id: replacement.foodId!,
            replacement_food_id: replacementId,
          });
    void run('options', askForPreview, (preview) =>
      setEdit({ step: 'confirming', edit: { kind: replacement.kind, preview, replacementId } }),
    );
  }

  const previewRemoval = () =>
    run(
      'options',
      () => api.previewRemoveMeal(planId, meal.id),
      (preview) => setEdit({ step: 'confirming', edit: { kind: 'remove', preview } }),
    );

  /** Sends what the preview spoke of, whatever the card shows by now. */
  function sendEdit(pending: PendingMealEdit): Promise<NutritionPlan> {
    const { expected_plan_revision_id, meal_id, food_id = '' } = pending.preview;
    const revision = { expected_plan_revision_id, meal_id };
    if (pending.kind === 'remove') return api.confirmRemoveMeal(planId, revision);
    const { kind, replacementId } = pending;
    return kind === 'meal'
      ? api.confirmReplaceMeal(planId, { ...revision, replacement_meal_id: replacementId })
      : api.confirmReplaceFood(planId, { ...revision, food_id, replacement_food_id: replacementId });
  }

  function confirm() {
    if (edit.step !== 'confirming') return;
    const pending = edit.edit;
    // On success, the edit is closed before the new plan is passed on. On failure, the plans are
    // refreshed and the confirming step stays open with the message.
    void run(
      'confirm',
      () => editPlan(() => sendEdit(pending)),
      (plan) => {
        setEdit(NONE);
        onPlanEdited(plan, planId);
      },
      refreshPlans,
    );
  }

  return {
    busyAction,
    message,
    edit,
    // Asks for the opposite of the lock shown now, but passes on the meal and state that the reply
    // names.
    toggleLock: () =>
      run(
        'lock',
        () => api.setMealLock(planId, meal.id, !meal.is_locked),
        ({ meal_id, is_locked }) => changeKeptMeal(meal_id, { is_locked }),
      ),
    // Writes the saved feedback into the cached map without fetching it again; other meals keep
    // theirs. If nothing is cached, `kept` is undefined and the map starts with this meal alone.
    saveFeedback: (feedback_type: MealFeedbackType) =>
      run(
        'feedback',
        () => api.setMealFeedback(planId, meal.id, { feedback_type, notes: null }),
        (saved) =>
          queryClient.setQueryData<MealFeedbackMap>(nutritionKeys.mealFeedback(planId), (kept) => ({
            feedback: { ...kept?.feedback, [saved.meal_id]: saved.feedback_type },
          })),
      ),
    openMealReplacement,
    openFoodReplacement,
    chooseFood,
    // Does nothing outside the choosing step, so a late tap can't turn a confirmation back into a
    // choice.
    select: (selectedId: string) => edit.step === 'choosing' && setEdit({ ...edit, selectedId }),
    previewReplacement,
    previewRemoval,
    confirm,
    /** Closes the sheet or the dialog; what was asked for opens nothing any more. */
    giveUp() {
      // A confirmation under way can't be given up: its reply is the new plan, which would then
      // not reach `onPlanEdited`.
      if (busyAction === 'confirm') return;
      // The request itself goes on; emptying the ref is what makes `run` ignore its reply. `run`
      // then leaves the busy state alone too, so it is cleared here.
      underway.current = null;
      setBusyAction(null);
      setEdit(NONE);
    },
  };
}

export type MealActions = ReturnType<typeof useMealActions>;
