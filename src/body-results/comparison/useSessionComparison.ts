import { createBodyPhotoApi } from '@/body-capture/session/bodyPhotoApi';
import { useApi } from '@/session/useApi';
import { bodyAnalysisKeys } from '@/shell/queries/queryKeys';
import { optionalRead } from '@/session/optionalRead';
import { useQuery } from '@/shell/queries/useQuery';

/** Fetches the comparison of a session with the one before it; null if the service has none. */
export function useSessionComparison(sessionId: string, isWanted: boolean) {
  const api = useApi(createBodyPhotoApi);
  return useQuery({
    queryKey: bodyAnalysisKeys.comparison(sessionId),
    queryFn: () => optionalRead(api.getComparison(sessionId)),
    enabled: isWanted,
  });
}
