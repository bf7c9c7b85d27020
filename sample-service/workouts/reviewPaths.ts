/*
 * Lets a signed-in member read the current proposal and accept or reject it. Both answers go
 * through `plans.answer` with the revision that the member saw, and return the resulting review.
 */
import { notFound } from '../problem';
import { type Subject } from '../serviceContext';
import { reviewRecord } from './planCases';
import { readAgreement, readRejection } from './reviewAnswers';
import { openWorkoutPlans } from './workoutPlans';

/** The member's response to the coach's proposal. */
export const reviewPaths: Subject = (context) => {
  const { api, signedIn } = context;
  const plans = context.shared(openWorkoutPlans);

  api.get('/workout-reviews/current', signedIn, (c) => {
    const plan = plans.proposalFor(c.var.person);
    if (!plan) throw notFound('A proposal', 'REVIEW_NOT_FOUND');
    return c.json(reviewRecord(plan));
  });

  api.post('/workout-reviews/:id/accept', signedIn, async (c) => {
    const { expected_revision } = await readAgreement(c);
    // A null explanation marks the acceptance. `readRejection` refuses blank explanations, so a
    // rejection always carries text.
    return c.json(reviewRecord(plans.answer(c.var.person, c.req.param('id'), expected_revision, null)));
  });

  api.post('/workout-reviews/:id/reject', signedIn, async (c) => {
    const { expected_revision, explanation } = await readRejection(c);
    return c.json(reviewRecord(plans.answer(c.var.person, c.req.param('id'), expected_revision, explanation)));
  });
};
