import { type BodyPhotoItem, type BodyPhotoView, bodyPhotoViews } from '@/body-capture/session/bodyPhotoRecords';
import { PrivateMediaClient } from '@/session/privateMedia/PrivateMediaClient';
import { PrivateMediaFileStore } from '@/session/privateMedia/PrivateMediaFileStore';
import { type SessionDownload } from '@/session/transport/nativeTransport';

/** The file URIs of a session's downloaded photos. */
export type BodyPhotoUris = Partial<Record<BodyPhotoView, string>>;

/** File name suffixes. A comparison stores its own copies of the photos. */
const uses = { own: '', before: '-before', after: '-after' };

export const bodyPhotoScope = (sessionId: string, use: keyof typeof uses = 'own'): string =>
  `body-analysis-${sessionId}${uses[use]}`;

/** Null while nobody is signed in. */
export function createPrivateBodyPhotoClient(
  download: SessionDownload,
  userId: string | undefined,
): PrivateMediaClient | null {
  if (userId === undefined) return null;
  return new PrivateMediaClient({ authClient: { download }, storage: new PrivateMediaFileStore(), userId });
}

/** Leaves out the photos that could not be downloaded. */
export async function loadPrivateBodyPhotoUris(
  photos: readonly Pick<BodyPhotoItem, 'view' | 'content_url'>[],
  client: PrivateMediaClient,
  scope: string,
): Promise<BodyPhotoUris> {
  const loads = await Promise.allSettled(
    photos.map(({ view, content_url }) => client.download({ fileName: fileName(scope, view), path: content_url })),
  );
  const uris: BodyPhotoUris = {};
  loads.forEach((load, index) => {
    if (load.status === 'fulfilled') uris[photos[index]!.view] = load.value.uri;
  });
  return uris;
}

/** Removes all copies of a deleted session's photos, and discards those that are still downloading. */
export async function removePrivateBodyPhotos(sessionId: string, client: PrivateMediaClient): Promise<void> {
  const scopes = (['own', 'before', 'after'] as const).map((use) => bodyPhotoScope(sessionId, use));
  const names = scopes.flatMap((scope) => bodyPhotoViews.map((view) => fileName(scope, view)));
  await Promise.allSettled(names.map(async (name) => client.removeFile(name)));
}

function fileName(scope: string, view: string): string {
  return `${scope.replace(/[^A-Za-z0-9._-]/g, '_')}-${view}.jpg`;
}
