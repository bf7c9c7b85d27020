/*
 * Holds the decisions and wordings around a nutrition plan: which revision to show, whether it may
 * be followed or edited, and how outcomes, prices, recipes and states are presented. The functions
 * keep no state and change none of their arguments. Editing builds on the rule for following, so a
 * stricter condition there also restricts editing. Lookups in the maps have a fallback for strings
 * that the service may add.
 */
import { irrToRoundedToman } from '@/core/money/toman';
import { formatPersianNumber } from '@/design/text/persianNumber';
import { fileNamePart } from '@/session/planPdfs/fileNamePart';
import { mobileRequestErrorMessage } from '@/shell/connectivity/viewState';
import { programTimelineNutritionPresentation } from '@/workouts/timeline/programTimelinePresentation';
import { type ProgramTimelineNutrition } from '@/workouts/timeline/programTimelineRecords';
import { type NutritionPlan, type NutritionPlanFood, type NutritionShoppingListRecord } from './nutritionPlanRecords';

/** The newest revision where there is one, the active plan otherwise; null for one that wasn't loaded. */
export const selectNutritionPlan = (active: NutritionPlan | null, latest: NutritionPlan | null) =>
  latest ? { isLatest: true, plan: latest } : { isLatest: false, plan: active };

/** May be followed and shopped for. An older version that is only shown is "historical". */
export function isNutritionPlanExecutable(plan: NutritionPlan, historical = false): boolean {
  // Each of these refuses on its own, before the review is considered.
  if (historical || !plan.is_user_visible || plan.lifecycle_status !== 'active') return false;
  // An approval alone isn't enough: once review_status is back at "pending", an approved plan
  // can't be followed until that changes. A plan that needs no physician skips both checks.
  return !plan.physician_review_required || (plan.physician_approved && plan.review_status === 'approved');
}

export const canEditNutritionPlan = (plan: NutritionPlan, historical: boolean | undefined, offline: boolean): boolean =>
  !offline && isNutritionPlanExecutable(plan, historical);

export type NutritionGenerationOutcome = 'success' | 'safety_blocked' | 'infeasible' | 'price_unavailable' | 'failed';

/**
 * The keys are the service's outcomes, the values the kinds used here. "price_unavailable" is only
 * a kind, so as an outcome it ends up as "failed".
 */
const outcomes = new Map<string, NutritionGenerationOutcome>([
  ['success', 'success'],
  ['safety_blocked', 'safety_blocked'],
  ['infeasible', 'infeasible'],
  ['target_infeasible', 'infeasible'],
  ['live_price_unavailable', 'price_unavailable'],
]);

export const classifyNutritionGenerationOutcome = (outcome: string): NutritionGenerationOutcome =>
  outcomes.get(outcome) ?? 'failed';

/** What the prices were made of stays between client and service. */
export const toPublicShoppingList = (list: NutritionShoppingListRecord): NutritionShoppingListRecord => ({
  ...list,
  items: list.items.map((item) => {
    // The record's type doesn't declare price_snapshot, so the type is widened here to take the
    // field out by name. The rest becomes a new object, and the item in the list stays as it was.
    const { price_snapshot, ...shown }: typeof item & { price_snapshot?: unknown } = item;
    return shown;
  }),
});

export const formatNutritionPlanMoney = (irr: number): string => `${formatPersianNumber(irrToRoundedToman(irr))} تومان`;

export const nutritionPlanErrorMessage = (error: unknown): string =>
  mobileRequestErrorMessage(error, 'عملیات برنامه غذایی انجام نشد؛ اتصال را بررسی کن و دوباره تلاش کن.');

/**
 * Also sets the order in which the nutrients are presented, whatever the order in the recipe.
 */
const recipeNutrients = ['energy_kcal', 'protein_g', 'carbohydrate_g', 'total_fat_g', 'fibre_g'];

/**
 * Null tells the caller to treat the food as a plain one. A prepared recipe without details still
 * gives a result: status "estimated", no cost and an empty list of nutrients. With protein_g and
 * an unlisted code, protein_g alone remains.
 */
export function preparedRecipePresentation({ item_kind, prepared_recipe: recipe }: NutritionPlanFood) {
  if (item_kind !== 'prepared_recipe') return null;
  const values = recipe?.nutrients_per_100g ?? {};
  return {
    status: recipe?.status ?? 'estimated',
    costIrrPer100g: recipe?.cost_irr_per_100g ?? null,
    nutrients: recipeNutrients.filter((code) => code in values).map((code) => ({ code, value: values[code]! })),
  };
}

export function nutritionTimelinePresentation(nutrition: ProgramTimelineNutrition | null | undefined) {
  const { absoluteDayNumber, selectedDayIndex, state } = programTimelineNutritionPresentation(nutrition);
  return { absoluteDayNumber, selectedDayIndex, state };
}

export const nutritionPlanPdfFilename = (planId: string): string =>
  `korvanta-nutrition-plan-${fileNamePart(planId)}.pdf`;

/**
 * Two lifecycle values share "physician_review": a review in progress and one that waits for lab
 * information.
 */
const statusKeys = new Map([
  ['active', 'active'],
  ['archived', 'archived'],
  ['changes_requested', 'changes_requested'],
  ['physician_approved', 'physician_approved'],
  ['ready_to_start', 'ready_to_start'],
  ['rejected', 'rejected'],
  ['pending_physician_review', 'pending_review'],
  ['physician_review_in_progress', 'physician_review'],
  ['awaiting_lab_information', 'physician_review'],
]);

/**
 * The historical flag wins over the lifecycle, so an old version that is still marked active isn't
 * reported as active. A status without a key gives "generated".
 */
export const getNutritionPlanStatus = (plan: NutritionPlan, historical = false): string =>
  historical ? 'historical' : (statusKeys.get(plan.lifecycle_status) ?? 'generated');
