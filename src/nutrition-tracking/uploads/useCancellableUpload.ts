import { useState } from 'react';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { createTransportUploadExecutor } from '@/session/uploads/transportUploadExecutor';
import { UploadCancellationError } from '@/session/uploads/uploadFailure';
import { type UploadJob } from '@/session/uploads/uploadJob';
import { type UploadHandle, UploadManager } from '@/session/uploads/UploadManager';
import { useAndroidBackHandler } from '@/shell/androidBack';
import { useExpandedRef } from '@/shell/queries/Collapsible';

/** Uploads files in the user's session. Android's back button cancels the upload. */
export function useCancellableUpload() {
  const session = useMobileAuth();
  const [queue] = useState(
    () => new UploadManager({ executor: createTransportUploadExecutor({ upload: session.upload }) }),
  );
  const [handle, setHandle] = useState<UploadHandle | null>(null);

  const isExpanded = useExpandedRef();
  // Cancelling only stops the upload: a file that the service has already received stays there.
  useAndroidBackHandler(
    'upload',
    () => {
      if (!isExpanded.current) return false;
      handle?.cancel();
      return true;
    },
    handle !== null,
  );

  return {
    isUploading: handle !== null,
    /** Resolves to null if the upload was cancelled. */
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
