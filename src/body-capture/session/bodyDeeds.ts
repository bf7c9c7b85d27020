import { type Deed } from '@/shell/queries/useWrite';
import { type BodyPhotoApi } from './bodyPhotoApi';
import {
  type BodyPhotoAnalysis,
  type BodyPhotoPurpose,
  type BodyPhotoSession,
  type BodyPhotoView,
  type PreparedBodyPhoto,
} from './bodyPhotoRecords';

/** An empty session is as good as a new one, so that a start whose answer got lost leaves none behind. */
export const sessionStart = (api: BodyPhotoApi, purpose: BodyPhotoPurpose): Deed<BodyPhotoSession> => ({
  send: () => api.createSession(purpose),
  async proof() {
    const { items } = await api.getTimeline();
    const empty = items.find(({ session, photos }) => session.state === 'draft' && photos.length === 0);
    const found = empty && (await api.getSession(empty.session.id));
    return found?.purpose === purpose ? found : null;
  },
});

export type PhotoUpload = {
  /** Which photo stands there: one that was given up may have arrived all the same. */
  findEarlier: () => Promise<string | undefined>;
  send: (photo: PreparedBodyPhoto, signal?: AbortSignal) => Promise<BodyPhotoSession>;
  proof: (earlier: string | undefined) => Promise<BodyPhotoSession | null>;
};

/** Adds a photo to a session, in the place of an earlier one of its view; each has an id of its own. */
export function photoUpload(api: BodyPhotoApi, sessionId: string, view: BodyPhotoView): PhotoUpload {
  const idIn = ({ photos }: BodyPhotoSession) => photos.find((photo) => photo.view === view)?.id;
  return {
    findEarlier: async () => idIn(await api.getSession(sessionId)),
    send: (photo, signal) => api.uploadPhoto(sessionId, view, photo, signal),
    async proof(earlier) {
      const now = await api.getSession(sessionId);
      const id = idIn(now);
      return id !== undefined && id !== earlier ? now : null;
    },
  };
}

/** Starts an analysis, or one that failed again. */
export const analysisStart = (api: BodyPhotoApi, id: string, isRetry: boolean): Deed<BodyPhotoAnalysis> => ({
  send: () => (isRetry ? api.retryAnalysis(id) : api.startAnalysis(id)),
  proof: () => findStartedAnalysis(api, id),
});

/** The proof of a start: before it there was no analysis, or one that had failed. */
export async function findStartedAnalysis(api: BodyPhotoApi, id: string): Promise<BodyPhotoAnalysis | null> {
  const found = await api.getAnalysis(id);
  return found?.status === 'failed' ? null : found;
}
