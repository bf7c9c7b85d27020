import { WriteFailure } from '@/shell/queries/WriteFailure';
import { type WriteOutcome } from '@/shell/queries/useWrite';

/** Says beside the button why the targets couldn't be calculated. */
export const EstimateFailure = ({ outcome }: { outcome: WriteOutcome<unknown, unknown> | null }) => (
  <WriteFailure fallback="عملیات تغذیه انجام نشد؛ اتصال را بررسی کن و دوباره تلاش کن." outcome={outcome} />
);
