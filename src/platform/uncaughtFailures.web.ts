import { type UncaughtFailureListener } from './uncaughtFailures.types';

export function subscribeToUncaughtFailures({ onError, onRejection }: UncaughtFailureListener): () => void {
  const handleError = (event: ErrorEvent) => {
    // Browsers also send their own notices here, such as a skipped resize observation; those carry no error.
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
