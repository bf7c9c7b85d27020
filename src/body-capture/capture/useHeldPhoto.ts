import { useEffect, useRef, useState } from 'react';
import { deleteFile } from '@/platform/files';
import { type CaptureSourcePhoto } from '../framing/NativeGhostPhotoEditor';

/** The photo that is being framed. It shows the whole body, so its file goes as soon as it is dropped. */
export function useHeldPhoto() {
  const [photo, setPhoto] = useState<CaptureSourcePhoto | null>(null);
  const latest = useRef<CaptureSourcePhoto | null>(null);
  const isGone = useRef(false);

  function replace(next: CaptureSourcePhoto | null) {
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
    hold(next: CaptureSourcePhoto) {
      // The camera or the picker was slower than the member.
      if (isGone.current) void deleteFile(next.uri);
      else replace(next);
    },
    drop: () => replace(null),
  };
}
