/**
 * Below 500, only timeouts (408), early requests (425) and rate limits (429) are retryable.
 */
export function isRetryableStatus(status: number): boolean {
  return status >= 500 || [408, 425, 429].includes(status);
}
