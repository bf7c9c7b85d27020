import { DeedFailure } from '@/shell/queries/DeedFailure';
import { type Outcome } from '@/shell/queries/useWrite';

/** Why the targets couldn't be calculated, for the place beside the button. */
export const EstimateFailure = ({ outcome }: { outcome: Outcome<unknown, unknown> | null }) => (
  <DeedFailure fallback="عملیات تغذیه انجام نشد؛ اتصال را بررسی کن و دوباره تلاش کن." outcome={outcome} />
);
