/*
 * Replaces the device's file system with one map from URI to bytes. The two file areas and the
 * files left by pickers or the camera share that map and differ only in the start of their URIs,
 * so `readFile` and `deleteFile` work on all of them. Folders don't exist as entries; they follow
 * from the URIs of the files in them.
 */
import { pathNames } from '../filePath';
import { type FileArea } from '../files.types';

export { type FileArea, type StoredFile } from '../files.types';

const LEFT_FILES = 'file:///left/';
const contents = new Map<string, Uint8Array>();

export const cacheFiles: FileArea = fileArea('file:///cache/');
export const documentFiles: FileArea = fileArea('file:///documents/');

export async function readFile(uri: string): Promise<Uint8Array> {
  const bytes = contents.get(uri);
  if (!bytes) throw new Error(`No file at ${uri}`);
  return bytes;
}

export async function deleteFile(uri: string): Promise<void> {
  contents.delete(uri);
}

/** Creates a temporary file, as a picker or the camera does, and returns its URI. */
export function leaveFile(name: string, bytes: Uint8Array): string {
  const uri = LEFT_FILES + name;
  contents.set(uri, bytes);
  return uri;
}

export async function deleteLeftFiles(): Promise<void> {
  // A map allows deleting entries while its keys are being iterated.
  for (const uri of contents.keys()) if (uri.startsWith(LEFT_FILES)) contents.delete(uri);
}

function fileArea(root: string): FileArea {
  // Each name is encoded separately, so the slashes between names remain separators.
  const uriOf = (path: string) => root + pathNames(path).map(encodeURIComponent).join('/');

  return {
    async write(path, bytes) {
      const uri = uriOf(path);
      // Stores a copy, so that the caller can reuse its array without changing the file.
      contents.set(uri, bytes.slice());
      return { uri, byteSize: bytes.byteLength };
    },
    async find(path) {
      const uri = uriOf(path);
      const bytes = contents.get(uri);
      return bytes ? { uri, byteSize: bytes.byteLength } : null;
    },
    async list(folder) {
      // The final slash keeps a folder "a" from matching files in "ab".
      const start = `${uriOf(folder)}/`;
      // Takes the first name below the folder: with "a/b.pdf", "a/c/d.pdf" and "a/c/e.pdf",
      // listing "a" gives "b.pdf" and "c", the latter once thanks to the set.
      const names = [...contents.keys()]
        .filter((uri) => uri.startsWith(start))
        .map((uri) => decodeURIComponent(uri.slice(start.length).split('/')[0] ?? ''));
      return [...new Set(names)];
    },
    async remove(path) {
      const uri = uriOf(path);
      // Removes a file, or a folder with everything below it; an unknown path changes nothing.
      for (const known of contents.keys()) if (known === uri || known.startsWith(`${uri}/`)) contents.delete(known);
    },
  };
}
