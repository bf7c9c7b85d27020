import { ApiError, TransportError, type TransportErrorKind } from '@/core/errors/apiError';

/**
 * Guesses from the platform's error why no complete response arrived. Returns null for other errors, such as an
 * `ApiError`.
 */
export function transportFailureKind(failure: unknown, networkState: () => string): TransportErrorKind | null {
  if (!(failure instanceof Error) || failure instanceof ApiError || failure instanceof TransportError) return null;
  const { name, message } = failure;
  if (name === 'AbortError') return 'aborted';
  if (networkState() === 'offline') return 'offline';
  if (name === 'TimeoutError' || /timed? ?out/i.test(message)) return 'timeout';
  if (name === 'TypeError' || /network|connection|fetch failed|dns/i.test(message)) return 'network';
  return null;
}
