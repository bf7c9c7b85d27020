/*
 * Registers the endpoints through which physicians list and claim cases, read a plan with its
 * medical context, decide on it and edit its meals. Reading needs only the physician role, whereas
 * decisions and edits also go through openCase, which demands the newest revision and a case under
 * review that no other physician holds. An edit reads the body, opens the case, builds changed
 * days with changeMeal and passes them to revise, whose result is returned as a plan record.
 */
import { type Context } from 'hono';
import { DAY } from '../days';
import { decimal, nullable, oneOf, record, text, uuid } from '../fields';
import { openFoods } from '../foods/foods';
import { conflict, forbidden, notFound, Problem } from '../problem';
import { openProfiles, safetyVerdict } from '../profile-onboarding/profiles';
import { readBody, readQuery } from '../requests';
import { type SignedIn, type Subject } from '../serviceContext';
import { replacedFood } from './foodReplacements';
import { planFood, withTotals } from './mealPlanner';
import { type NutritionReview, openNutritionPlans, type Revision } from './nutritionPlans';

/** So long may a member wait. */
const DUE = 3 * DAY;

const queueQuery = record({ view: oneOf('pending', 'claimed', 'approved') });
const decision = record({
  expected_plan_revision_id: uuid,
  action: oneOf('approve', 'request_changes', 'reject'),
  notes: nullable(text({ max: 4000 })),
  internal_notes: nullable(text({ max: 4000 })),
});
/**
 * Kept as plain fields rather than a record so that each edit schema can spread them in.
 */
const revision = { expected_plan_revision_id: uuid, meal_id: uuid };
const quantity = record({ ...revision, food_id: uuid, grams: decimal({ min: 1, max: 2000 }) });
const replacement = record({ ...revision, food_id: uuid, replacement_food_id: uuid });
const removal = record(revision);

/**
 * Pending and approved cases are visible to every physician, claimed ones only to the physician
 * who holds them. Rejected and invalidated cases match no view, so they drop out of the queue.
 */
const isInView: Record<'pending' | 'claimed' | 'approved', (review: NutritionReview, physicianId: string) => boolean> =
  {
    pending: ({ status }) => status === 'pending',
    claimed: ({ status, physician }, physicianId) =>
      physician?.id === physicianId && ['in_review', 'awaiting_lab_information', 'changes_requested'].includes(status),
    approved: ({ status }) => status === 'approved',
  };

/**
 * Reads the person from the request context, so signedIn has to run before it. It throws instead
 * of returning a result, and callers need no check of their own.
 */
export function requirePhysician(c: Context<SignedIn>) {
  if (c.var.person.specialty !== 'physician') {
    throw forbidden('Only physicians may do this.', 'PHYSICIAN_ROLE_REQUIRED');
  }
}

/** The physicians' cases and what they change of a plan. */
export const nutritionReviewPaths: Subject = (context) => {
  const { api, signedIn, now } = context;
  const plans = context.shared(openNutritionPlans);
  const profiles = context.shared(openProfiles);
  const foods = context.shared(openFoods);
  const PLAN = '/nutrition/physician/plans/:id';

  api.get('/nutrition/physician/reviews', signedIn, (c) => {
    requirePhysician(c);
    const { view } = readQuery(c, queueQuery);
    const cases = plans.reviews().filter((review) => isInView[view](review, c.var.person.id));
    // The comparison is strict: a case requested on Monday at noon becomes overdue just after
    // Thursday noon. An approved case is never overdue, however long it took.
    return c.json(
      cases.map((review) => ({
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

  api.post('/nutrition/physician/reviews/:id/claim', signedIn, (c) => {
    requirePhysician(c);
    plans.claim(c.req.param('id'), c.var.person);
    return c.body(null, 204);
  });

  // Checks neither who holds the case nor its status, so it suits reading only; changes go through
  // openCase.
  function reviewedPlan(c: Context<SignedIn>): Revision {
    requirePhysician(c);
    return plans.requirePlan(c.req.param('id') ?? '');
  }

  // An earlier revision's id leads to what its case is about now.
  api.get(PLAN, signedIn, (c) => {
    const plan = reviewedPlan(c);
    return c.json(plans.record(plan.review ? plans.planOf(plan.review) : plan));
  });

  api.get(`${PLAN}/medical-context`, signedIn, (c) => {
    const { safety } = profiles.of(reviewedPlan(c).member);
    if (!safety) throw notFound('The medical context', 'MEDICAL_CONTEXT_NOT_FOUND');
    // Whatever is not named here ends up in flags, so a field added to the safety answers appears
    // in the response without a change to this handler.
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

  /** The plan in its newest state, under review by the one who asks. */
  function openCase(c: Context<SignedIn>, expectedRevisionId: string): Revision {
    requirePhysician(c);
    const plan = plans.requireNewest(c.req.param('id') ?? '', expectedRevisionId);
    // A case without a physician passes this check and is judged by its status alone. Because this
    // comes first, a colleague's case reports the assignment conflict even when it is already
    // closed.
    if (plan.review?.physician && plan.review.physician.id !== c.var.person.id) {
      throw conflict('Another physician has the case.', 'REVIEW_ASSIGNED_TO_ANOTHER_PHYSICIAN');
    }
    // After changes_requested, approval or rejection, further decisions and edits are refused with
    // this conflict.
    if (!plan.review || !['in_review', 'awaiting_lab_information'].includes(plan.review.status)) {
      throw conflict('The case is not under review.', 'REVIEW_NOT_IN_PROGRESS');
    }
    return plan;
  }

  api.post(`${PLAN}/action`, signedIn, async (c) => {
    const { expected_plan_revision_id, action, notes } = await readBody(c, decision);
    return c.json(plans.record(plans.decide(openCase(c, expected_plan_revision_id), { action, notes })));
  });

  api.post(`${PLAN}/edits/food-quantity`, signedIn, async (c) => {
    const input = await readBody(c, quantity);
    const plan = openCase(c, input.expected_plan_revision_id);
    const food = plans.requireMeal(plan, input.meal_id).foods.find(({ food_id }) => food_id === input.food_id);
    if (!food) throw notFound('The food', 'FOOD_NOT_FOUND');
    // The limit grows with the present portion: a food of 100 g may go up to 600 g, one of 20 g up
    // to 200 g. The schema's maximum of 2000 g applies as well.
    if (input.grams > food.grams * 5 + 100) {
      throw new Problem(422, 'FOOD_PORTION_OUTSIDE_BOUNDS', 'Too much for one meal.');
    }
    const weighed = planFood(foods.byId(input.food_id)!, input.grams);
    // The swap goes by object identity, so a second entry of the same food in the meal keeps its
    // weight. It depends on changeMeal passing the very food objects that requireMeal returned.
    // Since the weight changes, withTotals is applied to the new meal.
    const days = plans.changeMeal(plan, input.meal_id, (meal) =>
      withTotals(foods, { ...meal, foods: meal.foods.map((item) => (item === food ? weighed : item)) }),
    );
    return c.json(plans.record(plans.revise(plan, days, 'مقدار یک ماده غذایی تغییر کرد', 'physician')));
  });

  api.post(`${PLAN}/edits/replace-food`, signedIn, async (c) => {
    const input = await readBody(c, replacement);
    const plan = openCase(c, input.expected_plan_revision_id);
    const days = plans.changeMeal(plan, input.meal_id, (meal) =>
      replacedFood(foods, meal, input.food_id, input.replacement_food_id),
    );
    return c.json(plans.record(plans.revise(plan, days, 'یک ماده غذایی جایگزین شد', 'physician')));
  });

  api.post(`${PLAN}/edits/remove-meal`, signedIn, async (c) => {
    const input = await readBody(c, removal);
    const plan = openCase(c, input.expected_plan_revision_id);
    // Called for its check alone; the meal it returns is not needed.
    plans.requireMeal(plan, input.meal_id);
    // Returning null instead of a meal is how the callback asks for its removal.
    const days = plans.changeMeal(plan, input.meal_id, () => null);
    return c.json(plans.record(plans.revise(plan, days, 'یک وعده حذف شد', 'physician')));
  });

  api.get('/nutrition/foods', signedIn, (c) => {
    requirePhysician(c);
    return c.json(foods.search().map(({ id, name_fa }) => ({ id, name_fa })));
  });
};
