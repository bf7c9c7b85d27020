import { type ResolvedAppError } from '@/core/errors/resolveAppError';
import { Notice } from '@/design';
import { classifyMobileStateError } from '@/shell/connectivity/viewState';

/** A text of our own, or what went wrong with a request. */
export type AdminError = string | ResolvedAppError;

export const resolveAdminNutritionError = (error: unknown): ResolvedAppError =>
  classifyMobileStateError(error, { audience: 'admin', context: 'nutrition' }).presentation;

export function AdminNutritionErrorNotice({ error }: { error: AdminError }) {
  return typeof error === 'string' ? (
    <Notice compact message={error} variant="danger" />
  ) : (
    <Notice compact message={error.message} technicalDetails={error} variant="danger" />
  );
}
