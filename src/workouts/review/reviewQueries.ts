import { useQueryClient } from '@tanstack/react-query';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { useApi } from '@/session/useApi';
import { workoutKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';
import { useWrite } from '@/shell/queries/useWrite';
import { useWorkoutPlanApi } from '../plans/workoutPlanQueries';
import { type WorkoutPlan } from '../plans/workoutPlanRecords';
import { WorkoutPlanPdfStore } from '../tools/WorkoutPlanPdfStore';
import { createWorkoutReviewApi } from './workoutReviewApi';
import { type WorkoutReview } from './workoutReviewRecords';

export function useCoachProposal() {
  const api = useApi(createWorkoutReviewApi);
  return useQuery({ queryKey: workoutKeys.currentReview(), queryFn: api.getCurrent });
}

const isApproved = ({ status, coach_review }: WorkoutPlan) =>
  status === 'active' && coach_review?.state === 'coach_approved';

type Answer = {
  review: WorkoutReview;
  /** What the coach should change; null accepts the proposal. */
  explanation: string | null;
};

/** Accepts a proposal, or sends it back with an explanation. */
export function useAnswerProposal() {
  const api = useApi(createWorkoutReviewApi);
  const plans = useWorkoutPlanApi();
  const queryClient = useQueryClient();
  const userId = useMobileAuth().user?.id ?? '';

  /**
   * Checks the plan, because a missing proposal proves nothing. A proposal disappears when it is accepted, but also
   * when a newer plan is made.
   */
  async function isAccepted({ proposed_plan, source_plan }: WorkoutReview) {
    const proposed = proposed_plan ?? source_plan;
    return !isApproved(proposed) && isApproved(await plans.get(proposed.id));
  }

  async function sentBack({ review, explanation }: Answer) {
    const now = await api.getCurrent();
    const isSame = now?.id === review.id && now.member_rejection_note === explanation;
    return isSame && now.status !== 'awaiting_member_acceptance' ? now : null;
  }

  return useWrite((answer: Answer) => {
    const { review, explanation } = answer;
    const { id, draft_revision } = review;
    return {
      /** `open` is the updated proposal, or null once it is approved. */
      async send() {
        const now = await (explanation === null
          ? api.accept(id, draft_revision)
          : api.reject(id, draft_revision, explanation));
        return { open: now.status === 'approved' ? null : now };
      },
      async proof() {
        if (explanation === null) return (await isAccepted(review)) ? { open: null } : null;
        const open = await sentBack(answer);
        return open && { open };
      },
      onDone({ open }) {
        queryClient.setQueryData(workoutKeys.currentReview(), open);
        // Removes the plan's stored PDF, because it lacks the coach's changes.
        new WorkoutPlanPdfStore(userId).remove(review.source_plan.id).catch(() => undefined);
      },
    };
  });
}

export type ProposalAnswers = ReturnType<typeof useAnswerProposal>;
