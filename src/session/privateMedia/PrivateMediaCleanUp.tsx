import { useEffect } from 'react';
import { EXPECTED_PHOTO } from '@/platform/expectedPhoto';
import { cacheFiles, deleteLeftFiles } from '@/platform/files';
import { useMobileAuth } from '../MobileAuthProvider';
import { clearPlanPdfsExceptOf } from '../planPdfs/PlanPdfStore';
import { PrivateMediaFileStore } from './PrivateMediaFileStore';

/** Where Android keeps every picture that it has shown from the network, the profile photo too. */
const PICTURE_CACHE = 'image_cache';

/** Private files stay on the phone only as long as their user is signed in. */
export function PrivateMediaCleanUp() {
  const { startupError, status, user } = useMobileAuth();
  // After a start without a connection the session is still there; the next start takes it up.
  const isSettled = status !== 'loading' && !startupError;
  const userId = user?.id ?? null;

  useEffect(() => {
    deleteFilesOfEarlierRun().catch(() => undefined);
  }, []);

  useEffect(() => {
    if (!isSettled) return;
    // What could not be removed now goes at the next start.
    new PrivateMediaFileStore().clearFilesExceptOf(userId).catch(() => undefined);
    clearPlanPdfsExceptOf(userId).catch(() => undefined);
    if (userId === null) cacheFiles.remove(PICTURE_CACHE).catch(() => undefined);
    // Copies of what was picked, photographed or cut for an upload. While somebody is signed in they may still be needed.
    if (userId === null) deleteLeftFiles().catch(() => undefined);
  }, [isSettled, userId]);

  return null;
}

/** Beside the camera's mark, and gone with it: a start has spared the files for its sake. */
const SPARED = 'spared';

/** Nobody can go on with them, but for a photo behind whose camera the system had closed the app, at the next start only. */
async function deleteFilesOfEarlierRun() {
  const marks = await cacheFiles.list(EXPECTED_PHOTO);
  if (marks.length > 0 && !marks.includes(SPARED)) {
    await cacheFiles.write(`${EXPECTED_PHOTO}/${SPARED}`, new Uint8Array([1]));
  } else {
    await cacheFiles.remove(EXPECTED_PHOTO);
    await deleteLeftFiles();
  }
}
