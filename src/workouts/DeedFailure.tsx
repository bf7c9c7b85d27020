import { Outcome } from '@/design';
import { mobileRequestErrorMessage } from '@/shell/connectivity/viewState';
import { type Outcome as DeedOutcome } from '@/shell/queries/useWrite';

type DeedFailureProps = {
  outcome: DeedOutcome<unknown, unknown> | null;
  /** Only for a failure without an error: every error has a text of its own. */
  fallback: string;
};

export const workoutFailure = ({ outcome, fallback }: DeedFailureProps): string | null =>
  outcome && !outcome.isDone
    ? mobileRequestErrorMessage(outcome.error, fallback, { audience: 'member', context: 'workout' })
    : null;

/** Why the last deed has failed, beside its button. */
export const DeedFailure = (props: DeedFailureProps) => (
  <Outcome compact deed={props.outcome?.at} message={workoutFailure(props)} variant="danger" />
);
