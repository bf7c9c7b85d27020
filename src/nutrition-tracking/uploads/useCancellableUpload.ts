import { useState } from 'react';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { createTransportUploadExecutor } from '@/session/uploads/transportUploadExecutor';
import { UploadCancellationError } from '@/session/uploads/uploadFailure';
import { type UploadJob } from '@/session/uploads/uploadJob';
import { type UploadHandle, UploadManager } from '@/session/uploads/UploadManager';
import { useAndroidBackHandler } from '@/shell/androidBack';
import { usePartIsOpen } from '@/shell/queries/FoldedPart';

/** Sends files over the signed-in session for as long as the screen is open. The back button calls one off. */
export function useCancellableUpload() {
  const session = useMobileAuth();
  const [queue] = useState(
    () => new UploadManager({ executor: createTransportUploadExecutor({ upload: session.upload }) }),
  );
  const [handle, setHandle] = useState<UploadHandle | null>(null);

  const partIsOpen = usePartIsOpen();
  // What was sent already goes on; its answer is dropped.
  useAndroidBackHandler(
    'upload',
    () => {
      if (!partIsOpen.current) return false;
      handle?.cancel();
      return true;
    },
    handle !== null,
  );

  return {
    isUploading: handle !== null,
    /** Null for one that was called off. */
    async upload(job: UploadJob): Promise<{ body: unknown } | null> {
      const underway = queue.enqueue(job);
      setHandle(underway);
      try {
        return { body: await underway.promise };
      } catch (failure) {
        if (failure instanceof UploadCancellationError) return null;
        throw failure;
      } finally {
        setHandle(null);
      }
    },
  };
}
