import { Outcome } from '@/design';
import { ApiError } from '@/core/errors/apiError';
import { type Outcome as DeedOutcome } from '@/shell/queries/useWrite';
import { mobileRequestErrorMessage } from '@/shell/connectivity/viewState';

type Ended = Pick<DeedOutcome<unknown, unknown>, 'at' | 'isDone' | 'error'> | null;

/** By the time the user reads this, the newest revision has been fetched. */
const PLAN_HAS_CHANGED = 'برنامه در این میان تغییر کرده است. آن را دوباره ببین و اگر هنوز می‌خواهی، دوباره بزن.';

/** The error of the latest of these writes; null unless it failed. */
export function planFailure(outcomes: readonly Ended[]): { deed: number; message: string } | null {
  const last = outcomes.reduce((one, other) => ((other?.at ?? 0) > (one?.at ?? 0) ? other : one), null);
  if (!last || last.isDone) return null;
  const { at: deed, error } = last;
  const isOvertaken = error instanceof ApiError && error.code === 'STALE_PLAN_REVISION';
  return { deed, message: isOvertaken ? PLAN_HAS_CHANGED : nutritionPlanErrorMessage(error) };
}

const nutritionPlanErrorMessage = (error: unknown): string =>
  mobileRequestErrorMessage(error, 'عملیات برنامه غذایی انجام نشد؛ اتصال را بررسی کن و دوباره تلاش کن.');

type PlanFailureProps = {
  of: readonly Ended[];
  /** What the member was editing has been changed or removed meanwhile. */
  isOvertaken?: boolean;
};

/** Shows that error, for the place beside the button. */
export function PlanFailure({ of, isOvertaken }: PlanFailureProps) {
  const failure = planFailure(of);
  const message = failure?.message ?? (isOvertaken && PLAN_HAS_CHANGED);
  return <Outcome compact deed={failure?.deed} message={message} variant="danger" />;
}
