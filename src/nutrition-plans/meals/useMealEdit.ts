import { useState } from 'react';
import { useApi } from '@/session/useApi';
import { useWrite } from '@/shell/queries/useWrite';
import { type NutritionPlan } from '../plans/nutritionPlanRecords';
import { NUTRITION_PLAN } from '../plans/planWrites';
import { type PlanEdit } from './planEdits';
import { useEditPlan } from './useEditPlan';
import { createNutritionPlanActionsApi, type MealEditPreview, type NutritionPlanActionsApi } from './mealActionsApi';

/** What to replace: the meal, or one of its foods. `foodId` is null until the member has chosen a food. */
export type Replaced = { kind: 'meal' } | { kind: 'food'; foodId: string | null };

type MealEdit = Exclude<PlanEdit, { kind: 'day' }>;

/** An edit that the member still has to confirm, with the service's preview of the result. */
export type PendingMealEdit = { edit: MealEdit; plan: NutritionPlan; preview: MealEditPreview };

/** `replaced` is set while the sheet is open, `planned` while the dialog is open. */
type Step = { replaced: Replaced | null; planned: PendingMealEdit | null };

export type MealEditListeners = {
  /** Called with true when the member starts to edit this meal, and with false when that is done or cancelled. */
  onEditing: (isEditing: boolean) => void;
  /** Called when the meal has been removed, with the new revision of the plan. */
  onRemoved: (revision: NutritionPlan) => void;
  /** Called when the meal, or one of its foods, has been replaced. */
  onReplaced: () => void;
};

const NOWHERE: Step = { replaced: null, planned: null };

/** Replaces or removes a meal, or replaces one of its foods. The member first sees a preview, then confirms it. */
export function useMealEdit(plan: NutritionPlan, { onEditing, onRemoved, onReplaced }: MealEditListeners) {
  const api = useApi(createNutritionPlanActionsApi);
  const [{ replaced, planned }, setStep] = useState(NOWHERE);
  const preview = useWrite(
    ({ edit, cancellation }: { edit: MealEdit; cancellation: AbortController }) => ({
      before: () => previewOf(api, plan.id, edit, cancellation.signal),
      send: async (worked: MealEditPreview) => worked,
      onDone: (worked) => setStep({ replaced: null, planned: { edit, plan, preview: worked } }),
    }),
    { ...NUTRITION_PLAN, changesNothing: true },
  );
  const confirmation = useEditPlan((revision, { kind }) => {
    setStep(NOWHERE);
    onEditing(false);
    if (kind === 'remove') onRemoved(revision);
    else onReplaced();
  });
  // Once the plan has a newer revision, the service no longer accepts this edit.
  const isOutdated = planned !== null && planned.plan.id !== plan.id;
  const outcomes = [preview.outcome, confirmation.outcome];

  function reset() {
    preview.reset();
    confirmation.reset();
  }

  return {
    replaced,
    planned: isOutdated ? null : planned,
    isOutdated,
    outcomes,
    isPreviewing: preview.running !== undefined,
    isConfirming: confirmation.running !== undefined,
    replace(what: Replaced) {
      reset();
      setStep({ replaced: what, planned: null });
      onEditing(true);
    },
    preview(edit: MealEdit) {
      setStep({ replaced, planned: null });
      onEditing(true);
      preview.run({ edit, cancellation: new AbortController() });
    },
    confirm: () => planned && confirmation.run({ ...planned, send: () => confirmed(api, planned) }),
    /** Closes the sheet or dialog, and aborts a pending preview. */
    cancel() {
      preview.running?.cancellation.abort();
      reset();
      setStep(NOWHERE);
      onEditing(false);
    },
  };
}

export type MealEditing = ReturnType<typeof useMealEdit>;

function previewOf(api: NutritionPlanActionsApi, planId: string, edit: MealEdit, signal: AbortSignal) {
  const revision = { expected_plan_revision_id: planId, meal_id: edit.mealId };
  if (edit.kind === 'remove') return api.previewRemoveMeal(planId, edit.mealId, signal);
  const { replacementId } = edit;
  return edit.kind === 'meal'
    ? api.previewReplaceMeal(planId, { ...revision, replacement_meal_id: replacementId }, signal)
    : api.previewReplaceFood(planId, { ...revision, food_id: edit.foodId, replacement_food_id: replacementId }, signal);
}

/** Confirms the edit with the ids from the preview. */
function confirmed(api: NutritionPlanActionsApi, { edit, plan, preview }: PendingMealEdit): Promise<NutritionPlan> {
  const { expected_plan_revision_id, meal_id, food_id } = preview;
  const revision = { expected_plan_revision_id, meal_id };
  if (edit.kind === 'remove') return api.confirmRemoveMeal(plan.id, revision);
  const { replacementId } = edit;
  return edit.kind === 'meal'
    ? api.confirmReplaceMeal(plan.id, { ...revision, replacement_meal_id: replacementId })
    : api.confirmReplaceFood(plan.id, {
        ...revision,
        food_id: food_id ?? edit.foodId,
        replacement_food_id: replacementId,
      });
}
