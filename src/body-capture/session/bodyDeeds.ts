import { useApi } from '@/session/useApi';
import { ifSoon } from '@/shell/queries/ifSoon';
import { type Deed, useWrite } from '@/shell/queries/useWrite';
import { type BodyPhotoApi, createBodyPhotoApi } from './bodyPhotoApi';
import {
  type BodyPhotoAnalysis,
  type BodyPhotoPurpose,
  type BodyPhotoSession,
  type BodyPhotoView,
  type PreparedBodyPhoto,
} from './bodyPhotoRecords';
import { useKeepAnalysis } from './bodyQueries';

/** Opens a session. An empty one that was there before proves nothing: the photos would get its date. */
export function sessionStart(api: BodyPhotoApi, purpose: BodyPhotoPurpose): Deed<BodyPhotoSession, string[] | null> {
  const emptyIds = async () =>
    (await api.getTimeline()).items
      .filter(({ session, photos }) => session.state === 'draft' && photos.length === 0)
      .map(({ session }) => session.id);
  return {
    // Only the proof needs them.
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
  /** The session as it stands, or null when it can't be read: a photo that was given up may have arrived all the same. */
  findEarlier: () => Promise<BodyPhotoSession | null>;
  send: (photo: PreparedBodyPhoto, signal?: AbortSignal) => Promise<BodyPhotoSession>;
  proof: (earlier: BodyPhotoSession | null) => Promise<BodyPhotoSession | null>;
};

/** Adds a photo to a session, in the place of an earlier one of its view; each has an id of its own. */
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

/** Starts an analysis, or one that failed again. */
export function useAnalysisStart(id: string, isRetry: boolean) {
  const api = useApi(createBodyPhotoApi);
  const keepAnalysis = useKeepAnalysis();
  return useWrite<void, BodyPhotoAnalysis>(() => ({
    send: () => (isRetry ? api.retryAnalysis(id) : api.startAnalysis(id)),
    proof: () => findStartedAnalysis(api, id),
    onDone: (analysis) => keepAnalysis(id, analysis),
  }));
}

/** The proof of a start: before it there was no analysis, or one that had failed. */
export async function findStartedAnalysis(api: BodyPhotoApi, id: string): Promise<BodyPhotoAnalysis | null> {
  const found = await api.getAnalysis(id);
  return found?.status === 'failed' ? null : found;
}
