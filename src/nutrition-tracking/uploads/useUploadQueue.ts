import { useState } from 'react';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { createTransportUploadExecutor } from '@/session/uploads/transportUploadExecutor';
import { UploadManager } from '@/session/uploads/UploadManager';

/** Sends files over the signed-in session for as long as the screen is open. */
export function useUploadQueue(): UploadManager {
  const { upload } = useMobileAuth();
  const [queue] = useState(() => new UploadManager({ executor: createTransportUploadExecutor({ upload }) }));
  return queue;
}
