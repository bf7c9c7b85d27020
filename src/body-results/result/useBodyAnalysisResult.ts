/*
 * Loads a session with its analysis, comparison and timeline, and starts the analysis if the
 * session is queued and has none. The effect fills `load`, `analysis` and `message`; from then on
 * polling and `start` replace `analysis` through the same setter.
 */
import { useEffect, useState } from 'react';
import { createBodyPhotoApi } from '@/body-capture/session/bodyPhotoApi';
import {
  type BodyPhotoAnalysis,
  type BodyPhotoSession,
  type BodyProgressComparison,
  type BodyProgressTimelineItem,
} from '@/body-capture/session/bodyPhotoRecords';
import { startBodyAnalysis } from '@/body-capture/session/startBodyAnalysis';
import { useAnalysisPolling } from '@/body-capture/session/useAnalysisPolling';
import { useApi } from '@/session/useApi';
import { mobileRequestErrorMessage } from '@/shell/connectivity/viewState';

const LOAD_FAILED = 'این جلسه تحلیل بدن دریافت نشد.';

type LoadedResult = {
  session: BodyPhotoSession;
  comparison: BodyProgressComparison | null;
  progressItems: BodyProgressTimelineItem[];
};

type Load = { step: 'loading' } | { step: 'failed'; message: string } | ({ step: 'loaded' } & LoadedResult);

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
  // Only a change of this number matters: it makes the effect below run again.
  const [attempt, setAttempt] = useState(0);

  useEffect(() => {
    // Each run has its own flag, cleared when the session changes, on a reload and on unmounting,
    // so a late response can't overwrite newer state. The requests themselves aren't cancelled.
    let isCurrent = true;

    async function loadResult() {
      // Session and analysis are required, so if either request fails, the whole load fails. The
      // timeline is optional: without it, `progressItems` is empty.
      const [session, found, timeline] = await Promise.all([
        api.getSession(sessionId),
        api.getAnalysis(sessionId),
        api.getTimeline().catch(() => null),
      ]);
      let started = found;
      let failure: string | null = null;
      if (!found && session.state === 'queued') {
        // A failed start doesn't fail the load. The session still appears, with the reason in
        // `message`.
        started = await startBodyAnalysis(api, sessionId).catch((error: unknown) => {
          failure = messageOf(error);
          return null;
        });
      }
      // Requested only once a possible start has settled. A failure counts as having no
      // comparison.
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

  useAnalysisPolling(api, sessionId, analysis, setAnalysis);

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
        // The last argument is true only if the current analysis has failed. If the request
        // throws, the previous analysis stays, because the setter is never reached.
        setAnalysis(await startBodyAnalysis(api, sessionId, analysis?.status === 'failed'));
      } catch (error) {
        setMessage(messageOf(error));
      } finally {
        setIsStarting(false);
      }
    },
  };
}
