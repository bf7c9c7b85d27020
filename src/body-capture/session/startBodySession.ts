import { writeOnce } from '@/core/errors/lostAnswers';
import { type BodyPhotoApi } from './bodyPhotoApi';
import { type BodyPhotoPurpose, type BodyPhotoSession } from './bodyPhotoRecords';

/** Starts a session; one that was started while its reply got lost is taken up, so that no empty one is left behind. */
export function startBodySession(api: BodyPhotoApi, purpose: BodyPhotoPurpose): Promise<BodyPhotoSession> {
  async function findEmpty() {
    const { items } = await api.getTimeline();
    const empty = items.find(({ session, photos }) => session.state === 'draft' && photos.length === 0);
    return empty ? api.getSession(empty.session.id) : null;
  }
  return writeOnce(
    () => api.createSession(purpose),
    findEmpty,
    (found) => found?.purpose === purpose,
  ) as Promise<BodyPhotoSession>;
}
