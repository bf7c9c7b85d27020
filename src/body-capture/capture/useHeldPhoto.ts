import { useEffect, useRef, useState } from 'react';
import { deleteFile } from '@/platform/files';

/** Owns a photo's file: deletes it when the photo is dropped or replaced, and on unmount. */
export function useHeldPhoto<Photo extends { uri: string }>() {
  const [photo, setPhoto] = useState<Photo | null>(null);
  const latest = useRef<Photo | null>(null);
  const isGone = useRef(false);

  function replace(next: Photo | null) {
    const previous = latest.current;
    latest.current = next;
    if (previous) void deleteFile(previous.uri);
    setPhoto(next);
  }

  useEffect(() => {
    isGone.current = false;
    return () => {
      isGone.current = true;
      if (latest.current) void deleteFile(latest.current.uri);
      latest.current = null;
    };
  }, []);

  return {
    photo,
    hold(next: Photo) {
      // If the photo arrives after the unmount, nobody needs its file.
      if (isGone.current) void deleteFile(next.uri);
      else replace(next);
    },
    drop: () => replace(null),
    /** Returns the photo, whose file then belongs to the caller. */
    release(): Photo | null {
      const released = latest.current;
      latest.current = null;
      setPhoto(null);
      return released;
    },
  };
}
