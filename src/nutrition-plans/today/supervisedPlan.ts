import { type NutritionPlan, type NutritionPlanBundle } from '../plans/nutritionPlanRecords';

type Plans = { latest: NutritionPlan | null | undefined; bundle: NutritionPlanBundle | null | undefined };

/**
 * The physician card shows this plan's review. If the member can choose between two plans, this is the chosen one, by
 * default the budget plan.
 */
export function supervisedPlan({ latest, bundle }: Plans): NutritionPlan | null {
  const offered = bundle && offeredPlans(bundle);
  if (!offered) return latest ?? null;
  const { ideal, budget } = offered;
  // If the latest plan is neither of the two, it is newer than both.
  if (latest && latest.id !== ideal.id && latest.id !== budget.id) return latest;
  const chosen = isIdealChosen(bundle, ideal) ? ideal : budget;
  return latest?.id === chosen.id ? latest : chosen;
}

function offeredPlans({ bundle_id, comparison, ideal_plan: ideal, budget_plan: budget }: NutritionPlanBundle) {
  return bundle_id && comparison?.show_ideal_plan === true && ideal && budget ? { ideal, budget } : null;
}

function isIdealChosen({ selected_plan_role: role, selected_plan_id: id }: NutritionPlanBundle, ideal: NutritionPlan) {
  return role ? role !== 'budget' : id === ideal.id;
}
