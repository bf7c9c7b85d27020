/*
 * Checks that the latest plan takes precedence and that isLatest tells which of the two was
 * returned.
 */
import { type NutritionPlan } from '../plans/nutritionPlanRecords';
import { selectNutritionPlan } from './selectNutritionPlan';

test('selects the latest plan, or the active one if there is none', () => {
  const active = { revision: 1 } as NutritionPlan;
  const latest = { revision: 2 } as NutritionPlan;
  expect(selectNutritionPlan(active, latest)).toEqual({ isLatest: true, plan: latest });
  expect(selectNutritionPlan(active, null)).toEqual({ isLatest: false, plan: active });
});
