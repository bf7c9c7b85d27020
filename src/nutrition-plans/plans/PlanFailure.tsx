import { Outcome } from '@/design';
import { ApiError } from '@/core/errors/apiError';
import { type WriteOutcome } from '@/shell/queries/useWrite';
import { mobileRequestErrorMessage } from '@/shell/connectivity/viewState';

type Ended = Pick<WriteOutcome<unknown, unknown>, 'at' | 'isDone' | 'error'> | null;

/** Shown after an edit of an outdated plan. */
const PLAN_HAS_CHANGED = 'برنامه در این میان تغییر کرده است. آن را دوباره ببین و اگر هنوز می‌خواهی، دوباره بزن.';

/** The error of the write that started last; null if that write succeeded or there was none. */
export function planFailure(outcomes: readonly Ended[]): { attempt: number; message: string } | null {
  const last = outcomes.reduce((one, other) => ((other?.at ?? 0) > (one?.at ?? 0) ? other : one), null);
  if (!last || last.isDone) return null;
  const { at: attempt, error } = last;
  const isOutdated = error instanceof ApiError && error.code === 'STALE_PLAN_REVISION';
  return { attempt, message: isOutdated ? PLAN_HAS_CHANGED : nutritionPlanErrorMessage(error) };
}

const nutritionPlanErrorMessage = (error: unknown): string =>
  mobileRequestErrorMessage(error, 'عملیات برنامه غذایی انجام نشد؛ اتصال را بررسی کن و دوباره تلاش کن.');

type PlanFailureProps = {
  of: readonly Ended[];
  /** Shows `PLAN_HAS_CHANGED`, unless the last write has failed: then its error shows. */
  isOutdated?: boolean;
};

export function PlanFailure({ of, isOutdated }: PlanFailureProps) {
  const failure = planFailure(of);
  const message = failure?.message ?? (isOutdated && PLAN_HAS_CHANGED);
  return <Outcome compact attempt={failure?.attempt} message={message} variant="danger" />;
}
