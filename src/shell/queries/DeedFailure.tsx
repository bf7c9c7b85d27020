import { type AppErrorOptions } from '@/core/errors/resolveAppError';
import { Outcome } from '@/design';
import { mobileRequestErrorMessage } from '../connectivity/viewState';
import { type Outcome as DeedOutcome } from './useWrite';

type DeedFailureProps = {
  outcome: DeedOutcome<unknown, unknown> | null;
  /** The subject area, from which the error catalogue chooses its text. */
  context?: AppErrorOptions['context'];
  /** Shown only without an error object: every error has a text of its own. */
  fallback: string;
  compact?: boolean;
  variant?: 'danger' | 'warning';
};

/** Shows the error of a `useWrite` next to its button. */
export const DeedFailure = ({ outcome, context, fallback, variant = 'danger', ...notice }: DeedFailureProps) => (
  <Outcome
    {...notice}
    deed={outcome?.at}
    message={outcome && !outcome.isDone && mobileRequestErrorMessage(outcome.error, fallback, { context })}
    variant={variant}
  />
);
