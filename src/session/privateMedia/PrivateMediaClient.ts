/*
 * Checks the user ID, file name and API path before a private file is requested, then has the file
 * store run the download. The store calls back for the bytes, so it knows of the download while it
 * runs and can reject it if the file is removed meanwhile. Removal goes to the same store under
 * the same user ID.
 */
import { type SessionDownload } from '../transport/nativeTransport';
import { type PrivateMediaFile, type PrivateMediaFileStore } from './PrivateMediaFileStore';
import {
  PrivateMediaError,
  validatePrivateMediaFileName,
  validatePrivateMediaPath,
  validatePrivateMediaUserId,
} from './privateMediaRules';

type PrivateMediaClientOptions = {
  authClient: { download: SessionDownload };
  storage: Pick<PrivateMediaFileStore, 'saveDownload' | 'removeFile' | 'clearUserFiles'>;
  userId: string;
};

/** Downloads one user's private files, which no HTTP cache may store. */
export class PrivateMediaClient {
  constructor(private readonly options: PrivateMediaClientOptions) {
    validatePrivateMediaUserId(options.userId);
  }

  async download({ fileName, path }: { fileName: string; path: string }): Promise<PrivateMediaFile> {
    const { authClient, storage, userId } = this.options;
    validatePrivateMediaFileName(fileName);
    const request = {
      path: validatePrivateMediaPath(path),
      method: 'GET',
      headers: { 'Cache-Control': 'no-store', Pragma: 'no-cache' },
    } as const;
    return storage.saveDownload(userId, fileName, async () => {
      const file = await authClient.download(request);
      // Thrown inside the callback, so the store doesn't start to write and an earlier file of
      // this name stays.
      if (file.bytes.length === 0) throw new PrivateMediaError('Private media response was empty');
      return file;
    });
  }

  removeFile(fileName: string): Promise<void> {
    return this.options.storage.removeFile(this.options.userId, fileName);
  }

  clearUserFiles(): Promise<void> {
    return this.options.storage.clearUserFiles(this.options.userId);
  }
}
