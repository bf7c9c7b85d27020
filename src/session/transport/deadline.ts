/*
 * Races an exchange against a timer and the caller's signal, and passes the exchange a signal of
 * its own to stop it.
 */
import { TransportError } from '@/core/errors/apiError';

type Limits = { deadline: number; cancellation: AbortSignal | undefined; requestId: string };

/** Rejects at the deadline or when the caller cancels, even if the platform is slow to abort `exchange`. */
export async function withinDeadline<Result>(
  { deadline, cancellation, requestId }: Limits,
  exchange: (signal: AbortSignal) => Promise<Result>,
): Promise<Result> {
  const caller = cancellation instanceof AbortSignal ? cancellation : null;
  // Checked before `exchange` is called, so a request cancelled beforehand is never started.
  if (caller?.aborted) throw new TransportError('aborted', requestId);

  const controller = new AbortController();
  let stop: (kind: 'aborted' | 'timeout') => void = () => {};
  const stopped = new Promise<never>((_, reject) => {
    stop = (kind) => {
      // Rejecting before aborting lets this error win the race over the abort error from
      // `exchange`.
      reject(new TransportError(kind, requestId));
      controller.abort();
    };
  });
  const cancel = () => stop('aborted');
  const timer = setTimeout(() => stop('timeout'), deadline);
  caller?.addEventListener('abort', cancel);
  try {
    return await Promise.race([stopped, exchange(controller.signal)]);
  } finally {
    // Runs on success too, so that no timer or listener outlives the exchange.
    clearTimeout(timer);
    caller?.removeEventListener('abort', cancel);
  }
}
