import { type AppErrorOptions, resolveAppError } from '@/core/errors/resolveAppError';

/** What to say of how a deed ended: nothing of one that went well or was given up. */
export function bodyFailureMessage(error: unknown, context: AppErrorOptions['context']): string | null {
  if (error === undefined) return null;
  const { message, severity } = resolveAppError(error, { audience: 'member', context, locale: 'fa' });
  return severity === 'silent' ? null : message;
}
