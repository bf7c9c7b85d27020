/*
 * Registers the HTTP routes through which a signed-in member reads, starts and edits nutrition
 * plans. Handlers check the input against the strict schemas, find the plan through `requirePlan`
 * or `requireNewest`, which also check that it belongs to the caller, and answer with the record
 * from `plans.record`. The three meal edits share one path: `edited` works out the new days,
 * `preview` only reports their cost, and `confirm` saves them as a new revision. Plans, targets
 * and foods come from shared services, while meal feedback lives in a map of this registration.
 */
import { type Context } from 'hono';
import { z } from 'zod';
import { type NutritionPlanMeal } from '@/nutrition-plans/plans/nutritionPlanRecords';
import { dateAt } from '../days';
import { date, text, timeZone, uuid } from '../fields';
import { conflict, invalidFields, notFound } from '../problem';
import { readBody, readQuery } from '../requests';
import { type SignedIn, type Subject } from '../serviceContext';
import { onceForEachKey, sendFile } from '../uploads';
import { openFoods } from '../foods/foods';
import { openProfiles } from '../profile-onboarding/profiles';
import { LARGE_PORTION, portionsOf, refusalOf, servedMeal, sortedBy, suitableMeals } from './mealPlanner';
import { foodReplacements, replacedFood } from './foodReplacements';
import { openNutritionPlans } from './nutritionPlans';
import { missedLimits } from './planNutrients';
import { nutritionPlanPdf } from './planPdf';
import { weeklyCost } from './planRecord';
import { type Revision } from './planRevisions';
import { shoppingList } from './shoppingList';
import { noEstimate, openTargets } from './targets';

/**
 * Strict objects reject unknown keys, so a misspelled field fails instead of being ignored.
 */
const startInput = z.strictObject({ start_date: date, timezone: timeZone });
const choice = z.strictObject({ selected_plan_role: z.enum(['ideal', 'budget']) });
/**
 * Duplicate indexes pass but change nothing: [2, 2] replaces one day, because `withOtherDays` only
 * asks whether a day is in the list.
 */
const regeneration = z.strictObject({
  expected_plan_revision_id: uuid,
  day_indexes: z.array(z.int().min(0).max(6)).min(1).max(7),
});
const feedbackInput = z.strictObject({
  feedback_type: z.enum(['liked', 'disliked']),
  notes: text({ max: 1000 }).nullable(),
});
const lockInput = z.strictObject({ is_locked: z.boolean() });
const mealQuery = z.strictObject({ meal_id: uuid });
const foodQuery = z.strictObject({ meal_id: uuid, food_id: uuid });
const removal = z.strictObject({ expected_plan_revision_id: uuid, meal_id: uuid });
const mealReplacement = z.strictObject({ expected_plan_revision_id: uuid, meal_id: uuid, replacement_meal_id: uuid });
const foodReplacement = z.strictObject({
  expected_plan_revision_id: uuid,
  meal_id: uuid,
  food_id: uuid,
  replacement_food_id: uuid,
});

/**
 * Caps both option lists. For meals it also limits what an edit accepts, because `edited` looks
 * the chosen meal up in the same capped list.
 */
const OPTIONS = 8;

/** A member's nutrition targets and plans, and the edits to them. */
export const planPaths: Subject = (context) => {
  const { api, signedIn, now } = context;
  const targets = context.shared(openTargets);
  const plans = context.shared(openNutritionPlans);
  const foods = context.shared(openFoods);
  const profiles = context.shared(openProfiles);
  // Held in memory, so a restart empties it. A second answer for the same meal overwrites the
  // first.
  const feedback = new Map<string, 'liked' | 'disliked'>();

  api.post('/nutrition/estimates', signedIn, (c) => c.json(targets.generate(c.var.person.id), 201));

  api.get('/nutrition/estimates/current', signedIn, (c) => {
    const estimate = targets.current(c.var.person.id);
    if (!estimate) throw noEstimate();
    // Returns stale targets once more, but renews them for the next request if possible.
    if (estimate.is_stale) targets.renew(c.var.person.id);
    return c.json(estimate);
  });

  // Asks about the `latest` plan rather than the active one, so an edit of the active plan that
  // awaits the physician shows as `pending` while the active plan goes on.
  api.get('/nutrition/review-requirement', signedIn, (c) => {
    const plan = plans.latest(c.var.person.id);
    if (!plan) throw notFound('The review');
    return c.json({ required: plan.review !== null, status: plan.review?.status ?? 'approved' });
  });

  // Refusals such as `safety_blocked` or `infeasible` also come back with 201, so clients must
  // read `outcome` to know whether plans were made.
  api.post('/nutrition/plans', signedIn, onceForEachKey(), (c) => c.json(plans.generate(c.var.person), 201));

  const optionalPlan = (c: Context<SignedIn>, plan: Revision | undefined) => {
    if (!plan) throw notFound('The plan', 'NUTRITION_PLAN_NOT_FOUND');
    return c.json(plans.record(plan));
  };
  api.get('/nutrition/plans/active', signedIn, (c) => optionalPlan(c, plans.active(c.var.person.id)));
  api.get('/nutrition/plans/latest', signedIn, (c) => optionalPlan(c, plans.latest(c.var.person.id)));

  // Sorted by revision number because the stored order can differ: after `select` moves `ideal` to
  // the end, revisions 1 and 2 are stored as 2, 1.
  api.get('/nutrition/plans/history', signedIn, (c) =>
    c.json(
      plans
        .history(c.var.person.id)
        .toSorted((one, other) => other.revision - one.revision)
        .map((plan) => {
          const { id, revision, lifecycle_status } = plans.record(plan);
          return { id, revision, lifecycle_status, created_at: new Date(plan.createdAt).toISOString() };
        }),
    ),
  );

  // Another member's plan gives the same error as an unknown id, so the response doesn't reveal
  // that it exists.
  const ownPlan = (c: Context<SignedIn>) => plans.requirePlan(c.req.param('id') ?? '', c.var.person);

  api.get('/nutrition/plans/:id', signedIn, (c) => c.json(plans.record(ownPlan(c))));

  api.get('/nutrition/plan-bundles/latest', signedIn, (c) => {
    // An edit before the start keeps the pair current, as `revise` puts the new revision into the
    // bundle. The comparison is therefore between the edited versions.
    const bundle = plans.bundle(c.var.person.id);
    if (!bundle) throw notFound('The bundle', 'PLAN_BUNDLE_NOT_FOUND');
    const [ideal, budget] = [plans.record(bundle.ideal), plans.record(bundle.budget)];
    // Turns the weekly difference into an average month: 700,000 a week gives 700,000 * 365.25 /
    // 12 / 7 = 3,043,750. It is negative if the budget plan costs more, and then `show_ideal_plan`
    // is false.
    const gap = Math.round(((ideal.weekly_cost_irr - budget.weekly_cost_irr) * 365.25) / 12 / 7);
    return c.json({
      bundle_id: bundle.id,
      selected_plan_role: bundle.selected,
      selected_plan_id: bundle.selected && bundle[bundle.selected].id,
      ideal_plan: ideal,
      budget_plan: budget,
      comparison: {
        show_ideal_plan: gap > 0,
        meaningful_quality_improvement: missedLimits(ideal) < missedLimits(budget),
        monthly_cost_gap_irr: gap,
      },
    });
  });

  // Selecting doesn't start the plan. It makes the chosen version the `latest`, and the member can
  // still switch while neither version is archived.
  api.post('/nutrition/plan-bundles/:id/select', signedIn, async (c) => {
    const { selected_plan_role } = await readBody(c, choice, 'PLAN_SELECTION_INVALID');
    const plan = plans.select(c.req.param('id'), c.var.person, selected_plan_role);
    return c.json({ plan: plans.record(plan) });
  });

  api.post('/nutrition/plans/:id/start', signedIn, async (c) => {
    const { start_date } = await readBody(c, startInput);
    // ISO dates sort as strings in calendar order, so a plain comparison is enough. Today itself
    // passes.
    if (start_date < dateAt(now())) {
      throw invalidFields([{ field: 'start_date', code: 'past', message: 'Today or later' }]);
    }
    // `start` also archives the member's other plans, including the active one, so this request
    // affects more than the plan in the path.
    return c.json(plans.record(plans.start(ownPlan(c), start_date)));
  });

  api.get('/nutrition/plans/:id/shopping-list', signedIn, (c) => c.json(shoppingList(context, ownPlan(c))));

  api.get('/nutrition/plans/:id/pdf', signedIn, async (c) => {
    const bytes = await nutritionPlanPdf(plans.record(ownPlan(c)), c.var.person.name ?? 'عضو کروانتا');
    return sendFile(c, { bytes, contentType: 'application/pdf', fileName: 'برنامه غذایی.pdf' });
  });

  // A replacement keeps the id of the meal it replaces, so the key needs the meal's code too.
  const servedMealKey = ({ id, meal_code }: NutritionPlanMeal) => `${id}/${meal_code}`;

  api.get('/nutrition/plans/:id/feedback', signedIn, (c) => {
    const meals = ownPlan(c).days.flatMap((day) => day.meals);
    // Meals without feedback are left out. The key holds no plan id, so feedback carries over to a
    // later revision that keeps the same meal.
    const given = meals.flatMap((meal) => {
      const type = feedback.get(servedMealKey(meal));
      return type ? [[meal.id, type]] : [];
    });
    return c.json({ feedback: Object.fromEntries(given) });
  });

  api.put('/nutrition/plans/:id/meals/:mealId/feedback', signedIn, async (c) => {
    const meal = plans.requireMeal(ownPlan(c), c.req.param('mealId'));
    const { feedback_type } = await readBody(c, feedbackInput);
    feedback.set(servedMealKey(meal), feedback_type);
    return c.json({ meal_id: meal.id, feedback_type });
  });

  api.put('/nutrition/plans/:id/meals/:mealId/lock', signedIn, async (c) => {
    const meal = plans.requireMeal(ownPlan(c), c.req.param('mealId'));
    // Changes the meal in place without a new revision, so the plan id that a client holds stays
    // valid for its next edit.
    meal.is_locked = (await readBody(c, lockInput)).is_locked;
    return c.json({ meal_id: meal.id, is_locked: meal.is_locked });
  });

  // Guards replacing and removing alike, in the preview and in the confirmation. Listing the
  // options for a locked meal still works, as that only calls `requireMeal`.
  function openMeal(plan: Revision, mealId: string) {
    const meal = plans.requireMeal(plan, mealId);
    if (meal.is_locked) throw conflict('The meal is locked.', 'MEAL_LOCKED');
    return meal;
  }

  /** Other meals for the same time of day, with the same energy. */
  function mealOptions(plan: Revision, mealId: string) {
    const meal = plans.requireMeal(plan, mealId);
    // Undefined if the meal's code is no longer among the foods. The options then come from the
    // lunch category, and the filter below removes nothing.
    const own = foods.meals().find(({ code }) => code === meal.meal_code);
    const energy = meal.nutrient_totals.energy_kcal ?? 500;
    // The replacement takes over the id and the slot, so later edits find it under the same id and
    // `withOtherDays` can still match it by slot.
    const slot = { id: meal.id, slot_role: meal.slot_role, slot_index: meal.slot_index };
    // Portions up to LARGE_PORTION share one sort key, so only bigger ones are moved back: with a
    // limit of 2, portions of 1.2 and 1.9 would tie and 3 would follow. The current meal is
    // filtered out before the cut, so it doesn't use up a place.
    const options = suitableMeals(foods, profiles.of(plan.member), own?.category ?? 'lunch');
    // Meals that would need a huge portion come last.
    return sortedBy(options, (option) => Math.max(LARGE_PORTION, portionsOf(foods, option, energy)))
      .filter((option) => option !== own)
      .slice(0, OPTIONS)
      .map((option) => ({ option, served: servedMeal(foods, option, energy, slot) }));
  }

  api.get('/nutrition/plans/:id/meal-replacement-options', signedIn, (c) => {
    const options = mealOptions(ownPlan(c), readQuery(c, mealQuery).meal_id);
    // `id` is that of the option, not of the slot, and is what `edited` expects as
    // `replacement_meal_id`. The cost is that of the served portion.
    return c.json({
      options: options.map(({ option: { id, name_fa, name_en, image_url }, served: { cost_irr } }) => ({
        id,
        name_fa,
        name_en,
        image_url,
        cost_irr,
      })),
    });
  });

  api.get('/nutrition/plans/:id/food-replacement-options', signedIn, (c) => {
    const { meal_id, food_id } = readQuery(c, foodQuery);
    const meal = plans.requireMeal(ownPlan(c), meal_id);
    const isRefused = refusalOf(foods, profiles.of(c.var.person).nutrition);
    const options = foodReplacements(foods, meal, food_id, isRefused).slice(0, OPTIONS);
    return c.json({
      options: options.map(({ food_id: id, name_fa, name_en, image_url, cost_irr }) => ({
        food_id: id,
        name_fa,
        name_en,
        image_url,
        cost_irr,
      })),
    });
  });

  api.post('/nutrition/plans/:id/edits/partial-regenerate', signedIn, async (c) => {
    const { expected_plan_revision_id, day_indexes } = await readBody(c, regeneration, 'INVALID_DAY_SELECTION');
    // Both ids must name the same unarchived plan. Since `revise` archives the plan it replaces,
    // repeating a finished request ends in a conflict instead of a second revision.
    const plan = plans.requireNewest(c.req.param('id'), expected_plan_revision_id, c.var.person);
    // `revise` carries the review over to the new revision, so without this check the days would
    // change under a pending case.
    if (plan.lifecycle === 'in_review') throw conflict('The physician has the plan.', 'PLAN_REVIEW_IN_PROGRESS');
    const days = plans.withOtherDays(plan, day_indexes);
    return c.json(plans.record(plans.revise(plan, days, 'days_regenerated', 'member')));
  });

  /** Removing a main meal changes the diet itself, so it needs the physician's approval if the plan has a review. */
  const needsPhysician = (plan: Revision, edit: 'replace-meal' | 'replace-food' | 'remove-meal', slotRole: string) =>
    plan.review !== null && edit === 'remove-meal' && slotRole === 'main_meal';

  type Edit = 'replace-meal' | 'replace-food' | 'remove-meal';
  // Wide enough for all three schemas, so one code path handles every edit. Ids that an edit
  // doesn't use are undefined.
  type EditInput = { expected_plan_revision_id: string; meal_id: string } & Record<string, string | undefined>;
  type EditOf = { days: Revision['days']; slotRole: string };

  /** Applies an edit without saving it. */
  function edited(plan: Revision, edit: Edit, input: EditInput): EditOf {
    const meal = openMeal(plan, input.meal_id);
    // Null means removal: `changeMeal` then drops the meal from its day.
    const change = () => {
      if (edit === 'remove-meal') return null;
      if (edit === 'replace-food')
        return replacedFood(foods, meal, input.food_id ?? '', input.replacement_food_id ?? '');
      // Computes the options again instead of relying on the client, so a meal that doesn't suit
      // the member, or lies beyond the cap, is refused.
      const chosen = mealOptions(plan, meal.id).find(({ option }) => option.id === input.replacement_meal_id);
      if (!chosen) throw conflict('This meal does not fit.', 'INCOMPATIBLE_MEAL_REPLACEMENT');
      return chosen.served;
    };
    const changed = change();
    // The slot role comes from the old meal, because a removed meal is no longer in the new days.
    return { days: plans.changeMeal(plan, meal.id, () => changed), slotRole: meal.slot_role };
  }

  function preview(plan: Revision, edit: Edit, input: EditInput) {
    const { days, slotRole } = edited(plan, edit, input);
    const cost = days.flatMap(({ meals }) => meals).reduce((sum, { cost_irr }) => sum + cost_irr, 0);
    // Negative if the edit saves money: removing a meal of 150,000 from a week of 5,000,000 gives
    // -150,000.
    const delta = cost - weeklyCost(plan);
    // The cost field is named differently for a food replacement, but holds the difference over
    // the whole week in both cases.
    return {
      expected_plan_revision_id: plan.id,
      meal_id: input.meal_id,
      ...(input.food_id && { food_id: input.food_id }),
      [edit === 'replace-food' ? 'cost_delta_irr' : 'weekly_cost_delta_irr']: delta,
      requires_physician_review: needsPhysician(plan, edit, slotRole),
    };
  }

  function confirm(plan: Revision, edit: Edit, input: EditInput) {
    const { days, slotRole } = edited(plan, edit, input);
    // Read before `revise`, which archives the plan and would lose the state to restore below.
    const { lifecycle } = plan;
    // Replaces the first hyphen only, which is enough as each edit name has one: `remove-meal`
    // becomes `remove_meal`.
    const revision = plans.revise(plan, days, edit.replace('-', '_'), 'member');
    if (!needsPhysician(plan, edit, slotRole)) return plans.record(revision);
    // The member continues with the unchanged plan until the physician approves the edit.
    plan.lifecycle = lifecycle;
    // Until this call the revision shares the old plan's review object. `sendToReview` gives it a
    // new pending one, which leaves the old approval untouched.
    return plans.record(plans.sendToReview(revision));
  }

  // The keys become part of the URLs below, so renaming one changes two routes.
  const edits: Record<Edit, z.ZodType<EditInput>> = {
    'replace-meal': mealReplacement,
    'replace-food': foodReplacement,
    'remove-meal': removal,
  };
  for (const edit of Object.keys(edits) as Edit[]) {
    api.post(`/nutrition/plans/:id/edits/${edit}/preview`, signedIn, async (c) => {
      // The preview of a removal has no body; its query names the meal.
      const input =
        edit === 'remove-meal'
          ? { expected_plan_revision_id: c.req.param('id'), ...readQuery(c, mealQuery) }
          : await readBody(c, edits[edit]);
      // For a removal the expected id is the path's own id, so only the check for an archived plan
      // can fail as stale.
      const plan = plans.requireNewest(c.req.param('id'), input.expected_plan_revision_id, c.var.person);
      return c.json(preview(plan, edit, input));
    });
    api.post(`/nutrition/plans/:id/edits/${edit}/confirm`, signedIn, async (c) => {
      // Unlike its preview, the confirmation of a removal has a body, in which the client states
      // the revision it expects.
      const input = await readBody(c, edits[edit]);
      const plan = plans.requireNewest(c.req.param('id'), input.expected_plan_revision_id, c.var.person);
      return c.json(confirm(plan, edit, input));
    });
  }
};
