/*
 * Stores the app's files in the browser, in one root folder for each area, and hands them out as
 * object URLs. Each area remembers one URL per path, so that repeated calls of `find` don't create
 * new ones. `write` and `remove` revoke the URLs that they make outdated. The files outlive the
 * page, but the URLs don't.
 */
import { pathNames } from './filePath';
import { type FileArea, type StoredFile } from './files.types';

export { type FileArea, type StoredFile } from './files.types';

// Stored in the browser's origin private file system.
export const cacheFiles: FileArea = fileArea('korvanta-cache');
export const documentFiles: FileArea = fileArea('korvanta-documents');

/**
 * `fetch` also reads object URLs, but rejects once the URL has been revoked.
 */
export async function readFile(uri: string): Promise<Uint8Array> {
  const response = await fetch(uri);
  return new Uint8Array(await response.arrayBuffer());
}

/** Revoking a temporary file's object URL frees its memory. */
export async function deleteFile(uri: string): Promise<void> {
  URL.revokeObjectURL(uri);
}

/** Nothing to do: object URLs expire with the page. */
export async function deleteLeftFiles(): Promise<void> {}

function fileArea(rootName: string): FileArea {
  const addresses = new Map<string, string>();

  function forgetAddresses(path: string) {
    for (const [known, address] of addresses) {
      // The added slash spares neighbours: forgetting `plans/a` also forgets `plans/a/1.pdf`, but
      // not `plans/ab.pdf`.
      if (known !== path && !known.startsWith(`${path}/`)) continue;
      URL.revokeObjectURL(address);
      addresses.delete(known);
    }
  }

  function storedFile(path: string, file: File): StoredFile {
    // A remembered URL still points to the file as it was when the URL was created, so `write`
    // must forget it before calling this.
    const uri = addresses.get(path) ?? URL.createObjectURL(file);
    addresses.set(path, uri);
    return { uri, byteSize: file.size };
  }

  async function folderOf(names: string[], create: boolean): Promise<FileSystemDirectoryHandle> {
    let folder = await navigator.storage.getDirectory();
    // A handle opens only its direct children, so the path is walked one name at a time. Without
    // `create`, the first missing folder rejects.
    for (const name of [rootName, ...names]) folder = await folder.getDirectoryHandle(name, { create });
    return folder;
  }

  async function fileHandle(path: string, create: boolean): Promise<FileSystemFileHandle> {
    const names = pathNames(path);
    const folder = await folderOf(names.slice(0, -1), create);
    // `pathNames` returns at least one name or throws, so there is a last one.
    return folder.getFileHandle(names.at(-1)!, { create });
  }

  return {
    async write(path, bytes) {
      const handle = await fileHandle(path, true);
      // The browser writes to a temporary file and replaces the target on `close`.
      const stream = await handle.createWritable();
      await stream.write(bytes as Uint8Array<ArrayBuffer>);
      await stream.close();
      // Comes after `close`, so that a failed write leaves the old file's URL usable.
      forgetAddresses(path);
      return storedFile(path, await handle.getFile());
    },
    async find(path) {
      const handle = await nullIfMissing(fileHandle(path, false));
      const file = await handle?.getFile();
      // An empty file counts as missing: its first write is pending or has failed.
      return file?.size ? storedFile(path, file) : null;
    },
    async list(path) {
      const folder = await nullIfMissing(folderOf(pathNames(path), false));
      const names: string[] = [];
      if (folder) for await (const name of folder.keys()) names.push(name);
      return names;
    },
    async remove(path) {
      const names = pathNames(path);
      const folder = await nullIfMissing(folderOf(names.slice(0, -1), false));
      // Without `recursive`, a folder that still has contents could not be removed.
      if (folder) await nullIfMissing(folder.removeEntry(names.at(-1)!, { recursive: true }));
      forgetAddresses(path);
    },
  };
}

async function nullIfMissing<Found>(search: Promise<Found>): Promise<Found | null> {
  try {
    return await search;
  } catch (error) {
    // A `TypeMismatchError` means that the path leads to a file where a folder was wanted, or the
    // reverse, such as `list` on a file's path.
    const isMissing = error instanceof DOMException && ['NotFoundError', 'TypeMismatchError'].includes(error.name);
    if (isMissing) return null;
    throw error;
  }
}
