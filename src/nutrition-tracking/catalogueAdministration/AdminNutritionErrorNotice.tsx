import { type ResolvedAppError } from '@/core/errors/resolveAppError';
import { Outcome } from '@/design';
import { classifyMobileStateError } from '@/shell/connectivity/viewState';

export const resolveAdminNutritionError = (error: unknown): ResolvedAppError =>
  classifyMobileStateError(error, { audience: 'admin', context: 'nutrition' }).presentation;

export type AdminFailure = { deed?: number; message: string | undefined; technicalDetails?: ResolvedAppError | null };

/** What went wrong, beside the button that was pressed, with all that helps to find out why. */
export function AdminNutritionErrorNotice({ failure }: { failure: AdminFailure }) {
  return <Outcome compact {...failure} variant="danger" />;
}
