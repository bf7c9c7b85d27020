import { ERROR_CATALOG } from './errorCatalog';
import { ERROR_FIELD_LABELS } from './fieldLabels';
import { type AppErrorOptions, resolveError, type ResolvedAppError } from './resolveError';

export { type AppErrorOptions, type FieldError, type ResolvedAppError } from './resolveError';

const ALL_TEXTS = { catalogue: ERROR_CATALOG, fieldLabels: ERROR_FIELD_LABELS };

/** Knows what to say of every failure. Start-up does without these many texts and takes `resolveError`. */
export const resolveAppError = (error: unknown, options: AppErrorOptions): ResolvedAppError =>
  resolveError(error, options, ALL_TEXTS);
