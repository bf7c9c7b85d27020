/*
 * Sets the physicians' rules for nutrition reviews and combines the generic queue with the plan
 * store. Callers list and claim through `queue`, then use `openCase` before they change a plan.
 * The cases are the plan store's own review objects, so a claim writes straight to them.
 */
import { openNutritionPlans } from '../nutrition-plans/nutritionPlans';
import { type NutritionReview } from '../nutrition-plans/planRevisions';
import { type Person } from '../people';
import { type ServiceContext } from '../serviceContext';
import { type Forbidden, refusal, specialistQueue } from './queue';

/**
 * `in_review` and `awaiting_lab_information` are absent, so a physician can still work on a case
 * in those two states.
 */
const notUnderReview: Forbidden<NutritionReview> = {
  pending: 'REVIEW_NOT_IN_PROGRESS',
  changes_requested: 'REVIEW_NOT_IN_PROGRESS',
  approved: 'REVIEW_NOT_IN_PROGRESS',
  rejected: 'REVIEW_NOT_IN_PROGRESS',
  invalidated_by_revision: 'REVIEW_NOT_IN_PROGRESS',
};

/** The physicians' queue, and access to a case by its plan. */
export function openPhysicianCases(context: ServiceContext) {
  const plans = context.shared(openNutritionPlans);
  const queue = specialistQueue(context.now, {
    specialty: 'physician',
    cases: plans.reviews,
    views: {
      pending: ({ status }) => status === 'pending',
      // `isMine` keeps colleagues' cases out of this list. With `lease: null` a claim doesn't
      // expire, so `isHeld` isn't needed.
      claimed: ({ status }, isMine) =>
        isMine && ['in_review', 'awaiting_lab_information', 'changes_requested'].includes(status),
      approved: ({ status }) => status === 'approved',
    },
    claimed: 'in_review',
    lease: null,
    unclaimable: {
      awaiting_lab_information: 'REVIEW_ALREADY_ASSIGNED',
      approved: 'REVIEW_ALREADY_ASSIGNED',
      rejected: 'REVIEW_ALREADY_ASSIGNED',
      invalidated_by_revision: 'REVIEW_ALREADY_ASSIGNED',
    },
    taken: 'REVIEW_ASSIGNED_TO_ANOTHER_PHYSICIAN',
  });

  return {
    queue,
    /** Returns the plan's latest revision with its review, which this physician must have claimed. */
    openCase(planId: string, expectedRevisionId: string, physician: Person) {
      const plan = plans.requireNewest(planId, expectedRevisionId);
      // A plan without a review gets the same error code as one whose review is closed.
      if (!plan.review) throw refusal('REVIEW_NOT_IN_PROGRESS');
      return { plan, review: queue.requireClaim(plan.review, physician, notUnderReview) };
    },
  };
}
