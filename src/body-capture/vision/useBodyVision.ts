import { useCallback, useEffect, useRef, useState } from 'react';
import { type BodyVision, openBodyVision } from '@/platform/bodyVision';
import { type CameraFrame } from '@/platform/CaptureCamera';

export type NativeBodyVision = BodyVision<CameraFrame>;

export type BodyVisionLoader = {
  /** Null until it is ready. */
  vision: NativeBodyVision | null;
  hasFailed: boolean;
  /** Loads the models; further calls do nothing. */
  load: () => void;
};

/** Loads the body model lazily, since only members who open the camera need it. */
export function useBodyVision(): BodyVisionLoader {
  const [vision, setVision] = useState<NativeBodyVision | null>(null);
  const [hasFailed, setHasFailed] = useState(false);
  const opening = useRef<Promise<NativeBodyVision | null> | null>(null);

  const load = useCallback(() => {
    opening.current ??= openBodyVision().then(
      (opened) => {
        setVision(opened);
        return opened;
      },
      () => {
        setHasFailed(true);
        return null;
      },
    );
  }, []);

  useEffect(
    () => () => {
      void opening.current?.then((opened) => opened?.close());
      opening.current = null;
    },
    [],
  );

  return { vision, hasFailed, load };
}
