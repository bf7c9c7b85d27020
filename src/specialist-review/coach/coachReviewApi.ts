import { checkedList, checkedRecord } from '@/core/checkedReply';
import { pathId } from '@/core/pathId';
import { type SessionRequest } from '@/session/transport/nativeTransport';
import {
  type CoachQueueView,
  type CoachWorkoutReview,
  type WorkoutReviewDraft,
  type WorkoutReviewQueueItem,
} from './coachReviewRecords';

const REVIEWS = '/api/v1/coach/workout-reviews';

export function createCoachWorkoutReviewApi(request: SessionRequest) {
  const send = async (path: string, method = 'GET', body?: object) =>
    checkedRecord<CoachWorkoutReview>('workout review', await request({ path: `${REVIEWS}/${path}`, method, body }), [
      'id',
      'exercise_options',
      'source_plan',
    ]);

  return {
    list: async (view: CoachQueueView) =>
      checkedList<WorkoutReviewQueueItem>('workout review queue', await request({ path: `${REVIEWS}?view=${view}` })),
    get: (id: string) => send(pathId(id)),
    getAccess: async () =>
      checkedRecord<{ authorized: boolean }>('coach access', await request({ path: `${REVIEWS}/access` }), [
        'authorized',
      ]),
    claim: (id: string) => send(`${pathId(id)}/claim`, 'POST'),
    /** Keeps the claim for longer. */
    renew: (id: string) => send(`${pathId(id)}/renew`, 'POST'),
    saveDraft: (id: string, draft: WorkoutReviewDraft) => send(`${pathId(id)}/draft`, 'PUT', draft),
    submitForMember: (id: string, expected_revision: number) =>
      send(`${pathId(id)}/submit`, 'POST', { expected_revision }),
    reject: (id: string, expected_revision: number, explanation: string) =>
      send(`${pathId(id)}/reject`, 'POST', { expected_revision, explanation }),
  };
}

export type CoachWorkoutReviewApi = ReturnType<typeof createCoachWorkoutReviewApi>;
