/*
 * Wraps the coach's review endpoints and brings their replies into the shape that the screens
 * expect. Calls on a single case go through `send`, which checks the required fields and then
 * repairs the rest with `wholeReview`, so each of them returns a complete review. The list and the
 * access check return other records and make their own requests.
 */
import { checkedList, checkedRecord } from '@/core/checkedReply';
import { instantIn, recordIn, recordsIn, textIn } from '@/core/partialRecords';
import { pathId } from '@/core/pathId';
import { type SessionRequest } from '@/session/transport/nativeTransport';
import { wholePlan } from '@/workouts/plans/wholePlan';
import { type WorkoutPlan } from '@/workouts/plans/workoutPlanRecords';
import {
  type CoachQueueView,
  type CoachWorkoutReview,
  type ReviewExerciseOption,
  type WorkoutReviewDraft,
  type WorkoutReviewDraftDay,
  type WorkoutReviewQueueItem,
} from './coachReviewRecords';

const REVIEWS = '/api/v1/coach/workout-reviews';

const wholeItem = (item: WorkoutReviewQueueItem): WorkoutReviewQueueItem => ({
  ...item,
  created_at: instantIn(item.created_at),
  approved_at: instantIn(item.approved_at),
});

/**
 * Fields after the spread replace those of the reply. A day's own `day_number` wins over its
 * position, because `day` is spread after it. Options without a usable id are dropped, and one
 * without a Persian name shows its English one.
 */
const wholeReview = (review: CoachWorkoutReview): CoachWorkoutReview => ({
  ...review,
  coach_note: textIn(review.coach_note),
  draft: {
    // Keeps a day's undeclared fields, such as its id: they are sent back when the draft is saved.
    days: recordsIn(recordIn(review.draft).days).map((day, index) => ({
      day_number: index + 1,
      ...day,
      exercises: recordsIn(day.exercises),
    })) as WorkoutReviewDraftDay[],
  },
  source_plan: wholePlan(recordIn(review.source_plan) as WorkoutPlan),
  exercise_options: (recordsIn(review.exercise_options) as ReviewExerciseOption[])
    .filter(({ id }) => textIn(id))
    .map((option) => ({ ...option, name_fa: option.name_fa || option.name_en })),
  lease_expires_at: instantIn(review.lease_expires_at),
});

/**
 * `request` carries the session, so each signed-in coach needs an API of their own.
 */
export function createCoachWorkoutReviewApi(request: SessionRequest) {
  const send = async (path: string, method = 'GET', body?: object) =>
    wholeReview(
      checkedRecord<CoachWorkoutReview>('workout review', await request({ path: `${REVIEWS}/${path}`, method, body }), [
        'id',
        'draft_revision',
        'status',
      ]),
    );

  return {
    // Entries without a usable id are dropped, since no later call could address them.
    list: async (view: CoachQueueView) =>
      checkedList<WorkoutReviewQueueItem>('workout review queue', await request({ path: `${REVIEWS}?view=${view}` }))
        .filter(({ id }) => textIn(id))
        .map(wholeItem),
    get: (id: string) => send(pathId(id)),
    getAccess: async () =>
      checkedRecord<{ authorized: boolean }>('coach access', await request({ path: `${REVIEWS}/access` }), [
        'authorized',
      ]),
    claim: (id: string) => send(`${pathId(id)}/claim`, 'POST'),
    /** Extends the claim. */
    renew: (id: string) => send(`${pathId(id)}/renew`, 'POST'),
    // The draft itself carries `expected_revision`, while submitting and rejecting take it as an
    // argument. Use the `draft_revision` of the latest reply for the next call, because an
    // outdated revision is refused.
    saveDraft: (id: string, draft: WorkoutReviewDraft) => send(`${pathId(id)}/draft`, 'PUT', draft),
    submitForMember: (id: string, expected_revision: number) =>
      send(`${pathId(id)}/submit`, 'POST', { expected_revision }),
    reject: (id: string, expected_revision: number, explanation: string) =>
      send(`${pathId(id)}/reject`, 'POST', { expected_revision, explanation }),
  };
}

/**
 * Derived from the function, so a new method needs no second declaration.
 */
export type CoachWorkoutReviewApi = ReturnType<typeof createCoachWorkoutReviewApi>;
