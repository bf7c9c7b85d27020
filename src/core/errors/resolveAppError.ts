import { ERROR_CATALOG } from './errorCatalog';
import { ERROR_FIELD_LABELS } from './fieldLabels';
import { type AppErrorOptions, resolveError, type ResolvedAppError } from './resolveError';

export { type AppErrorOptions, type FieldError, type ResolvedAppError } from './resolveError';

const ALL_TEXTS = { catalogue: ERROR_CATALOG, fieldLabels: ERROR_FIELD_LABELS };

/** Uses the texts of the whole catalogue. Start-up calls `resolveError` instead, to load fewer texts. */
export const resolveAppError = (error: unknown, options: AppErrorOptions): ResolvedAppError =>
  resolveError(error, options, ALL_TEXTS);
