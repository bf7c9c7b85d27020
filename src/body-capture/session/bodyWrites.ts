import { useApi } from '@/session/useApi';
import { ifSoon } from '@/shell/queries/ifSoon';
import { type Write, useWrite } from '@/shell/queries/useWrite';
import { type BodyPhotoApi, createBodyPhotoApi } from './bodyPhotoApi';
import {
  type BodyPhotoAnalysis,
  type BodyPhotoPurpose,
  type BodyPhotoSession,
  type BodyPhotoView,
  type PreparedBodyPhoto,
} from './bodyPhotoRecords';
import { useCacheAnalysis } from './bodyQueries';

/** Creates a session. If the response was lost, `proof` looks for a new empty session. */
export function sessionStart(api: BodyPhotoApi, purpose: BodyPhotoPurpose): Write<BodyPhotoSession, string[] | null> {
  const emptyIds = async () =>
    (await api.getTimeline()).items
      .filter(({ session, photos }) => session.state === 'draft' && photos.length === 0)
      .map(({ session }) => session.id);
  return {
    // The ids are only for `proof`. If they can't be read soon, the request is sent anyway.
    before: () => ifSoon(emptyIds()),
    send: () => api.createSession(purpose),
    async proof(known) {
      const newId = known && (await emptyIds()).find((id) => !known.includes(id));
      const found = newId ? await api.getSession(newId) : null;
      return found?.purpose === purpose ? found : null;
    },
  };
}

export type PhotoUpload = {
  /**
   * Reads the session before the upload, so that `proof` can tell the new photo from an earlier one. Null if that fails
   * or takes too long.
   */
  findEarlier: () => Promise<BodyPhotoSession | null>;
  send: (photo: PreparedBodyPhoto, signal?: AbortSignal) => Promise<BodyPhotoSession>;
  proof: (earlier: BodyPhotoSession | null) => Promise<BodyPhotoSession | null>;
};

/** Uploads the photo of one camera angle. If the response was lost, a new photo id proves the upload. */
export function photoUpload(api: BodyPhotoApi, sessionId: string, view: BodyPhotoView): PhotoUpload {
  const idIn = ({ photos }: BodyPhotoSession) => photos.find((photo) => photo.view === view)?.id;
  return {
    findEarlier: () => ifSoon(api.getSession(sessionId)),
    send: (photo, signal) => api.uploadPhoto(sessionId, view, photo, signal),
    async proof(earlier) {
      if (!earlier) return null;
      const now = await api.getSession(sessionId);
      const id = idIn(now);
      return id !== undefined && id !== idIn(earlier) ? now : null;
    },
  };
}

/** Starts an analysis, or retries a failed one. */
export function useAnalysisStart(id: string, isRetry: boolean) {
  const api = useApi(createBodyPhotoApi);
  const cacheAnalysis = useCacheAnalysis();
  return useWrite<void, BodyPhotoAnalysis>(() => ({
    send: () => (isRetry ? api.retryAnalysis(id) : api.startAnalysis(id)),
    proof: () => findStartedAnalysis(api, id),
    onDone: (analysis) => cacheAnalysis(id, analysis),
  }));
}

/** After a start or a retry, finds the new analysis. A failed one doesn't count: it may be from before the retry. */
export async function findStartedAnalysis(api: BodyPhotoApi, id: string): Promise<BodyPhotoAnalysis | null> {
  const found = await api.getAnalysis(id);
  return found?.status === 'failed' ? null : found;
}
