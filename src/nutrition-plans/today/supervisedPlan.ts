import { type NutritionPlan, type NutritionPlanBundle } from '../plans/nutritionPlanRecords';

type Plans = { latest: NutritionPlan | null | undefined; bundle: NutritionPlanBundle | null | undefined };

/** The version that the nutrition tab's physician card is about: the member's choice of two, or else the newest. */
export function supervisedPlan({ latest, bundle }: Plans): NutritionPlan | null {
  const offered = bundle && offeredPlans(bundle);
  if (!offered) return latest ?? null;
  const { ideal, budget } = offered;
  // A newest version that is neither of the two was edited or generated after the choice was offered.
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
