/*
 * Builds the requests for a member's proposal: reading the current one, accepting it, and
 * rejecting it with an explanation. Their replies all go through `read`, which checks and
 * normalises them, so callers get the same shape from each request.
 */
import { checkedRecord, recordsOf } from '@/core/checkedReply';
import { pathId } from '@/core/pathId';
import { optionalRead } from '@/session/optionalRead';
import { type SessionRequest } from '@/session/transport/nativeTransport';
import { wholePlan } from '../plans/wholePlan';
import { type WorkoutReview } from './workoutReviewRecords';

const REVIEWS = '/api/v1/workout-reviews';

/** Reads the coach's proposal and sends the member's answer. */
export function createWorkoutReviewApi(request: SessionRequest) {
  function read(reply: unknown): WorkoutReview {
    // `proposed_plan` isn't among the required fields; a reply without it gets null below.
    const needed = ['id', 'draft_revision', 'status', 'source_plan'] as const;
    const review = checkedRecord<WorkoutReview>('workout review', reply, needed);
    return {
      ...review,
      source_plan: wholePlan(review.source_plan),
      proposed_plan: review.proposed_plan ? wholePlan(review.proposed_plan) : null,
      difference_summary: recordsOf(review.difference_summary),
    };
  }
  // Both answers return the updated review, from which the caller refreshes its cached proposal.
  const answer = async (reviewId: string, action: string, body: object) =>
    read(await request({ path: `${REVIEWS}/${pathId(reviewId)}/${action}`, method: 'POST', body }));

  return {
    getCurrent: () => optionalRead(request({ path: `${REVIEWS}/current` }).then(read)),
    // The revision ties the answer to the draft that the member saw, so the service can refuse it
    // with a 409 once the draft has changed.
    accept: (reviewId: string, expectedRevision: number) =>
      answer(reviewId, 'accept', { expected_revision: expectedRevision }),
    reject: (reviewId: string, expectedRevision: number, explanation: string) =>
      answer(reviewId, 'reject', { expected_revision: expectedRevision, explanation }),
  };
}
