/*
 * Gives physicians the routes to list, claim, read, edit and decide on nutrition plans. A review
 * is claimed first; the decision and the three edits then go through `openCase`, which checks that
 * claim and takes the revision id that the physician was looking at. An edit builds new days with
 * `changeMeal` and hands them to `revise`, whereas a decision changes the review object in place
 * and sends the member a message. Both answer with the record of the resulting plan.
 */
import { z } from 'zod';
import { DAY } from '../days';
import { text, uuid } from '../fields';
import { openFoods } from '../foods/foods';
import { openInboxes } from '../notifications/inboxes';
import { replacedFood } from '../nutrition-plans/foodReplacements';
import { planFood, withTotals } from '../nutrition-plans/mealPlanner';
import { openNutritionPlans } from '../nutrition-plans/nutritionPlans';
import { notFound, Problem } from '../problem';
import { openProfiles, safetyVerdict } from '../profile-onboarding/profiles';
import { readBody, readQuery } from '../requests';
import { type Subject } from '../serviceContext';
import { openPhysicianCases } from './physicianCases';
import { onlyFor } from './queue';

/** An unfinished review is overdue after this time. */
const DUE = 14 * DAY;

const queueQuery = z.strictObject({ view: z.enum(['pending', 'claimed', 'approved']) });
const decision = z.strictObject({
  expected_plan_revision_id: uuid,
  action: z.enum(['approve', 'request_changes', 'reject']),
  notes: text({ max: 4000 }).nullable(),
  internal_notes: text({ max: 4000 }).nullable(),
});
/**
 * Shared by the three edit schemas. The revision id goes to `openCase` with every edit, so that a
 * change is tied to the revision it was made for.
 */
const revision = { expected_plan_revision_id: uuid, meal_id: uuid };
const quantity = z.strictObject({ ...revision, food_id: uuid, grams: z.number().min(1).max(2000) });
const replacement = z.strictObject({ ...revision, food_id: uuid, replacement_food_id: uuid });
const removal = z.strictObject(revision);

/**
 * `status` goes to the review, and the remaining fields go into the member's message. A field
 * added here would therefore be delivered to the inbox too.
 */
const decisions = {
  approve: { status: 'approved', event_type: 'physician_plan_approved', title: 'برنامهٔ غذایی‌ات تأیید شد' },
  request_changes: {
    status: 'changes_requested',
    event_type: 'physician_changes_requested',
    title: 'پزشک دربارهٔ برنامهٔ غذایی‌ات نظر داد',
  },
  reject: { status: 'rejected', event_type: 'physician_plan_rejected', title: 'پزشک برنامهٔ غذایی‌ات را تأیید نکرد' },
} as const;

/** The physician's desk: correcting nutrition plans and deciding on them. */
export const physicianPaths: Subject = (context) => {
  const { api, signedIn, now } = context;
  const plans = context.shared(openNutritionPlans);
  const profiles = context.shared(openProfiles);
  const foods = context.shared(openFoods);
  const inboxes = context.shared(openInboxes);
  const { queue, openCase } = context.shared(openPhysicianCases);
  const physicianOnly = onlyFor('physician');
  const PLAN = '/nutrition/physician/plans/:id';

  // Leaves out `physicianOnly` on purpose of its answer: other signed-in people get `authorized:
  // false` instead of an error.
  api.get('/nutrition/physician/access', signedIn, (c) =>
    c.json({ authorized: c.var.person.specialty === 'physician' }),
  );

  api.get('/nutrition/physician/reviews', signedIn, physicianOnly, (c) => {
    const { view } = readQuery(c, queueQuery);
    // A review counts as overdue when strictly more than 14 days have passed since the request: at
    // exactly 14 days it is still on time. An approved one is never overdue, however long it took.
    return c.json(
      queue.list(view, c.var.person).map((review) => ({
        review_id: review.reviewId,
        plan_id: plans.planOf(review).id,
        member_display_name: review.member.name,
        status: review.status,
        overdue: review.status !== 'approved' && now() - review.requestedAt > DUE,
        requested_at: new Date(review.requestedAt).toISOString(),
        reviewed_at: review.reviewedAt && new Date(review.reviewedAt).toISOString(),
      })),
    );
  });

  api.post('/nutrition/physician/reviews/:id/claim', signedIn, physicianOnly, (c) => {
    // Throws if the review is unknown, closed or held by a colleague, so nothing below runs for a
    // refused claim. Claiming one's own case with requested changes puts it back to `in_review`,
    // which makes it editable again.
    const review = queue.claim(c.req.param('id'), c.var.person);
    const claimed = plans.planOf(review);
    plans.keepReview(review, claimed.id);
    // The other plan that the member can choose goes on with the same messages.
    const { ideal, budget } = plans.bundle(review.member.id) ?? {};
    // Compares by object identity. If the claimed plan is the ideal one, the other is the budget
    // one, and the reverse; without a bundle, or if the claimed plan is neither, there is no other
    // plan.
    const other = claimed === ideal ? budget : claimed === budget ? ideal : undefined;
    // Skips a plan without a review and one whose review has already left the pending state.
    if (other?.review?.status === 'pending') plans.keepReview(other.review, other.id);
    return c.body(null, 204);
  });

  // Also accepts the id of an earlier revision, but returns the latest one.
  api.get(PLAN, signedIn, physicianOnly, (c) => {
    const plan = plans.requirePlan(c.req.param('id'));
    // A plan without a review has no link to follow to a later revision, so it is returned as it
    // was found.
    return c.json(plans.record(plan.review ? plans.planOf(plan.review) : plan));
  });

  api.get(`${PLAN}/medical-context`, signedIn, physicianOnly, (c) => {
    const { safety } = profiles.of(plans.requirePlan(c.req.param('id')).member);
    if (!safety) throw notFound('The medical context', 'MEDICAL_CONTEXT_NOT_FOUND');
    // `flags` receives whatever is not named here. A new field in the safety answers thus appears
    // under `flags` in the response unless it is taken out by name.
    const { conditions, medications, physician_dietary_restrictions, other_relevant_condition, ...flags } = safety;
    return c.json({
      safety_outcome: safetyVerdict(safety).outcome,
      flags,
      conditions,
      medications,
      physician_dietary_restrictions,
      other_relevant_condition,
      safety_reason_codes: conditions.map(({ code }) => `CONDITION_${code.toUpperCase()}`),
    });
  });

  api.post(`${PLAN}/action`, signedIn, physicianOnly, async (c) => {
    const { expected_plan_revision_id, action, notes } = await readBody(c, decision);
    const { plan, review } = openCase(c.req.param('id'), expected_plan_revision_id, c.var.person);
    // Comes before the first change to the review, so a refused decision leaves the case under
    // review. An approval may come without notes.
    if (action !== 'approve' && !notes) throw new Problem(422, 'REVIEW_NOTES_REQUIRED', 'Say why.');
    const { status, ...notice } = decisions[action];
    // Changes the stored review itself. From here on `openCase` refuses the case, because all
    // three resulting statuses are in its list of forbidden states.
    Object.assign(review, { status, reviewedAt: now(), userVisibleNotes: notes });
    if (action === 'approve') plans.release(plan);
    // Needed for an approval without notes, as the other two actions have been refused by now if
    // they lack them. The wording depends on whether the member is already following the plan.
    const approved =
      plan.lifecycle === 'active' ? 'تغییر برنامه از همین حالا اعمال شد.' : 'می‌توانی برنامه را شروع کنی.';
    inboxes.deliver(plan.member.id, { ...notice, body: notes ?? approved });
    return c.json(plans.record(plan));
  });

  api.post(`${PLAN}/edits/food-quantity`, signedIn, physicianOnly, async (c) => {
    const input = await readBody(c, quantity);
    const { plan } = openCase(c.req.param('id'), input.expected_plan_revision_id, c.var.person);
    // Finds the first entry with this food id; a second entry of the same food in the meal would
    // stay as it is.
    const food = plans.requireMeal(plan, input.meal_id).foods.find(({ food_id }) => food_id === input.food_id);
    if (!food) throw notFound('The food', 'FOOD_NOT_FOUND');
    // The limit grows with the current portion: 100 g may become at most 600 g (100 * 5 + 100),
    // and 601 g is refused. From 380 g upwards the schema's maximum of 2000 g is the tighter
    // limit. Each edit starts from the portion in the latest revision, not from the first plan.
    if (input.grams > food.grams * 5 + 100) {
      throw new Problem(422, 'FOOD_PORTION_OUTSIDE_BOUNDS', 'Too much for one meal.');
    }
    const weighed = planFood(foods.byId(input.food_id)!, input.grams);
    // Swaps the entry by object identity, so `changeMeal` must pass the same food objects that
    // `requireMeal` returned. `withTotals` then gets the meal with the new portion, since the
    // totals depend on it.
    const days = plans.changeMeal(plan, input.meal_id, (meal) =>
      withTotals(foods, { ...meal, foods: meal.foods.map((item) => (item === food ? weighed : item)) }),
    );
    return c.json(plans.record(plans.revise(plan, days, 'مقدار یک ماده غذایی تغییر کرد', 'physician')));
  });

  api.post(`${PLAN}/edits/replace-food`, signedIn, physicianOnly, async (c) => {
    const input = await readBody(c, replacement);
    const { plan } = openCase(c.req.param('id'), input.expected_plan_revision_id, c.var.person);
    // Keeps the chosen meal's id as the target and leaves the exchange itself to `replacedFood`,
    // which gets the food to take out before the one to put in.
    const days = plans.changeMeal(plan, input.meal_id, (meal) =>
      replacedFood(foods, meal, input.food_id, input.replacement_food_id),
    );
    return c.json(plans.record(plans.revise(plan, days, 'یک ماده غذایی جایگزین شد', 'physician')));
  });

  api.post(`${PLAN}/edits/remove-meal`, signedIn, physicianOnly, async (c) => {
    const input = await readBody(c, removal);
    const { plan } = openCase(c.req.param('id'), input.expected_plan_revision_id, c.var.person);
    // The result isn't needed; the call checks the meal id before anything is revised.
    plans.requireMeal(plan, input.meal_id);
    // Returning null instead of a meal removes it from the day.
    const days = plans.changeMeal(plan, input.meal_id, () => null);
    return c.json(plans.record(plans.revise(plan, days, 'یک وعده حذف شد', 'physician')));
  });

  // Supplies the choices for replacing a food, cut down to the id and the Persian name.
  api.get('/nutrition/foods', signedIn, physicianOnly, (c) =>
    c.json(foods.search().map(({ id, name_fa }) => ({ id, name_fa }))),
  );
};
