import { useCallback, useEffect, useState } from 'react';
import { createBodyPhotoApi } from '@/body-capture/session/bodyPhotoApi';
import {
  type BodyAnalysisStatus,
  type BodyPhotoAnalysis,
  type BodyPhotoSession,
  type BodyProgressComparison,
  type BodyProgressTimelineItem,
} from '@/body-capture/session/bodyPhotoRecords';
import { ApiError } from '@/core/errors/apiError';
import { isRetryableStatus } from '@/core/errors/retryableStatus';
import { useApi } from '@/session/useApi';
import { useIsOnScreen } from '@/shell/communication/useIsOnScreen';
import { mobileRequestErrorMessage } from '@/shell/connectivity/viewState';

const POLL_DELAY = 3000;

const LOAD_FAILED = 'این جلسه تحلیل بدن دریافت نشد.';

type LoadedResult = {
  session: BodyPhotoSession;
  comparison: BodyProgressComparison | null;
  progressItems: BodyProgressTimelineItem[];
};

type Load = { step: 'loading' } | { step: 'failed'; message: string } | ({ step: 'loaded' } & LoadedResult);

export const isProcessing = (status: BodyAnalysisStatus): boolean =>
  status === 'queued' || status === 'validating' || status === 'analyzing';

const messageOf = (error: unknown) =>
  mobileRequestErrorMessage(error, LOAD_FAILED, { audience: 'member', context: 'body_analysis' });

/** A session with its analysis, which is followed until it is done. */
export function useBodyAnalysisResult(sessionId: string) {
  const api = useApi(createBodyPhotoApi);
  const [load, setLoad] = useState<Load>({ step: 'loading' });
  const [analysis, setAnalysis] = useState<BodyPhotoAnalysis | null>(null);
  const [isStarting, setIsStarting] = useState(false);
  /** Why the analysis could not be started. */
  const [message, setMessage] = useState<string | null>(null);
  const [attempt, setAttempt] = useState(0);

  useEffect(() => {
    let isCurrent = true;

    async function loadResult() {
      const [session, found, timeline] = await Promise.all([
        api.getSession(sessionId),
        api.getAnalysis(sessionId),
        api.getTimeline().catch(() => null),
      ]);
      let started = found;
      let failure: string | null = null;
      if (!found && session.state === 'queued') {
        started = await api.startAnalysis(sessionId).catch((error: unknown) => {
          failure = messageOf(error);
          return null;
        });
      }
      const comparison = await api.getComparison(sessionId).catch(() => null);
      if (!isCurrent) return;
      setAnalysis(started);
      setMessage(failure);
      setLoad({ step: 'loaded', session, comparison, progressItems: timeline?.items ?? [] });
    }

    loadResult().catch((error: unknown) => {
      if (isCurrent) setLoad({ step: 'failed', message: messageOf(error) });
    });
    return () => {
      isCurrent = false;
    };
  }, [api, sessionId, attempt]);

  useAnalysisPolling(
    useCallback(() => api.getAnalysis(sessionId), [api, sessionId]),
    analysis,
    setAnalysis,
  );

  return {
    load,
    analysis,
    isStarting,
    message,
    reload() {
      setLoad({ step: 'loading' });
      setAttempt(attempt + 1);
    },
    /** Starts the analysis, or one that failed again. */
    async start() {
      if (isStarting) return;
      setIsStarting(true);
      setMessage(null);
      try {
        const isRetry = analysis?.status === 'failed';
        setAnalysis(await (isRetry ? api.retryAnalysis(sessionId) : api.startAnalysis(sessionId)));
      } catch (error) {
        // The analysis may run all the same, when only the reply was lost.
        const found = await api.getAnalysis(sessionId).catch(() => null);
        if (found && found.status !== 'failed') setAnalysis(found);
        else setMessage(messageOf(error));
      } finally {
        setIsStarting(false);
      }
    },
  };
}

/** Asks again after a while as long as an analysis runs and its page is to be seen. */
function useAnalysisPolling(
  ask: () => Promise<BodyPhotoAnalysis | null>,
  analysis: BodyPhotoAnalysis | null,
  onAnswer: (analysis: BodyPhotoAnalysis) => void,
) {
  const isFollowed = useIsOnScreen() && analysis !== null && isProcessing(analysis.status);

  useEffect(() => {
    if (!isFollowed) return;
    let isCurrent = true;
    let timer = setTimeout(poll, POLL_DELAY);

    async function poll() {
      try {
        const next = await ask();
        // The new analysis arms the next poll.
        if (isCurrent && next) onAnswer(next);
      } catch (error) {
        const isWorthAnotherTry = !(error instanceof ApiError) || isRetryableStatus(error.status);
        if (isCurrent && isWorthAnotherTry) timer = setTimeout(poll, POLL_DELAY);
      }
    }

    return () => {
      isCurrent = false;
      clearTimeout(timer);
    };
  }, [ask, analysis, isFollowed, onAnswer]);
}
