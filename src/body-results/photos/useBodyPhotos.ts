import { useMemo } from 'react';
import { type BodyPhotoItem } from '@/body-capture/session/bodyPhotoRecords';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { bodyAnalysisKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';
import {
  type BodyPhotoUris,
  bodyPhotoScope,
  createPrivateBodyPhotoClient,
  loadPrivateBodyPhotoUris,
} from './privateBodyPhotos';

const none: BodyPhotoUris = {};

let lastTurn: Promise<unknown> = Promise.resolve();

/**
 * One scan's photos after the other's: a phone sends five requests at a time, and everything else would wait behind them.
 * None are asked for once their page was left, and those that are on their way then hold nobody up.
 */
function inTurn(load: () => Promise<BodyPhotoUris>, signal: AbortSignal): Promise<BodyPhotoUris> {
  const turn = lastTurn.then(() => (signal.aborted ? none : load()));
  const left = new Promise((leave) => signal.addEventListener('abort', leave));
  lastTurn = Promise.race([turn, left]).catch(() => undefined);
  return turn;
}

/** The private copies of a session's photos, without those that have not come. */
export function useBodyPhotos(
  sessionId: string,
  photos: readonly BodyPhotoItem[],
  use?: Parameters<typeof bodyPhotoScope>[1],
): BodyPhotoUris {
  const { download, user } = useMobileAuth();
  const userId = user?.id;
  const client = useMemo(() => createPrivateBodyPhotoClient(download, userId), [download, userId]);
  const { data = none } = useQuery({
    queryKey: [...bodyAnalysisKeys.photos(sessionId), use, photos],
    async queryFn({ client: queryClient, queryKey, signal }) {
      const arrived = await inTurn(
        () => loadPrivateBodyPhotoUris(photos, client!, bodyPhotoScope(sessionId, use)),
        signal,
      );
      // Those that came before stay when they can't be fetched again.
      const uris = { ...queryClient.getQueryData<BodyPhotoUris>(queryKey), ...arrived };
      // Those that arrive after their page was left are there at the next visit, unless somebody has signed out.
      if (signal.aborted && queryClient.getQueryState(queryKey)) queryClient.setQueryData(queryKey, uris);
      return uris;
    },
    enabled: client !== null && photos.length > 0,
    // A copy stays what it is; those that are missing are asked for again.
    staleTime: ({ state }) => (photos.every(({ view }) => state.data?.[view]) ? 'static' : 0),
  });
  return data;
}
