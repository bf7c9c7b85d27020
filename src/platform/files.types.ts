export type StoredFile = {
  /** For a picture, `readFile` or the URL opener. In a browser it ends with the page, so it is asked for anew. */
  uri: string;
  byteSize: number;
};

/**
 * One of the app's own folders. A path names folders and file from there down, joined by "/"; each name is stored exactly
 * as written, percent signs included.
 */
export type FileArea = {
  /** Creates missing folders. A reader sees the file as it was before or whole, never a part of it. */
  write(path: string, bytes: Uint8Array): Promise<StoredFile>;
  find(path: string): Promise<StoredFile | null>;
  /** The names in a folder; none when it does not exist. */
  list(folder: string): Promise<string[]>;
  /** Removes a file, or a folder with all that it holds; nothing happens when there is none. */
  remove(path: string): Promise<void>;
};
