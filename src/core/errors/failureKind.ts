import { type TransportErrorKind } from './apiError';

/** Guesses from the platform's error why no complete response arrived; null if the error seems to have another cause. */
export function failureKind(error: unknown, networkState?: string): TransportErrorKind | null {
  const { name, message } = nameAndMessage(error);
  if (name === 'AbortError') return 'aborted';
  if (networkState === 'offline') return 'offline';
  if (name === 'TimeoutError' || /timed? ?out/i.test(message)) return 'timeout';
  // `fetch` reports every network failure as a TypeError, with a different message on each platform.
  if (name === 'TypeError' || /network|connection|fetch failed|dns/i.test(message)) return 'network';
  return null;
}

function nameAndMessage(error: unknown): { name: string; message: string } {
  if (typeof error !== 'object' || error === null) return { name: '', message: '' };
  const { name, message } = error as { name?: unknown; message?: unknown };
  return { name: typeof name === 'string' ? name : '', message: typeof message === 'string' ? message : '' };
}
