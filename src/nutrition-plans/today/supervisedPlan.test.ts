import { type NutritionPlan, type NutritionPlanBundle } from '../plans/nutritionPlanRecords';
import { supervisedPlan } from './supervisedPlan';

const plan = (id: string, revision = 1) => ({ id, revision }) as NutritionPlan;
const [ideal, budget] = [plan('ideal'), plan('budget')];

const bundle = (change: Partial<NutritionPlanBundle> = {}): NutritionPlanBundle => ({
  bundle_id: 'bundle',
  selected_plan_role: null,
  selected_plan_id: null,
  ideal_plan: ideal,
  budget_plan: budget,
  comparison: { show_ideal_plan: true, meaningful_quality_improvement: true },
  ...change,
});
const noChoice = { show_ideal_plan: false, meaningful_quality_improvement: false };

test.each([
  ['nothing is chosen', bundle(), ideal, 'budget'],
  ['the ideal one is chosen', bundle({ selected_plan_role: 'ideal' }), ideal, 'ideal'],
  ['the ideal one is a reference', bundle({ selected_plan_role: 'ideal_reference' }), budget, 'ideal'],
  ['the ideal one is chosen by its id', bundle({ selected_plan_id: 'ideal' }), ideal, 'ideal'],
  ['the budget one is chosen', bundle({ selected_plan_role: 'budget', selected_plan_id: 'ideal' }), ideal, 'budget'],
  ['there is no choice', bundle({ comparison: noChoice }), ideal, 'ideal'],
  ['one of the two is missing', bundle({ budget_plan: null }), ideal, 'ideal'],
  ['there is no bundle', null, ideal, 'ideal'],
  ['the plan was edited since', bundle({ selected_plan_role: 'ideal' }), plan('edited', 2), 'edited'],
  ['there is nothing at all', null, null, undefined],
])('when %s, %#', (_, offered, latest, id) => {
  expect(supervisedPlan({ latest, bundle: offered })?.id).toBe(id);
});

test('the newest record of the chosen version is shown, not the copy in the bundle', () => {
  const approved = { ...budget, physician_approved: true } as NutritionPlan;
  expect(supervisedPlan({ latest: approved, bundle: bundle({ selected_plan_role: 'budget' }) })).toBe(approved);
});
