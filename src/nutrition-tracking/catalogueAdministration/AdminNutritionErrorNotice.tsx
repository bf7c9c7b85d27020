/*
 * Words errors for administrators and shows them: one function reduces an unknown error to its
 * admin presentation, the other draws a message that is already resolved.
 */
import { type ResolvedAppError } from '@/core/errors/resolveAppError';
import { Outcome } from '@/design';
import { classifyMobileStateError } from '@/shell/connectivity/viewState';
import { type OutcomeMessage } from '@/shell/queries/useCheckedWrite';

export const resolveAdminNutritionError = (error: unknown): ResolvedAppError =>
  classifyMobileStateError(error, { audience: 'admin' }).presentation;

/** The error message beside the pressed button, with its technical details. */
export function AdminNutritionErrorNotice({ failure }: { failure: OutcomeMessage }) {
  // `variant` follows the spread, so it wins over a variant inside `failure`.
  return <Outcome compact {...failure} variant="danger" />;
}
