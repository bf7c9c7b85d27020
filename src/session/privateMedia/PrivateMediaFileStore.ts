import { cacheFiles } from '@/platform/files';
import { type DownloadedFile } from '../transport/downloadedFile';
import { validatePrivateMediaFileName, validatePrivateMediaUserId } from './privateMediaRules';

export const PRIVATE_MEDIA_DIRECTORY = 'korvanta-private-media';

export type PrivateMediaFile = {
  byteSize: number;
  contentType: string;
  fileName: string;
  /** Can be shown as an image or passed to `openUrl`. */
  uri: string;
  userId: string;
};

type Arrival = { path: string; isUnwanted: boolean };

// The running downloads. They are shared, because several stores exist at the same time.
const arrivals = new Set<Arrival>();

/** Stores each user's body photos and laboratory documents in a separate folder. */
export class PrivateMediaFileStore {
  /** Replaces an earlier file of that name. If saving fails, the earlier one stays. */
  async save(userId: string, fileName: string, { bytes, contentType }: DownloadedFile): Promise<PrivateMediaFile> {
    const path = `${directoryOf(userId)}/${validatePrivateMediaFileName(fileName)}`;
    if (bytes.length === 0) throw new Error('Private media response was empty');
    const { uri, byteSize } = await cacheFiles.write(path, bytes);
    return { byteSize, contentType: contentType ?? 'application/octet-stream', fileName, uri, userId };
  }

  /** Downloads and saves a file; rejects if the file is removed during the download. */
  async saveDownload(
    userId: string,
    fileName: string,
    download: () => Promise<DownloadedFile>,
  ): Promise<PrivateMediaFile> {
    const path = `${directoryOf(userId)}/${validatePrivateMediaFileName(fileName)}`;
    const arrival: Arrival = { path, isUnwanted: false };
    const stopIfUnwanted = () => {
      if (arrival.isUnwanted) throw new Error('Private media was removed while it was downloaded');
    };
    arrivals.add(arrival);
    try {
      const file = await download();
      stopIfUnwanted();
      const saved = await this.save(userId, fileName, file);
      if (arrival.isUnwanted) await cacheFiles.remove(path);
      stopIfUnwanted();
      return saved;
    } finally {
      arrivals.delete(arrival);
    }
  }

  /** A missing file is no error. */
  async removeFile(userId: string, fileName: string): Promise<void> {
    const path = `${directoryOf(userId)}/${validatePrivateMediaFileName(fileName)}`;
    refuseArrivals((arriving) => arriving === path);
    await cacheFiles.remove(path);
  }

  async clearUserFiles(userId: string): Promise<void> {
    const directory = directoryOf(userId);
    refuseArrivals((arriving) => arriving.startsWith(`${directory}/`));
    await cacheFiles.remove(directory);
  }

  /** Removes the files of every user except `userId`; null removes them all. */
  async clearOtherUsersFiles(userId: string | null): Promise<void> {
    const kept = userId === null ? null : directoryNameOf(userId);
    refuseArrivals((arriving) => kept === null || !arriving.startsWith(`${PRIVATE_MEDIA_DIRECTORY}/${kept}/`));
    const directories = await cacheFiles.list(PRIVATE_MEDIA_DIRECTORY);
    const leaving = directories.filter((name) => name !== kept);
    await Promise.all(leaving.map((name) => cacheFiles.remove(`${PRIVATE_MEDIA_DIRECTORY}/${name}`)));
  }
}

function refuseArrivals(isRemoved: (path: string) => boolean): void {
  for (const arrival of arrivals) arrival.isUnwanted ||= isRemoved(arrival.path);
}

function directoryOf(userId: string): string {
  return `${PRIVATE_MEDIA_DIRECTORY}/${directoryNameOf(userId)}`;
}

function directoryNameOf(userId: string): string {
  return encodeURIComponent(validatePrivateMediaUserId(userId));
}
