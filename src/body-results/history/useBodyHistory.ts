/*
 * Loads the sessions into local state and offers a reload and a removal. `items` stays null until
 * the first answer arrives, and a failed reload leaves the earlier items in place.
 */
import { useCallback, useEffect, useState } from 'react';
import { createBodyPhotoApi } from '@/body-capture/session/bodyPhotoApi';
import { type BodyProgressTimelineItem } from '@/body-capture/session/bodyPhotoRecords';
import { untilGone } from '@/core/errors/lostAnswers';
import { type PrivateMediaClient } from '@/session/privateMedia/PrivateMediaClient';
import { useApi } from '@/session/useApi';
import { removePrivateBodyPhotos } from '../photos/privateBodyPhotos';
import { withoutSession } from './bodySessionStates';

/** The member's sessions, asked for once when the page opens. */
export function useBodyHistory(photos: PrivateMediaClient | null) {
  const api = useApi(createBodyPhotoApi);
  const [items, setItems] = useState<BodyProgressTimelineItem[] | null>(null);
  // Wrapped in an object so that a rejection with an undefined value still counts as a failure.
  const [failure, setFailure] = useState<{ error: unknown } | null>(null);

  // Both outcomes end in state, so callers may drop the promise.
  const load = useCallback(
    () =>
      api.getTimeline().then(
        (timeline) => setItems(timeline.items),
        (error: unknown) => setFailure({ error }),
      ),
    [api],
  );

  useEffect(() => {
    void load();
  }, [load]);

  return {
    items,
    failure,
    reload() {
      setFailure(null);
      void load();
    },
    /** On the service and on this device. */
    async remove(sessionId: string) {
      // When this rejects, the error reaches the caller, and the list and the files stay
      // untouched.
      await untilGone(api.deleteSession(sessionId));
      setItems((shown) => shown && withoutSession(shown, sessionId));
      if (photos) await removePrivateBodyPhotos(sessionId, photos);
    },
  };
}
