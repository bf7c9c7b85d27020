/*
 * Defines the errors for uploads that end without a reply, and decides which failures are worth
 * another attempt.
 */
import { ApiError } from '@/core/errors/apiError';
import { isRetryableStatus } from '@/core/errors/retryableStatus';
import { type UploadOperation } from './uploadJob';

export class UploadCancellationError extends Error {
  override readonly name = 'UploadCancellationError';
  readonly code = 'UPLOAD_CANCELLED';

  constructor() {
    super('Upload was cancelled');
  }
}

/** Unused: nothing in the app throws this error. */
export class OfflineUploadError extends Error {
  override readonly name = 'OfflineUploadError';
  readonly code = 'OFFLINE_UPLOAD_NOT_QUEUEABLE';

  constructor(operation: UploadOperation) {
    super(`The ${operation} upload cannot be queued while offline`);
  }
}

/**
 * Errors without an HTTP status, such as a lost connection, count as retryable. So does an
 * `UploadCancellationError`, which callers must therefore sort out first.
 */
export function isRetryableUploadError(error: unknown): boolean {
  return !(error instanceof ApiError) || isRetryableStatus(error.status);
}
