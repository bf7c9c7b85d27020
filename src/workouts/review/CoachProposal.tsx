import { Notice } from '@/design';
import { useConnectivityStatus } from '@/shell/connectivity/connectivityMonitor';
import { getMobileViewState } from '@/shell/connectivity/viewState';
import { useCurrentOutcome } from '@/shell/queries/useCurrentOutcome';
import { AnswerFailure } from './AnswerFailure';
import { MemberWorkoutReviewCard } from './MemberWorkoutReviewCard';
import { useAnswerProposal, useCoachProposal } from './reviewQueries';

/** Shows the coach's proposal. If the member's answer fails, the error shows even when the proposal is gone. */
export function CoachProposal() {
  const proposal = useCoachProposal();
  const review = proposal.data;
  const view = getMobileViewState(proposal, { connectivityStatus: useConnectivityStatus() });
  const write = useAnswerProposal();
  const standing = [review?.id, review?.status, review?.draft_revision].join(' ');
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
      {review ? (
        <MemberWorkoutReviewCard key={review.id} answers={answers} review={review} />
      ) : (
        <AnswerFailure outcome={answers.outcome} />
      )}
    </>
  );
}
