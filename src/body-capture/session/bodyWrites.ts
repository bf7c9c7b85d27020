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

/** Creates a session. An empty one from before is no proof: the photos would get its date. */
export function sessionStart(api: BodyPhotoApi, purpose: BodyPhotoPurpose): Write<BodyPhotoSession, string[] | null> {
  const emptyIds = async () =>
    (await api.getTimeline()).items
      .filter(({ session, photos }) => session.state === 'draft' && photos.length === 0)
      .map(({ session }) => session.id);
  return {
    // Only `proof` needs these ids, so the request doesn't wait long for them.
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
  /** The session before the upload; null if it can't be read. It may contain a discarded photo that arrived anyway. */
  findEarlier: () => Promise<BodyPhotoSession | null>;
  send: (photo: PreparedBodyPhoto, signal?: AbortSignal) => Promise<BodyPhotoSession>;
  proof: (earlier: BodyPhotoSession | null) => Promise<BodyPhotoSession | null>;
};

/** Uploads a photo, replacing an earlier one of the same view. The new photo's own id is the proof. */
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

/** Proves that an analysis has started: before, there was none or a failed one. */
export async function findStartedAnalysis(api: BodyPhotoApi, id: string): Promise<BodyPhotoAnalysis | null> {
  const found = await api.getAnalysis(id);
  return found?.status === 'failed' ? null : found;
}
