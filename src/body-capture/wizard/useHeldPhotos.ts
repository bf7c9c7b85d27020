import { useCallback, useEffect, useRef, useState } from 'react';
import { deleteFile } from '@/platform/files';
import { type BodyPhotoView, type PreparedBodyPhoto } from '../session/bodyPhotoRecords';

export type HeldPhotos = Partial<Record<BodyPhotoView, PreparedBodyPhoto>>;

/** Owns the cropped photos that the review shows: deletes their files when they are replaced or no longer needed. */
export function useHeldPhotos() {
  const [photos, setPhotos] = useState<HeldPhotos>({});
  const latest = useRef<HeldPhotos>({});
  const isGone = useRef(false);

  const replace = useCallback((next: HeldPhotos) => {
    const kept = new Set(Object.values(next).map(({ uri }) => uri));
    for (const { uri } of Object.values(latest.current)) if (!kept.has(uri)) void deleteFile(uri);
    latest.current = next;
    setPhotos(next);
  }, []);

  useEffect(() => {
    isGone.current = false;
    return () => {
      isGone.current = true;
      replace({});
    };
  }, [replace]);

  return {
    photos,
    hold(view: BodyPhotoView, photo: PreparedBodyPhoto) {
      // Deletes a photo whose upload finished only after the unmount.
      if (isGone.current) void deleteFile(photo.uri);
      else replace({ ...latest.current, [view]: photo });
    },
    forget: () => replace({}),
  };
}
