import { Notice } from '@/design';
import { useConnectivityStatus } from '@/shell/connectivity/connectivityMonitor';
import { getMobileViewState } from '@/shell/connectivity/viewState';
import { useCurrentOutcome } from '@/shell/queries/useCurrentOutcome';
import { type ShownPlan } from '../plans/useShownPlan';
import { AnswerFailure } from './AnswerFailure';
import { MemberWorkoutReviewCard } from './MemberWorkoutReviewCard';
import { useAnswerProposal, useCoachProposal } from './reviewQueries';

type CoachProposalProps = { shown: ShownPlan; onSelect: (planId: string) => void };

/**
 * Shows the coach's proposal, or that a new plan still waits for the coach. If the member's answer fails, the error
 * shows even when the proposal is gone.
 */
export function CoachProposal({ shown: { active, pendingId, plan }, onSelect }: CoachProposalProps) {
  const proposal = useCoachProposal();
  const review = proposal.data;
  const view = getMobileViewState(proposal, { connectivityStatus: useConnectivityStatus() });
  const write = useAnswerProposal();
  const standing = [review?.id, review?.status, review?.draft_revision].join(' ');
  const isActiveShown = plan?.id !== undefined && plan.id === active.data?.id;
  // The history may still list an accepted plan as pending.
  const isAnswered = write.isBusy || write.outcome?.input.review.source_plan.id === pendingId;
  const answers = { ...write, outcome: useCurrentOutcome(write.outcome, standing) };
  return (
    <>
      {/* Shows the error even with cached data, which may lack the coach's latest proposal. */}
      {view.status === 'error' && (
        <Notice
          actionLabel="تلاش دوباره"
          actionLoading={proposal.isFetching}
          message={view.error.message}
          onAction={() => void proposal.refetch()}
          technicalDetails={view.error.presentation}
          variant="danger"
        />
      )}
      {review === null && pendingId !== null && isActiveShown && !isAnswered && (
        <Notice
          actionLabel="مشاهده"
          message="برنامهٔ تازه‌ات در انتظار تأیید مربی است."
          onAction={() => onSelect(pendingId)}
        />
      )}
      {review ? (
        <MemberWorkoutReviewCard key={review.id} answers={answers} review={review} />
      ) : (
        <AnswerFailure outcome={answers.outcome} />
      )}
    </>
  );
}
