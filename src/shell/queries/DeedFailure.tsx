import { type AppErrorOptions } from '@/core/errors/resolveAppError';
import { Outcome } from '@/design';
import { mobileRequestErrorMessage } from '../connectivity/viewState';
import { type Outcome as DeedOutcome } from './useWrite';

type DeedFailureProps = {
  outcome: DeedOutcome<unknown, unknown> | null;
  /** What the deed was about, as the error catalogue calls it. */
  context?: AppErrorOptions['context'];
  /** Only for a failure without an error: every error has a text of its own. */
  fallback: string;
  compact?: boolean;
  variant?: 'danger' | 'warning';
};

/** The error of a `useWrite`, for the place beside its button. */
export const DeedFailure = ({ outcome, context, fallback, variant = 'danger', ...notice }: DeedFailureProps) => (
  <Outcome
    {...notice}
    deed={outcome?.at}
    message={outcome && !outcome.isDone && mobileRequestErrorMessage(outcome.error, fallback, { context })}
    variant={variant}
  />
);
