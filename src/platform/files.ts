import { Directory, File, Paths } from 'expo-file-system';
import { moveAsync } from 'expo-file-system/legacy';
import { pathNames } from './filePath';
import { type FileArea } from './files.types';
import { randomUuid } from './random';

export { type FileArea, type StoredFile } from './files.types';

/** The system may delete these files when the phone runs out of space. */
export const cacheFiles: FileArea = fileArea(() => Paths.cache);
export const documentFiles: FileArea = fileArea(() => Paths.document);

/** Reads any file by its URI, such as one from a picker or the camera. */
export function readFile(uri: string): Promise<Uint8Array> {
  return new File(uri).bytes();
}

/** Deletes a temporary file of a picker, the camera or the picture composer. Never rejects. */
export async function deleteFile(uri: string): Promise<void> {
  discard(new File(uri));
}

// The names that the pickers, the camera and the picture composer give their temporary files in the cache.
const LEFT_FILE = /^(ImagePicker|DocumentPicker|VisionCamera_.*|nitro_image_.*)$/;

/** Deletes all temporary files of the pickers, the camera and the picture composer. */
export async function deleteLeftFiles(): Promise<void> {
  for (const entry of Paths.cache.list()) if (LEFT_FILE.test(entry.name)) discard(entry);
}

function fileArea(root: () => Directory): FileArea {
  const fileAt = (path: string) => new File(root(), ...pathNames(path));
  const folderAt = (path: string) => new Directory(root(), ...pathNames(path));

  return {
    async write(path, bytes) {
      const target = fileAt(path);
      const folder = target.parentDirectory;
      folder.create({ intermediates: true, idempotent: true });
      const partial = new File(folder, `.${target.name}.${randomUuid()}.partial`);
      try {
        partial.write(bytes);
        // Replaces the target atomically; `File.move` would delete it before renaming.
        await moveAsync({ from: partial.uri, to: target.uri });
      } catch (error) {
        discard(partial);
        throw error;
      }
      return { uri: target.uri, byteSize: bytes.byteLength };
    },
    async find(path) {
      const file = fileAt(path);
      return file.exists ? { uri: file.uri, byteSize: file.size } : null;
    },
    async list(path) {
      const folder = folderAt(path);
      return folder.exists ? folder.list().map(({ name }) => name) : [];
    },
    async remove(path) {
      const folder = folderAt(path);
      if (folder.exists) return folder.delete();
      const file = fileAt(path);
      if (file.exists) file.delete();
    },
  };
}

function discard(file: File | Directory): void {
  try {
    if (file.exists) file.delete();
  } catch {
    // A leftover file does little harm. In the cache, the system deletes it when space runs out.
  }
}
