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
  // After a failed start the session is still stored, so its user's files must stay.
  const isSettled = status !== 'loading' && !startupError;
  const userId = user?.id ?? null;

  useEffect(() => {
    deleteFilesOfEarlierRun().catch(() => undefined);
  }, []);

  useEffect(() => {
    if (!isSettled) return;
    // Other users' files that can't be removed now are removed at the next start.
    new PrivateMediaFileStore().clearOtherUsersFiles(userId).catch(() => undefined);
    clearOtherUsersPlanPdfs(userId).catch(() => undefined);
    if (userId === null) cacheFiles.remove(PICTURE_CACHE).catch(() => undefined);
    // A signed-in user may still need the temporary copies of uploads.
    if (userId === null) deleteLeftFiles().catch(() => undefined);
  }, [isSettled, userId]);

  return null;
}

/** If a file with this name exists, the previous app start didn't delete the leftover upload files. */
const SPARED = 'spared';

/**
 * Deletes leftover upload files, but not at the first start after Android closed the app behind the camera: the new
 * photo may be among them.
 */
async function deleteFilesOfEarlierRun() {
  const marks = await cacheFiles.list(EXPECTED_PHOTO);
  if (marks.length > 0 && !marks.includes(SPARED)) {
    await cacheFiles.write(`${EXPECTED_PHOTO}/${SPARED}`, new Uint8Array([1]));
  } else {
    await cacheFiles.remove(EXPECTED_PHOTO);
    await deleteLeftFiles();
  }
}
