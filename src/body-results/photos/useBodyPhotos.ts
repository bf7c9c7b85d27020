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

/** Downloads the photos session by session, to leave room for other requests: Android sends only five at once. */
function inTurn(load: () => Promise<BodyPhotoUris>, signal: AbortSignal): Promise<BodyPhotoUris> {
  // After the user has left the page, the next download doesn't wait for this one.
  const turn = lastTurn.then(() => (signal.aborted ? none : load()));
  const left = new Promise((leave) => signal.addEventListener('abort', leave));
  lastTurn = Promise.race([turn, left]).catch(() => undefined);
  return turn;
}

/** Downloads a session's photos, and returns their file URIs by camera angle (front, side, back). */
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
      // Keeps a photo from an earlier fetch if it can't be downloaded again.
      const uris = { ...queryClient.getQueryData<BodyPhotoUris>(queryKey), ...arrived };
      // Also keeps photos that arrive after the user has left the page, but not after a sign-out.
      if (signal.aborted && queryClient.getQueryState(queryKey)) queryClient.setQueryData(queryKey, uris);
      return uris;
    },
    enabled: client !== null && photos.length > 0,
    // Photos never change, so only an incomplete set is refetched.
    staleTime: ({ state }) => (photos.every(({ view }) => state.data?.[view]) ? 'static' : 0),
  });
  return data;
}
