import { resolveAppError } from '@/core/errors/resolveAppError';

/** The message for a failed write; null if it succeeded or was cancelled. */
export function bodyFailureMessage(error: unknown): string | null {
  if (error === undefined) return null;
  const { message, severity } = resolveAppError(error, { audience: 'member', context: 'body_analysis', locale: 'fa' });
  return severity === 'silent' ? null : message;
}
