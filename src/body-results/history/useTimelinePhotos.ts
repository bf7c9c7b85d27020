/*
 * Loads the photo files of the timeline's sessions and publishes them as one record keyed by
 * session id. An effect starts one loader per session; these run side by side, while the photo
 * sets inside a session load one after another. The cleanup flag keeps a replaced run from
 * starting further sets or overwriting the newer run's state.
 */
import { useEffect, useState } from 'react';
import { type BodyProgressTimelineItem } from '@/body-capture/session/bodyPhotoRecords';
import { type PrivateMediaClient } from '@/session/privateMedia/PrivateMediaClient';
import { type BodyPhotoUris, bodyPhotoScope, loadPrivateBodyPhotoUris } from '../photos/privateBodyPhotos';

export type TimelinePhotos = { latest: BodyPhotoUris; before: BodyPhotoUris; after: BodyPhotoUris };

/** The private copies for each session of the timeline; they appear together, when the last has come. */
export function useTimelinePhotos(items: readonly BodyProgressTimelineItem[], client: PrivateMediaClient | null) {
  const [loaded, setLoaded] = useState<Record<string, TimelinePhotos>>({});

  // Both dependencies are compared by identity. A caller that builds `items` anew in each render
  // would restart the downloads after each `setLoaded`, without end.
  useEffect(() => {
    if (!client) return;
    let isCurrent = true;

    async function photosOf({ session, photos, comparison }: BodyProgressTimelineItem) {
      const steps = [
        { photos, scope: bodyPhotoScope(session.id) },
        comparison && {
          photos: comparison.before_photos,
          scope: bodyPhotoScope(comparison.previous_session_id, 'before'),
        },
        comparison && {
          photos: comparison.after_photos,
          scope: bodyPhotoScope(comparison.current_session_id, 'after'),
        },
      ];
      const uris: BodyPhotoUris[] = [];
      for (const step of steps) {
        // A newer list may have lost a session, whose photos must not be fetched again.
        uris.push(step && isCurrent ? await loadPrivateBodyPhotoUris(step.photos, client!, step.scope) : {});
      }
      const [latest = {}, before = {}, after = {}] = uris;
      return [session.id, { latest, before, after }] as const;
    }

    void Promise.all(items.map(photosOf)).then((entries) => {
      if (isCurrent) setLoaded(Object.fromEntries(entries));
    });
    return () => {
      isCurrent = false;
    };
  }, [items, client]);

  // Without a client the effect returns early and leaves the old entries in state, so they are
  // hidden here.
  return client ? loaded : {};
}
