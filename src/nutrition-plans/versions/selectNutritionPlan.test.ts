import { type NutritionPlan } from '../plans/nutritionPlanRecords';
import { selectNutritionPlan } from './selectNutritionPlan';

test('the newest revision is shown where there is one', () => {
  const active = { revision: 1 } as NutritionPlan;
  const latest = { revision: 2 } as NutritionPlan;
  expect(selectNutritionPlan(active, latest)).toEqual({ isLatest: true, plan: latest });
  expect(selectNutritionPlan(active, null)).toEqual({ isLatest: false, plan: active });
});
