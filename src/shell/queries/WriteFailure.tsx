import { type AppErrorOptions } from '@/core/errors/resolveAppError';
import { Outcome } from '@/design';
import { mobileRequestErrorMessage } from '../connectivity/viewState';
import { type WriteOutcome } from './useWrite';

type WriteFailureProps = {
  outcome: WriteOutcome<unknown, unknown> | null;
  /** The subject area, from which the error catalogue chooses its text. */
  context?: AppErrorOptions['context'];
  /** Shown only without an error object: every error has a text of its own. */
  fallback: string;
  compact?: boolean;
  variant?: 'danger' | 'warning';
};

/** Shows the error of a `useWrite` next to its button. */
export const WriteFailure = ({ outcome, context, fallback, variant = 'danger', ...notice }: WriteFailureProps) => (
  <Outcome
    {...notice}
    attempt={outcome?.at}
    message={outcome && !outcome.isDone && mobileRequestErrorMessage(outcome.error, fallback, { context })}
    variant={variant}
  />
);
