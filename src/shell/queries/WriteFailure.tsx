import { Outcome } from '@/design';
import { mobileRequestErrorMessage } from '../connectivity/viewState';
import { type WriteOutcome } from './useWrite';

type WriteFailureProps = {
  outcome: WriteOutcome<unknown, unknown> | null;
  /** Shown only if the write failed without an error object. */
  fallback: string;
  compact?: boolean;
  variant?: 'danger' | 'warning';
};

/** Shows the error of a `useWrite` next to its button. */
export const WriteFailure = ({ outcome, fallback, variant = 'danger', ...notice }: WriteFailureProps) => (
  <Outcome
    {...notice}
    attempt={outcome?.at}
    message={outcome && !outcome.isDone && mobileRequestErrorMessage(outcome.error, fallback)}
    variant={variant}
  />
);
