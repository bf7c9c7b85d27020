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

/** Accepts a proposal, or sends it back with an explanation. */
export function useAnswerProposal({ id, draft_revision, source_plan, proposed_plan }: WorkoutReview) {
  const api = useApi(createWorkoutReviewApi);
  const plans = useWorkoutPlanApi();
  const queryClient = useQueryClient();
  const userId = useMobileAuth().user?.id ?? '';

  /** Only the member's acceptance makes the proposed plan the active one. A proposal that is gone may be void. */
  async function isAccepted() {
    const proposed = proposed_plan ?? source_plan;
    return !isApproved(proposed) && isApproved(await plans.get(proposed.id));
  }

  async function isSentBack(explanation: string) {
    const now = await api.getCurrent();
    return (
      now?.id === id && now.status !== 'awaiting_member_acceptance' && now.member_rejection_note === explanation && now
    );
  }

  return useWrite((explanation: string | null) => ({
    // Null when there is no proposal any more.
    async send() {
      const review = await (explanation === null
        ? api.accept(id, draft_revision)
        : api.reject(id, draft_revision, explanation));
      return { open: review.status === 'approved' ? null : review };
    },
    async proof() {
      if (explanation === null) return (await isAccepted()) ? { open: null } : null;
      const review = await isSentBack(explanation);
      return review ? { open: review } : null;
    },
    onDone({ open }) {
      queryClient.setQueryData(workoutKeys.currentReview(), open);
      // The pages on the phone are those of the plan before.
      new WorkoutPlanPdfStore(userId).remove(source_plan.id).catch(() => undefined);
    },
  }));
}
