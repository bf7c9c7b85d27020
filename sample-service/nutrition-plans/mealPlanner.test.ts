/*
 * Checks generated nutrition plans against the rules they must keep: nutrient limits, budget,
 * variety, and foods that a member can't or won't eat. Most tests change a member's profile
 * through requests, generate plans and then inspect the result. The expected unwanted foods are
 * worked out from the raw food data, apart from the planner's own logic. One group of cases calls
 * `refusalOf` directly, without a service.
 */
import { type NutritionPlan } from '@/nutrition-plans/plans/nutritionPlanRecords';
import { foodId, openFoods } from '../foods/foods';
import foodData from '../foods/data/foods.json';
import ingredientData from '../foods/data/ingredients.json';
import mealData from '../foods/data/meals.json';
import { type Profile } from '../profile-onboarding/profiles';
import { sampleId } from '../sampleId';
import { openTestService } from '../testing/openTestService';
import { refusalOf } from './mealPlanner';

// Plan ids seed the planner, so fixed ids give the same plans in each run.
jest.mock('node:crypto', () => {
  // The count runs on through the whole file, so a test's ids depend on what ran before it.
  // Adding, moving or skipping a test can therefore change the plans of later ones.
  let count = 0;
  const randomUUID = () => `00000000-0000-4000-8000-${String((count += 1)).padStart(12, '0')}`;
  return { ...jest.requireActual('node:crypto'), randomUUID };
});

const plans = '/api/v1/nutrition/plans';
const physicianDesk = '/api/v1/nutrition/physician';

type FoodRow = (typeof foodData.foods)[number];
const foodTarget = (slug: string) => ({ target_type: 'food', target_id: foodId(slug) });

const mealsOf = ({ days }: NutritionPlan) => days.flatMap(({ meals }) => meals);
/**
 * Lists the nutrients that are off target. Slightly low amounts that are still acceptable pass,
 * and any other status counts as a miss.
 */
const missedLimits = ({ nutrients }: NutritionPlan) =>
  Object.values(nutrients).filter(
    ({ status }) => status !== 'within_target' && status !== 'below_preferred_but_acceptable',
  );

/** Requests of a member who has both kinds of plan. */
function openMember() {
  // Each call opens its own test service, so a test starts from the sample data and not from
  // another test's profile.
  const { call } = openTestService();
  const as = 'both';
  return {
    get: async (path: string) => (await call(path, { as })).body,
    post: async (path: string, body: object) => (await call(path, { as, body })).body,
    putShared: (body: object) => call('/api/v1/profile/shared', { as, method: 'PUT', body }),
    async putNutrition(change: object) {
      const path = '/api/v1/nutrition/profile';
      // The route takes a whole profile, so the current one is read first and `change` overrides
      // just the given fields.
      return call(path, { as, method: 'PUT', body: { ...(await call(path, { as })).body, ...change } });
    },
    async newPlans(): Promise<{ ideal_plan: NutritionPlan; budget_plan: NutritionPlan }> {
      // Without this check, a failed generation could go unnoticed and the test would inspect an
      // older bundle.
      expect((await call(plans, { as, method: 'POST' })).body).toMatchObject({ outcome: 'success' });
      return (await call('/api/v1/nutrition/plan-bundles/latest', { as })).body;
    },
  };
}

// The rows reach the special cases of the day's layout: two main meals leave out breakfast, and a
// fourth one is an additional lunch. Snacks range from none to three.
test.each([
  {
    who: 'a small woman who loses weight',
    shared: {
      sex: 'female',
      birth_date: '1992-05-01',
      height_cm: 156,
      current_weight_kg: 61,
      fitness_goal: 'fat_loss',
    },
    nutrition: { daily_activity_level: 'sedentary', meals_per_day: 3, snacks_per_day: 1 },
  },
  {
    who: 'a man who builds muscle and eats six times a day',
    shared: {
      sex: 'male',
      birth_date: '2001-05-01',
      height_cm: 180,
      current_weight_kg: 74,
      fitness_goal: 'build_muscle',
    },
    nutrition: { daily_activity_level: 'light', meals_per_day: 4, snacks_per_day: 2 },
  },
  {
    who: 'an older man who eats twice a day',
    shared: {
      sex: 'male',
      birth_date: '1957-05-01',
      height_cm: 172,
      current_weight_kg: 88,
      fitness_goal: 'lose_weight',
    },
    nutrition: { daily_activity_level: 'light', meals_per_day: 2, snacks_per_day: 0 },
  },
  {
    who: 'a thin woman who gains weight',
    shared: {
      sex: 'female',
      birth_date: '1998-05-01',
      height_cm: 170,
      current_weight_kg: 50,
      fitness_goal: 'gain_weight',
    },
    nutrition: { daily_activity_level: 'light', meals_per_day: 3, snacks_per_day: 3 },
  },
])('$who gets two plans within all nutrient limits, one of them within budget', async ({ shared, nutrition }) => {
  const { putShared, putNutrition, newPlans } = openMember();
  await putShared({ ...shared, display_name: 'مریم' });
  // The budget is part of the profile for both plans, but only the budget plan has to keep to it.
  const budget = { individual_monthly_food_budget_irr: 60_000_000, budget_style: 'strict' };
  await putNutrition({ ...nutrition, ...budget });
  const { ideal_plan, budget_plan } = await newPlans();
  for (const plan of [ideal_plan, budget_plan]) {
    expect(missedLimits(plan)).toEqual([]);
    const codes = mealsOf(plan).map(({ meal_code }) => meal_code);
    // Four meals and two snacks a day make 6 * 7 = 42 planned meals.
    expect(codes).toHaveLength((nutrition.meals_per_day + nutrition.snacks_per_day) * 7);
    // No meal may appear twice in the week. This holds only while each category has enough
    // suitable meals to fill its slots.
    expect(new Set(codes).size).toBe(codes.length);
  }
  expect(budget_plan.budget_status).toBe('within_budget');
});

test('approved sample plans are within all nutrient limits', async () => {
  const { call } = openTestService();
  const get = async (path: string) => (await call(`${physicianDesk}${path}`, { as: 'physician' })).body;
  const approved: { plan_id: string }[] = await get('/reviews?view=approved');
  // Makes sure that the loop below has plans to check, since it would pass on an empty list.
  expect(approved.length).toBeGreaterThan(5);
  for (const { plan_id } of approved) expect(missedLimits(await get(`/plans/${plan_id}`))).toEqual([]);
});

test('regenerated days get mostly new meals and stay within all nutrient limits', async () => {
  const { get, post } = openMember();
  const plan: NutritionPlan = await get(`${plans}/active`);
  const body = { expected_plan_revision_id: plan.id, day_indexes: [1, 4] };
  const changed: NutritionPlan = await post(`${plans}/${plan.id}/edits/partial-regenerate`, body);
  expect(missedLimits(changed)).toEqual([]);
  const known = new Set(mealsOf(plan).map(({ meal_code }) => meal_code));
  // A regenerated day may keep some known meals, so a day counts as changed from four new ones
  // upwards. Comparing the indexes also shows that the days not asked for stayed below that.
  const otherDays = changed.days.filter(
    ({ meals }) => meals.filter(({ meal_code }) => !known.has(meal_code)).length >= 4,
  );
  expect(otherDays.map(({ day_index }) => day_index)).toEqual([1, 4]);
});

/**
 * Not every food has an ingredient list. The type makes a lookup possibly undefined, and the cases
 * below then use the words of the food's name.
 */
const ingredientLists: Partial<Record<string, string[]>> = ingredientData;

test.each([
  {
    who: 'a member who is allergic to eggs',
    nutrition: { allergy_catalogue_items: [{ ...foodTarget('hard-boiled-egg'), details: null }] },
    // An allergy to one egg dish must rule out every food with the same allergen tag, not just
    // that dish.
    isUnwanted: ({ allergen_tags }: FoodRow) => (allergen_tags as string[]).includes('تخم‌مرغ'),
  },
  {
    who: 'a member who is allergic to a chicken product',
    nutrition: { allergy_catalogue_items: [{ ...foodTarget('chicken-meat-skinless'), details: null }] },
    // Compares whole words or ingredients. The Persian word for egg ends in the word for chicken
    // but is joined to its first part without a space, so eggs don't count as chicken here.
    isUnwanted: ({ slug, name_fa }: FoodRow) => (ingredientLists[slug] ?? name_fa.split(' ')).includes('مرغ'),
  },
  {
    who: 'a member who refuses tomatoes',
    nutrition: { disliked_catalogue_items: [foodTarget('tomato')] },
    isUnwanted: ({ slug, name_fa }: FoodRow) => (ingredientLists[slug] ?? name_fa.split(' ')).includes('گوجه‌فرنگی'),
  },
])('$who gets none, neither in plans nor as replacements', async ({ nutrition, isUnwanted }) => {
  const { get, putNutrition, newPlans } = openMember();
  const unwanted = new Set(foodData.foods.filter(isUnwanted).map(({ slug }) => slug));
  // Meal options are offered by meal id and food options by food id, so this set holds both: the
  // unwanted foods and the meals that contain at least one of them.
  const unwantedIds = new Set([
    ...[...unwanted].map(foodId),
    ...mealData
      .filter(({ items }) => items.some(({ food }) => unwanted.has(food)))
      .map(({ code }) => sampleId('meal', code)),
  ]);
  // Read before the change as well, to show that the new profile is what makes the active plan ask
  // for a refresh.
  expect(await get(`${plans}/active`)).toMatchObject({ preference_refresh_required: false });
  await putNutrition(nutrition);
  expect(await get(`${plans}/active`)).toMatchObject({ preference_refresh_required: true });

  const { ideal_plan, budget_plan } = await newPlans();
  const planned = [ideal_plan, budget_plan].flatMap(mealsOf).flatMap(({ foods }) => foods);
  expect(planned.filter(({ slug }) => unwanted.has(slug))).toEqual([]);

  for (const meal of mealsOf(ideal_plan)) {
    const path = `${plans}/${ideal_plan.id}`;
    const replies: { options: { id?: string; food_id?: string }[] }[] = await Promise.all([
      get(`${path}/meal-replacement-options?meal_id=${meal.id}`),
      ...meal.foods.map(({ food_id }) => get(`${path}/food-replacement-options?meal_id=${meal.id}&food_id=${food_id}`)),
    ]);
    // A meal option carries `id` and a food option `food_id`, so this takes whichever is there.
    const offered = replies.flatMap(({ options }) => options.map(({ id, food_id }) => id ?? food_id!));
    // An empty list of offers would make the next check pass without testing anything.
    expect(offered.length).toBeGreaterThan(0);
    expect(offered.filter((id) => unwantedIds.has(id))).toEqual([]);
  }
});

// The last row dislikes a finished dish and not an ingredient: it rules out that dish alone, while
// similar dishes and its split peas stay allowed. In the row for beef, the same stew is refused
// because of what it contains.
test.each([
  { refused: 'eggplant', without: ['mirza-ghasemi', 'eggplant-stew'], still: ['okra-stew'] },
  { refused: 'green-beans', without: ['green-bean-stew', 'loobia-polo'], still: ['pinto-bean-stew', 'ghormeh-sabzi'] },
  { refused: 'beef-round', without: ['gheimeh-stew', 'grilled-beef-striploin'], still: ['saffron-braised-chicken'] },
  { refused: 'rainbow-trout', without: ['grilled-rainbow-trout'], still: ['grilled-salmon'] },
  { refused: 'chicken-liver', without: ['cooked-chicken-liver'], still: ['boiled-chicken-breast'] },
  { refused: 'gheimeh-stew', without: ['gheimeh-stew'], still: ['gheimeh-with-eggplant', 'cooked-split-peas'] },
])('disliking $refused excludes all foods that contain it, but not similar ones', ({ refused, without, still }) => {
  const nutrition = { disliked_catalogue_items: [foodTarget(refused)] } as Profile['nutrition'];
  const isRefused = refusalOf(openFoods({ now: Date.now }), nutrition);
  // `filter` keeps the order, so the result equals `without` only if each food in it is refused
  // and none in `still` is. For eggplant, okra stew must drop out and the other two remain.
  expect([...without, ...still].filter((slug) => isRefused(foodId(slug)))).toEqual(without);
});

test('a vegetarian diet is refused with a 409 and not saved', async () => {
  const { get, putNutrition } = openMember();
  expect(await putNutrition({ dietary_pattern: 'vegetarian' })).toMatchObject({
    status: 409,
    body: { code: 'DIETARY_PATTERN_NOT_SUPPORTED_V1', fields: [{ field: 'dietary_pattern' }] },
  });
  // Reads the profile again, since the status alone doesn't show that the old value was kept.
  expect(await get('/api/v1/nutrition/profile')).toMatchObject({ dietary_pattern: 'omnivore' });
});
