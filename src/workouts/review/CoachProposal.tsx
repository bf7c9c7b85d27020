import { QueryState } from '@/shell/queries/QueryState';
import { useTimelyOutcome } from '@/shell/queries/useTimelyOutcome';
import { AnswerFailure } from './AnswerFailure';
import { MemberWorkoutReviewCard } from './MemberWorkoutReviewCard';
import { useAnswerProposal, useCoachProposal } from './reviewQueries';

/** What the coach proposes, as long as it stands; why an answer was refused stays when the proposal is gone. */
export function CoachProposal() {
  const proposal = useCoachProposal();
  const review = proposal.data;
  const write = useAnswerProposal();
  const standing = [review?.id, review?.status, review?.draft_revision].join(' ');
  const answers = { ...write, outcome: useTimelyOutcome(write.outcome, standing) };
  return (
    <>
      {proposal.isError && !review && <QueryState context="workout" offlineMessage="" query={proposal} />}
      {review ? (
        <MemberWorkoutReviewCard key={review.id} answers={answers} review={review} />
      ) : (
        <AnswerFailure outcome={answers.outcome} />
      )}
    </>
  );
}
