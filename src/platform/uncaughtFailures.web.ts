import { type UncaughtFailureListener } from './uncaughtFailures.types';

export function subscribeToUncaughtFailures({ onError, onRejection }: UncaughtFailureListener): () => void {
  const handleError = (event: ErrorEvent) => {
    // Browser notices, such as a skipped `ResizeObserver` notification, arrive here as well, but without an error.
    if (event.error) onError(event.error, false);
  };
  const handleRejection = (event: PromiseRejectionEvent) => onRejection(event.reason);
  window.addEventListener('error', handleError);
  window.addEventListener('unhandledrejection', handleRejection);
  return () => {
    window.removeEventListener('error', handleError);
    window.removeEventListener('unhandledrejection', handleRejection);
  };
}
