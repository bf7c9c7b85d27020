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
 * Downloads the photos of one scan after another: the phone sends only five requests at a time, and all others would
 * wait behind them. Once its page has been left, a scan doesn't start to download any more, and a pending one no longer
 * blocks the next.
 */
function inTurn(load: () => Promise<BodyPhotoUris>, signal: AbortSignal): Promise<BodyPhotoUris> {
  const turn = lastTurn.then(() => (signal.aborted ? none : load()));
  const left = new Promise((leave) => signal.addEventListener('abort', leave));
  lastTurn = Promise.race([turn, left]).catch(() => undefined);
  return turn;
}

/** Downloads a session's photos and returns their file URIs; a view is missing until its photo has arrived. */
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
      // Keeps the photos of an earlier fetch that could not be downloaded again.
      const uris = { ...queryClient.getQueryData<BodyPhotoUris>(queryKey), ...arrived };
      // Stores the photos of an aborted fetch for the next visit, unless a sign-out has removed the query.
      if (signal.aborted && queryClient.getQueryState(queryKey)) queryClient.setQueryData(queryKey, uris);
      return uris;
    },
    enabled: client !== null && photos.length > 0,
    // Photos never change, so only an incomplete set is refetched.
    staleTime: ({ state }) => (photos.every(({ view }) => state.data?.[view]) ? 'static' : 0),
  });
  return data;
}
