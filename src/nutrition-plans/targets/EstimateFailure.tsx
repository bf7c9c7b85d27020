import { Outcome } from '@/design';
import { mobileRequestErrorMessage } from '@/shell/connectivity/viewState';
import { type Outcome as DeedOutcome } from '@/shell/queries/useWrite';

/** Why the targets could not be worked out, beside the button that asked for it. */
export const EstimateFailure = ({ outcome }: { outcome: DeedOutcome<unknown, unknown> | null }) => (
  <Outcome
    deed={outcome?.at}
    message={
      outcome?.error !== undefined &&
      mobileRequestErrorMessage(outcome.error, 'عملیات تغذیه انجام نشد؛ اتصال را بررسی کن و دوباره تلاش کن.')
    }
    variant="danger"
  />
);
