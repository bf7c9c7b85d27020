export type StoredFile = {
  /** For an image, `readFile` or `openUrl`. In a browser it expires with the page, so don't store it. */
  uri: string;
  byteSize: number;
};

/**
 * One of the app's private folders. Paths are relative to it, with "/" between the names; each name is stored exactly
 * as written, percent signs included.
 */
export type FileArea = {
  /** Creates missing folders, and replaces an existing file atomically. */
  write(path: string, bytes: Uint8Array): Promise<StoredFile>;
  find(path: string): Promise<StoredFile | null>;
  /** The names in a folder; empty if it doesn't exist. */
  list(folder: string): Promise<string[]>;
  /** Deletes a file, or a folder with its contents; does nothing if there is none. */
  remove(path: string): Promise<void>;
};
