import { checkedRecord } from '@/core/checkedReply';
import { pathId } from '@/core/pathId';
import { optionalRead } from '@/session/optionalRead';
import { type SessionRequest } from '@/session/transport/nativeTransport';
import { type WorkoutReview } from './workoutReviewRecords';

const REVIEWS = '/api/v1/workout-reviews';

/** The member's answer to what a coach proposes. */
export function createWorkoutReviewApi(request: SessionRequest) {
  const read = (reply: unknown) =>
    checkedRecord<WorkoutReview>('workout review', reply, ['id', 'source_plan', 'difference_summary']);
  const answer = async (reviewId: string, action: string, body: object) =>
    read(await request({ path: `${REVIEWS}/${pathId(reviewId)}/${action}`, method: 'POST', body }));

  return {
    getCurrent: () => optionalRead(request({ path: `${REVIEWS}/current` }).then(read)),
    accept: (reviewId: string, expectedRevision: number) =>
      answer(reviewId, 'accept', { expected_revision: expectedRevision }),
    reject: (reviewId: string, expectedRevision: number, explanation: string) =>
      answer(reviewId, 'reject', { expected_revision: expectedRevision, explanation }),
  };
}
