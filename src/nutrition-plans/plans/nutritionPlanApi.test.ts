/*
 * Runs the nutrition clients for targets, plans and meals against a sample service, signed in as
 * different sample members. The clients from one sign-in share a request function, so what one of
 * them changes is seen by the others. Each test that signs in starts from its own service, and its
 * steps build on each other: a plan has to be generated before it is chosen, and chosen before it
 * is started. The first test does without the service and feeds the clients a malformed reply.
 */
import { emptySafetyFormValues, safetyInputFromForm } from '@/profile-onboarding/answers/nutritionForms';
import { createSampleService } from '../../../sample-service/sampleService';
import { signInWithApp } from '../../../sample-service/testing/signInWithApp';
import { type people } from '../../../sample-service/people';
import { createNutritionPlanActionsApi } from '../meals/mealActionsApi';
import { createNutritionApi } from '../targets/nutritionApi';
import { createNutritionPlanApi } from './nutritionPlanApi';
import { type NutritionPlan } from './nutritionPlanRecords';

/**
 * Without a second argument the service is new, so nothing carries over between tests. Passing one
 * in signs another member in to the same service.
 */
async function openNutrition(as: keyof typeof people, service = createSampleService({ log: () => {} })) {
  const { request, download } = await signInWithApp(service.fetch, as);
  return {
    service,
    foundation: createNutritionApi(request),
    plans: createNutritionPlanApi(request, download),
    meals: createNutritionPlanActionsApi(request),
  };
}

// The stub request always succeeds, so a rejection can only come from a client's own check of the
// reply. That matters most for getActive and getLatestBundle: they may answer null when there is
// nothing to read, but must not do so for a malformed reply.
test('responses without the required fields are rejected', async () => {
  const request = async () => ({ result: 'ok' });
  const [foundation, plans] = [createNutritionApi(request), createNutritionPlanApi(request, jest.fn())];
  const meals = createNutritionPlanActionsApi(request);
  const replies = [
    foundation.getSafety(),
    foundation.getCurrentEstimate(),
    foundation.getNutritionProfile(),
    plans.generate(),
    plans.getActive(),
    plans.getLatestBundle(),
    plans.selectBundle('bundle', { selected_plan_role: 'ideal' }),
    plans.getShoppingList('plan'),
    meals.getFeedback('plan'),
    meals.setMealLock('plan', 'meal', true),
    meals.getMealReplacementOptions('plan', 'meal'),
    meals.previewRemoveMeal('plan', 'meal'),
    meals.confirmRemoveMeal('plan', { expected_plan_revision_id: 'plan', meal_id: 'meal' }),
  ];
  // allSettled waits for the whole list instead of stopping at the first rejection, so a call that
  // wrongly succeeds shows up as "fulfilled" at its own position.
  const settled = await Promise.allSettled(replies);
  expect(settled.map(({ status }) => status)).toEqual(replies.map(() => 'rejected'));
});

/**
 * Keeps the order of days and meals, so the first two entries are the first day's breakfast and
 * lunch in the test below.
 */
const everyMeal = (plan: NutritionPlan) => plan.days.flatMap(({ meals }) => meals);

test("a plan's energy is close to its target, and its costs add up", async () => {
  const { foundation, plans } = await openNutrition('nutrition');
  const [estimate, plan] = [await foundation.getCurrentEstimate(), await plans.getActive()];
  const energy = estimate!.targets.goal_calories!.preferred!;
  expect(plan!.days).toHaveLength(7);
  for (const { meals, nutrient_totals, cost_irr } of plan!.days) {
    // The deviation is relative to the target: for 2000 kcal a day must lie strictly between 1700
    // and 2300.
    expect(Math.abs(nutrient_totals.energy_kcal! - energy) / energy).toBeLessThan(0.15);
    // Costs must add up exactly, from foods to meal and from meals to day.
    expect(cost_irr).toBe(meals.reduce((sum, meal) => sum + meal.cost_irr, 0));
    for (const meal of meals) expect(meal.cost_irr).toBe(meal.foods.reduce((sum, food) => sum + food.cost_irr, 0));
  }
  const list = await plans.getShoppingList(plan!.id);
  // The shopping list gets a tolerance of 0.1 percent: for a week of 10,000,000 Rial the two
  // totals must differ by less than 10,000.
  expect(Math.abs(list.total_cost_irr / plan!.weekly_cost_irr - 1)).toBeLessThan(0.001);
});

test('a member can generate two versions, choose one and start it only once', async () => {
  const { plans } = await openNutrition('admin');
  // This member has to begin without a plan, or the versions read below might not come from this
  // generation.
  expect(await plans.getLatest()).toBeNull();
  expect(await plans.generate()).toEqual({ outcome: 'success', reason_codes: [] });
  const bundle = (await plans.getLatestBundle())!;
  expect(bundle.ideal_plan!.weekly_cost_irr).toBeGreaterThan(bundle.budget_plan!.weekly_cost_irr);

  // The choice returns the plan itself, which from then on is also the latest one.
  const { plan } = await plans.selectBundle(bundle.bundle_id!, { selected_plan_role: 'budget' });
  expect((await plans.getLatest())!.id).toBe(plan.id);
  const today = new Date().toISOString().slice(0, 10);
  const started = await plans.startPlan(plan.id, { start_date: today, timezone: 'Asia/Tehran' });
  expect(started).toMatchObject({ id: plan.id, lifecycle_status: 'active', start_date: today });
  // The input is the same as before, so the refusal comes from the plan's state and not from its
  // date.
  await expect(plans.startPlan(plan.id, { start_date: today, timezone: 'Asia/Tehran' })).rejects.toMatchObject({
    code: 'NUTRITION_PLAN_ALREADY_STARTED',
  });
  // Once the chosen version has started, there is no bundle left to choose from.
  expect(await plans.getLatestBundle()).toBeNull();
});

test('a meal can be liked, locked and replaced, but an edit of an outdated revision is rejected', async () => {
  const { plans, meals } = await openNutrition('both');
  const plan = (await plans.getActive())!;
  const [breakfast, lunch] = everyMeal(plan);
  await meals.setMealFeedback(plan.id, breakfast!.id, { feedback_type: 'liked', notes: null });
  expect((await meals.getFeedback(plan.id)).feedback).toEqual({ [breakfast!.id]: 'liked' });

  await meals.setMealLock(plan.id, breakfast!.id, true);
  await expect(meals.previewRemoveMeal(plan.id, breakfast!.id)).rejects.toMatchObject({ code: 'MEAL_LOCKED' });

  const { options } = await meals.getMealReplacementOptions(plan.id, lunch!.id);
  // One object serves the preview, the confirmation and the repeated confirmation, so the three
  // differ in nothing but the moment they are sent.
  const replacement = { expected_plan_revision_id: plan.id, meal_id: lunch!.id, replacement_meal_id: options[0]!.id };
  const preview = await meals.previewReplaceMeal(plan.id, replacement);
  const replaced = await meals.confirmReplaceMeal(plan.id, replacement);
  // Exactly one step up: the feedback and the lock set before didn't count as revisions.
  expect(replaced.revision).toBe(plan.revision + 1);
  expect(replaced.weekly_cost_irr - plan.weekly_cost_irr).toBe(preview.weekly_cost_delta_irr);
  // The first confirmation made a new revision, so the id expected here is outdated.
  await expect(meals.confirmReplaceMeal(plan.id, replacement)).rejects.toMatchObject({ code: 'STALE_PLAN_REVISION' });

  const food = everyMeal(replaced)[1]!.foods[0]!;
  // The new revision is addressed by its own id, but lunch keeps its meal id although its content
  // was replaced.
  const foodOptions = await meals.getFoodReplacementOptions(replaced.id, lunch!.id, food.food_id!);
  expect(foodOptions.options.map(({ food_id }) => food_id)).not.toContain(food.food_id);

  // Breakfast was locked in the earlier revision. It must survive both the replacement of lunch
  // and the regeneration of its whole day, with its id and its lock.
  const renewed = await plans.partialRegenerate(replaced.id, [breakfastDay(plan)]);
  expect(renewed.days[breakfastDay(plan)]!.meals[0]).toMatchObject({ id: breakfast!.id, is_locked: true });
});

/**
 * Used both as the index sent to the service and as a position in the days array, which requires
 * the two to agree. It may stand below the test that uses it, since the test body runs after the
 * module has loaded.
 */
const breakfastDay = (plan: NutritionPlan) => plan.days[0]!.day_index;

test("a plan that can't be generated is refused with the reason", async () => {
  const { foundation, plans, service } = await openNutrition('nutrition');
  const inDanger = { ...emptySafetyFormValues(), emergency_or_danger_symptoms: true };
  await foundation.saveSafety(safetyInputFromForm(inDanger));
  // A safety block is a normal reply with its own outcome, whereas the estimate in the next step
  // rejects with an error code.
  expect(await plans.generate()).toMatchObject({ outcome: 'safety_blocked' });
  await expect(foundation.generateEstimate()).rejects.toMatchObject({ code: 'NUTRITION_ESTIMATE_BLOCKED' });

  // The same service with another member: the refusal below has a different code, so it doesn't
  // stem from the answers saved above.
  const training = await openNutrition('training', service);
  expect([await training.plans.getActive(), await training.foundation.getCurrentEstimate()]).toEqual([null, null]);
  await expect(training.plans.generate()).rejects.toMatchObject({ code: 'NUTRITION_PRODUCT_MODE_REQUIRED' });
});
