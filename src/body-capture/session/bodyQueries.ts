import { useQueryClient } from '@tanstack/react-query';
import { ApiError } from '@/core/errors/apiError';
import { isRetryableStatus } from '@/core/errors/retryableStatus';
import { useApi } from '@/session/useApi';
import { bodyAnalysisKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';
import { createBodyPhotoApi } from './bodyPhotoApi';
import { type BodyAnalysisStatus, type BodyPhotoAnalysis } from './bodyPhotoRecords';

/** The member's sessions, the newest first. */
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

/** The analysis of a session, or null; asked for again and again as long as it runs and its page is to be seen. */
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

/** Shows an analysis that the service has answered a start with; one that runs is followed from then on. */
export function useKeepAnalysis() {
  const queryClient = useQueryClient();
  return (sessionId: string, analysis: BodyPhotoAnalysis) =>
    queryClient.setQueryData(bodyAnalysisKeys.analysis(sessionId), analysis);
}
