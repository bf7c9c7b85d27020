export type StoredFile = {
  /** For `Image`, `readFile` or `openUrl`. In a browser it expires with the page, so don't store it. */
  uri: string;
  byteSize: number;
};

/**
 * One of the app's private folders; paths such as "folder/file.jpg" are relative to it. Names are stored as written, so
 * "%2F" doesn't become "/".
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
