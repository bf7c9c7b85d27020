import { useQueryClient } from '@tanstack/react-query';
import { ApiError } from '@/core/errors/apiError';
import { isRetryableStatus } from '@/core/errors/retryableStatus';
import { useApi } from '@/session/useApi';
import { bodyAnalysisKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';
import { createBodyPhotoApi } from './bodyPhotoApi';
import { type BodyAnalysisStatus, type BodyPhotoAnalysis } from './bodyPhotoRecords';

/** The member's sessions, newest first. */
export function useBodyTimeline() {
  const api = useApi(createBodyPhotoApi);
  return useQuery({ queryKey: bodyAnalysisKeys.sessions(), queryFn: async () => (await api.getTimeline()).items });
}

export function useBodySession(id: string) {
  const api = useApi(createBodyPhotoApi);
  return useQuery({ queryKey: bodyAnalysisKeys.session(id), queryFn: () => api.getSession(id) });
}

const POLL_DELAY = 3000;

export const isProcessing = (status: BodyAnalysisStatus): boolean =>
  status === 'queued' || status === 'validating' || status === 'analyzing';

const isFinal = (error: unknown) => error instanceof ApiError && !isRetryableStatus(error.status);

/** The analysis of a session, or null. Polled while it runs and its screen is visible. */
export function useBodyAnalysis(sessionId: string) {
  const api = useApi(createBodyPhotoApi);
  return useQuery({
    queryKey: bodyAnalysisKeys.analysis(sessionId),
    queryFn: () => api.getAnalysis(sessionId),
    retryDelay: POLL_DELAY,
    refetchInterval: ({ state: { data, error } }) =>
      data && isProcessing(data.status) && !isFinal(error) ? POLL_DELAY : false,
  });
}

/**
 * Returns a function that caches the analysis from a write's response. If that analysis is still running,
 * `useBodyAnalysis` then polls it.
 */
export function useCacheAnalysis() {
  const queryClient = useQueryClient();
  return (sessionId: string, analysis: BodyPhotoAnalysis) =>
    queryClient.setQueryData(bodyAnalysisKeys.analysis(sessionId), analysis);
}
