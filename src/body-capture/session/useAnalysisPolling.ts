/*
 * Polls the service for a running analysis with one timer at a time. A reply goes to `onAnswer`,
 * and the caller has to pass it back in as `analysis`: the new object runs the effect again, which
 * sets the next timer.
 */
import { useEffect } from 'react';
import { ApiError } from '@/core/errors/apiError';
import { isRetryableStatus } from '@/core/errors/retryableStatus';
import { useIsOnScreen } from '@/shell/communication/useIsOnScreen';
import { type BodyPhotoApi } from './bodyPhotoApi';
import { type BodyAnalysisStatus, type BodyPhotoAnalysis } from './bodyPhotoRecords';

const POLL_DELAY = 3000;

export const isProcessing = (status: BodyAnalysisStatus): boolean =>
  status === 'queued' || status === 'validating' || status === 'analyzing';

/** Asks again after a while as long as the analysis runs and its page is to be seen. */
export function useAnalysisPolling(
  api: BodyPhotoApi,
  sessionId: string | null,
  analysis: BodyPhotoAnalysis | null,
  onAnswer: (analysis: BodyPhotoAnalysis) => void,
) {
  const isFollowed = useIsOnScreen() && analysis !== null && isProcessing(analysis.status);

  // `api` and `onAnswer` should keep their identity between renders, since a new one starts the
  // wait of 3000 ms afresh.
  useEffect(() => {
    if (!isFollowed || sessionId === null) return;
    // Clearing the timer can't stop a request under way, so this flag keeps its late reply from
    // reaching `onAnswer` or setting another timer.
    let isCurrent = true;
    let timer = setTimeout(poll, POLL_DELAY);

    async function poll() {
      try {
        const next = await api.getAnalysis(sessionId!);
        // The new analysis arms the next poll.
        if (isCurrent && next) onAnswer(next);
      } catch (error) {
        // An error other than an `ApiError` has no status to judge by and is tried again. A status
        // that isn't retryable ends the polling until a dependency changes.
        const isWorthAnotherTry = !(error instanceof ApiError) || isRetryableStatus(error.status);
        if (isCurrent && isWorthAnotherTry) timer = setTimeout(poll, POLL_DELAY);
      }
    }

    return () => {
      isCurrent = false;
      clearTimeout(timer);
    };
  }, [api, sessionId, analysis, isFollowed, onAnswer]);
}
