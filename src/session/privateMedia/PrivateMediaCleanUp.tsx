import { useEffect } from 'react';
import { EXPECTED_PHOTO } from '@/platform/expectedPhoto';
import { cacheFiles, deleteLeftFiles } from '@/platform/files';
import { useMobileAuth } from '../MobileAuthProvider';
import { clearOtherUsersPlanPdfs } from '../planPdfs/PlanPdfStore';
import { PrivateMediaFileStore } from './PrivateMediaFileStore';

/** Android's disk cache of all images loaded from the network, the profile photo included. */
const PICTURE_CACHE = 'image_cache';

/** Deletes private files when their user is no longer signed in. */
export function PrivateMediaCleanUp() {
  const { startupError, status, user } = useMobileAuth();
  // A failed start leaves the session stored, so its files must stay too.
  const isSettled = status !== 'loading' && !startupError;
  const userId = user?.id ?? null;

  useEffect(() => {
    deleteFilesOfEarlierRun().catch(() => undefined);
  }, []);

  useEffect(() => {
    if (!isSettled) return;
    // What can't be removed now is removed at the next start.
    new PrivateMediaFileStore().clearOtherUsersFiles(userId).catch(() => undefined);
    clearOtherUsersPlanPdfs(userId).catch(() => undefined);
    if (userId === null) cacheFiles.remove(PICTURE_CACHE).catch(() => undefined);
    // Copies of files that were picked, photographed or cropped for an upload, which a signed-in user may still need.
    if (userId === null) deleteLeftFiles().catch(() => undefined);
  }, [isSettled, userId]);

  return null;
}

/** A marker in the `EXPECTED_PHOTO` folder: an earlier start has already kept the files for that photo. */
const SPARED = 'spared';

/** Deletes leftover upload files, but one start spares them if the system had killed the app behind the camera. */
async function deleteFilesOfEarlierRun() {
  const marks = await cacheFiles.list(EXPECTED_PHOTO);
  if (marks.length > 0 && !marks.includes(SPARED)) {
    await cacheFiles.write(`${EXPECTED_PHOTO}/${SPARED}`, new Uint8Array([1]));
  } else {
    await cacheFiles.remove(EXPECTED_PHOTO);
    await deleteLeftFiles();
  }
}
