/*
 * Adds the routes through which physicians review lab documents, request labs and manage
 * supplement orders. Each route checks the sign-in and the specialty before its handler runs; the
 * handlers validate the input and leave the work to state taken from `context.shared`. Writes
 * answer 204 without a body, so a client has to read the list again to see the result.
 */
import { type Context } from 'hono';
import { z } from 'zod';
import { text, uuid } from '../fields';
import { openNutritionPlans } from '../nutrition-plans/nutritionPlans';
import { openClinicalCare, publicRecord } from '../nutrition-tracking/clinicalCare';
import { readBody } from '../requests';
import { type Subject } from '../serviceContext';
import { openPhysicianCases } from './physicianCases';
import { onlyFor } from './queue';

/**
 * `notes` may be null but can't be left out, and a strict object refuses unknown fields.
 */
const labReview = z.strictObject({
  review_status: z.enum(['reviewed', 'requires_follow_up']),
  notes: text().nullable(),
});
const labRequest = z.strictObject({
  expected_plan_revision_id: uuid,
  requested_tests: z
    .array(text({ max: 200 }))
    .min(1)
    .max(30),
  user_visible_reason: text({ max: 2000 }),
});
const order = z.strictObject({
  supplement_id: uuid,
  dose_amount: z.number().min(0.001).max(100_000),
  dose_unit: text({ max: 40 }),
  daily_units: z.number().min(0.001).max(100),
  frequency: text({ max: 200 }),
  duration_days: z.int().min(1).max(1000),
  instructions: text({ max: 2000 }),
  rationale: text({ max: 2000 }),
  rationale_user_visible: z.boolean(),
  linked_gap_codes: z.array(text()).max(50),
  linked_lab_document_ids: z.array(uuid).max(50),
});
/**
 * Checks only that the status is one of these names. The order's present status isn't looked at
 * here, but left to `moveOrder`.
 */
const transition = z.strictObject({
  status: z.enum(['prescribed', 'active', 'cancelled', 'completed', 'discontinued']),
});

/**
 * Three fields must be present and valid but go no further: the result holds the other eight.
 */
async function readOrder(c: Context) {
  const { rationale_user_visible, linked_gap_codes, linked_lab_document_ids, ...input } = await readBody(c, order);
  return input;
}

/** Lab documents, lab requests and supplement orders, for physicians. */
export const clinicalPaths: Subject = (context) => {
  const { api, signedIn } = context;
  // Taken from the context, not kept in the module: features that pass the same `open` function
  // share one state, and a reset, which makes a new context, starts with a fresh one.
  const care = context.shared(openClinicalCare);
  const plans = context.shared(openNutritionPlans);
  const { openCase } = context.shared(openPhysicianCases);
  const physicianOnly = onlyFor('physician');
  const DESK = '/nutrition/physician';

  // The plan only serves to find its member. The list holds the documents of that member, not just
  // those of this plan.
  api.get(`${DESK}/plans/:id/labs`, signedIn, physicianOnly, (c) =>
    c.json(care.documentsOf(plans.requirePlan(c.req.param('id')).member.id).map(publicRecord)),
  );

  api.post(`${DESK}/plans/:id/request-labs`, signedIn, physicianOnly, async (c) => {
    const { expected_plan_revision_id, requested_tests, user_visible_reason } = await readBody(c, labRequest);
    // Unlike the other writes here, this one goes through `openCase`, with the revision from the
    // body and the person who asks. If it throws, no labs are requested.
    const { review } = openCase(c.req.param('id'), expected_plan_revision_id, c.var.person);
    care.askFor(review, requested_tests, user_visible_reason);
    return c.body(null, 204);
  });

  api.put(`${DESK}/labs/:id/review`, signedIn, physicianOnly, async (c) => {
    const { review_status, notes } = await readBody(c, labReview);
    care.reviewDocument(c.req.param('id'), review_status, notes);
    return c.body(null, 204);
  });

  api.get(`${DESK}/plans/:id/supplement-orders`, signedIn, physicianOnly, (c) =>
    c.json(care.ordersOf(plans.requirePlan(c.req.param('id')).member.id).map(publicRecord)),
  );

  api.post(`${DESK}/plans/:id/supplement-orders`, signedIn, physicianOnly, async (c) => {
    // Arguments are evaluated in order, so the plan is looked up before the body is read: if
    // `requirePlan` throws, the body is never validated.
    care.order(plans.requirePlan(c.req.param('id')), await readOrder(c));
    return c.body(null, 204);
  });

  api.put(`${DESK}/supplement-orders/:id`, signedIn, physicianOnly, async (c) => {
    // The schema is the same as for a new order and has no optional fields, so a change must send
    // the whole order.
    care.changeOrder(c.req.param('id'), await readOrder(c));
    return c.body(null, 204);
  });

  api.post(`${DESK}/supplement-orders/:id/transition`, signedIn, physicianOnly, async (c) => {
    care.moveOrder(c.req.param('id'), (await readBody(c, transition)).status);
    return c.body(null, 204);
  });
};
