import { createBodyPhotoApi } from '@/body-capture/session/bodyPhotoApi';
import { useApi } from '@/session/useApi';
import { bodyAnalysisKeys } from '@/shell/queries/queryKeys';
import { optionalRead } from '@/session/optionalRead';
import { useQuery } from '@/shell/queries/useQuery';

/** A session beside the one before it; null for the first. */
export function useSessionComparison(sessionId: string, isWanted: boolean) {
  const api = useApi(createBodyPhotoApi);
  return useQuery({
    queryKey: bodyAnalysisKeys.comparison(sessionId),
    queryFn: () => optionalRead(api.getComparison(sessionId)),
    enabled: isWanted,
  });
}
