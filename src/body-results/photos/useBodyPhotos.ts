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
    queryFn: () => loadPrivateBodyPhotoUris(photos, client!, bodyPhotoScope(sessionId, use)),
    enabled: client !== null && photos.length > 0,
    // A copy stays what it is; those that are missing are asked for again.
    staleTime: ({ state }) => (photos.every(({ view }) => state.data?.[view]) ? 'static' : 0),
  });
  return data;
}
