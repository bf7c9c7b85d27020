import { Directory, File, Paths } from 'expo-file-system';
import { moveAsync } from 'expo-file-system/legacy';
import { pathNames } from './filePath';
import { type FileArea } from './files.types';
import { randomUuid } from './random';

export { type FileArea, type StoredFile } from './files.types';

/** The system may empty it when the phone runs out of space. */
export const cacheFiles: FileArea = fileArea(() => Paths.cache);
export const documentFiles: FileArea = fileArea(() => Paths.document);

/** Reads any file that the app was given a URI for, from a picker or the camera for instance. */
export function readFile(uri: string): Promise<Uint8Array> {
  return new File(uri).bytes();
}

/** Removes a file that a picker, the camera or the picture composer left; never fails, and one that is gone is no error. */
export async function deleteFile(uri: string): Promise<void> {
  discard(new File(uri));
}

// The image and the document picker, the camera and the picture composer leave their files in the cache under these names.
const LEFT_FILE = /^(ImagePicker|DocumentPicker|VisionCamera_.*|nitro_image_.*)$/;

/** Removes every file that a picker, the camera or the picture composer has left. */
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
        // File.move would delete the target before it renames; this one replaces it in a single step.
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
    // Nobody sees the leftover, and the system clears it away when space runs out.
  }
}
