import { cacheFiles } from '@/platform/files';
import { type DownloadedFile } from '../transport/downloadedFile';
import { validatePrivateMediaFileName, validatePrivateMediaUserId } from './privateMediaRules';

export const PRIVATE_MEDIA_DIRECTORY = 'korvanta-private-media';

export type PrivateMediaFile = {
  byteSize: number;
  contentType: string;
  fileName: string;
  /** For a picture or the URL opener. */
  uri: string;
  userId: string;
};

/** Keeps each user's body photos and laboratory documents in a folder of their own. */
export class PrivateMediaFileStore {
  /** Replaces an earlier file of that name; when it fails, the earlier one stays. */
  async save(userId: string, fileName: string, { bytes, contentType }: DownloadedFile): Promise<PrivateMediaFile> {
    const path = `${directoryOf(userId)}/${validatePrivateMediaFileName(fileName)}`;
    if (bytes.length === 0) throw new Error('Private media response was empty');
    const { uri, byteSize } = await cacheFiles.write(path, bytes);
    return { byteSize, contentType: contentType ?? 'application/octet-stream', fileName, uri, userId };
  }

  async clearUserFiles(userId: string): Promise<void> {
    await cacheFiles.remove(directoryOf(userId));
  }

  /** Removes the files of everyone but this user, or of everyone. */
  async clearFilesExceptOf(userId: string | null): Promise<void> {
    const kept = userId === null ? null : directoryNameOf(userId);
    const directories = await cacheFiles.list(PRIVATE_MEDIA_DIRECTORY);
    const leaving = directories.filter((name) => name !== kept);
    await Promise.all(leaving.map((name) => cacheFiles.remove(`${PRIVATE_MEDIA_DIRECTORY}/${name}`)));
  }
}

function directoryOf(userId: string): string {
  return `${PRIVATE_MEDIA_DIRECTORY}/${directoryNameOf(userId)}`;
}

function directoryNameOf(userId: string): string {
  return encodeURIComponent(validatePrivateMediaUserId(userId));
}
