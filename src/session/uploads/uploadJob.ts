import { type MultipartPart } from '../transport/multipart';

export type UploadOperation = 'photo' | 'medical' | 'tracking' | 'check-in';

export type UploadJob = {
  /** Relative to the API base URL, query included. */
  path: string;
  /** "POST" by default. */
  method?: string;
  parts: readonly MultipartPart[];
  operation: UploadOperation;
  /** An `Idempotency-Key` in here is ignored: set `idempotencyKey`. */
  headers?: Record<string, string>;
  /** For all files together; 25 MiB by default. */
  maxBytes?: number;
  /** Any type if absent or empty. */
  allowedContentTypes?: readonly string[];
  /** A retry must send the same key, so that the service doesn't store the upload twice. */
  idempotencyKey?: string;
  /** Defaults to the idempotency key. */
  id?: string;
};

export class UploadValidationError extends Error {
  override readonly name = 'UploadValidationError';
  readonly code = 'INVALID_UPLOAD';
}

const DEFAULT_MAX_BYTES = 25 * 1024 * 1024;
const NO_FILE = 'An upload requires at least one non-empty file';

/** Uploads of these operations wait for a connection instead of failing offline. */
export function isQueueableUploadOperation(operation: UploadOperation): boolean {
  return operation === 'tracking' || operation === 'check-in';
}

/** Returns the total size of the job's files in bytes; throws an `UploadValidationError` for an invalid job. */
export function validateUploadJob({
  path,
  parts,
  maxBytes = DEFAULT_MAX_BYTES,
  allowedContentTypes = [],
}: UploadJob): number {
  check(path.trim() !== '', 'An upload path is required');
  check(parts.length > 0, NO_FILE);
  check(Number.isSafeInteger(maxBytes) && maxBytes > 0, 'Upload size limit must be a positive integer');

  let totalBytes = 0;
  for (const part of parts) {
    const hasText = 'value' in part && part.value !== undefined;
    check(hasText !== (part.bytes !== undefined), 'Each multipart part must contain exactly one value');
    if (!part.bytes) continue;
    const { bytes, filename = '', contentType = '' } = part;
    check(bytes.length > 0, NO_FILE);
    check(/^[^\x00-\x1f\x7f/\\]+$/.test(filename), 'Uploaded filenames must be safe and non-empty');
    check(contentType !== '', 'Uploaded files require a content type');
    check(
      allowedContentTypes.length === 0 || allowedContentTypes.includes(contentType),
      `Unsupported upload content type: ${contentType}`,
    );
    totalBytes += bytes.length;
    check(totalBytes <= maxBytes, 'Upload exceeds its size limit');
  }
  check(totalBytes > 0, NO_FILE);
  return totalBytes;
}

export function checkedIdempotencyKey(key: string): string {
  check(/^[^\s\x00-\x1f\x7f]{8,128}$/.test(key), 'Idempotency keys must be 8-128 non-whitespace characters');
  return key;
}

function check(isRight: boolean, message: string): asserts isRight {
  if (!isRight) throw new UploadValidationError(message);
}
