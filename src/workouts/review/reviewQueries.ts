import { useMutation, useQueryClient } from '@tanstack/react-query';
import { writeOnce } from '@/core/errors/lostAnswers';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { useApi } from '@/session/useApi';
import { programTimelineKeys, workoutKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';
import { WorkoutPlanPdfStore } from '../tools/WorkoutPlanPdfStore';
import { createWorkoutReviewApi } from './workoutReviewApi';
import { type WorkoutReview } from './workoutReviewRecords';

export function useCoachProposal() {
  const api = useApi(createWorkoutReviewApi);
  return useQuery({ queryKey: workoutKeys.currentReview(), queryFn: api.getCurrent });
}

type Answer = { review: WorkoutReview; explanation: string | null };

/** Accepts a proposal, or sends it back with an explanation. */
export function useAnswerProposal() {
  const api = useApi(createWorkoutReviewApi);
  const queryClient = useQueryClient();
  const userId = useMobileAuth().user?.id ?? '';
  const queryKey = workoutKeys.currentReview();
  const refresh = () =>
    Promise.all(
      [workoutKeys.everyPlan(), workoutKeys.plans(), queryKey, programTimelineKeys.all].map((stale) =>
        queryClient.invalidateQueries({ queryKey: stale }),
      ),
    );
  return useMutation({
    mutationKey: ['workout-review-member-action'],
    mutationFn: ({ review: { id, draft_revision }, explanation }: Answer) =>
      writeOnce(
        () => (explanation === null ? api.accept(id, draft_revision) : api.reject(id, draft_revision, explanation)),
        api.getCurrent,
        // An accepted proposal is none any more.
        (now) => (explanation === null ? now === null : now?.id === id && now.member_rejection_note === explanation),
      ),
    onSuccess: async (answered, { review }) => {
      await queryClient.cancelQueries({ queryKey });
      queryClient.setQueryData(queryKey, answered?.status === 'approved' ? null : answered);
      // The pages on the phone are those of the plan before.
      new WorkoutPlanPdfStore(userId).remove(review.source_plan.id).catch(() => undefined);
      await refresh();
    },
    // The proposal may have changed.
    onError: () => void refresh(),
  });
}
