/*
 * Puts listeners in front of the runtime's global handlers for errors and rejections. Each half
 * remembers the previous handler, installs one that reports first and then calls the previous one,
 * and returns a function that undoes this. Where the runtime lacks the hook, that half does
 * nothing and its undo function is empty.
 */
import { type UncaughtFailureListener } from './uncaughtFailures.types';

type RejectionHandler = (event: { reason?: unknown }) => unknown;
type RuntimeHooks = {
  ErrorUtils?: typeof ErrorUtils;
  onunhandledrejection?: RejectionHandler | null;
};

const runtime = globalThis as unknown as RuntimeHooks;

/**
 * Reports uncaught errors, and unhandled rejections if the runtime has an `onunhandledrejection` handler. The runtime's
 * own handlers still run.
 */
export function subscribeToUncaughtFailures({ onError, onRejection }: UncaughtFailureListener): () => void {
  const stopErrors = listenToErrors(onError);
  const stopRejections = listenToRejections(onRejection);
  return () => {
    stopErrors();
    stopRejections();
  };
}

function listenToErrors(onError: UncaughtFailureListener['onError']): () => void {
  const errorUtils = runtime.ErrorUtils;
  if (!errorUtils) return () => undefined;

  const previous = errorUtils.getGlobalHandler();
  const handler: typeof previous = (error, isFatal) => {
    // A missing `isFatal` is reported as false, but the previous handler gets the original value.
    onError(error, isFatal === true);
    previous?.(error, isFatal);
  };
  errorUtils.setGlobalHandler(handler);
  return () => {
    // Restores the previous handler only while ours is still the current one; otherwise a handler
    // installed later would be lost.
    if (previous && errorUtils.getGlobalHandler() === handler) errorUtils.setGlobalHandler(previous);
  };
}

function listenToRejections(onRejection: UncaughtFailureListener['onRejection']): () => void {
  const previous = runtime.onunhandledrejection;
  // Without an existing handler nothing is installed, so rejections aren't reported here.
  if (typeof previous !== 'function') return () => undefined;

  const handler: RejectionHandler = (event) => {
    onRejection(event.reason);
    // Keeps the runtime as `this` and passes on the result, so the previous handler is called as
    // if it were still installed.
    return previous.call(runtime, event);
  };
  runtime.onunhandledrejection = handler;
  return () => {
    if (runtime.onunhandledrejection === handler) runtime.onunhandledrejection = previous;
  };
}
