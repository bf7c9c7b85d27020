/*
 * Tests the phone's file functions on an in-memory file system, mainly through `cacheFiles`. They
 * cover replacing a file by moving a finished partial one over it, removing folders, deleting
 * temporary files by their names, and rejecting paths that could lead out of the folder.
 */
import { File } from 'expo-file-system';
import { moveAsync } from 'expo-file-system/legacy';
import { cacheFiles, deleteFile, deleteLeftFiles, readFile } from './files';

const move = jest.mocked(moveAsync);

// jest-expo mocks the file system in memory, but its legacy functions do nothing.
beforeEach(() => {
  // `overwrite` lets a second write to the same path replace the first, which `write` expects of
  // `moveAsync`.
  move.mockImplementation(({ from, to }) => new File(from).move(new File(to), { overwrite: true }));
});

test('a write replaces the whole file, and leaves the old one intact if it fails', async () => {
  const path = 'private/user%2Fone/photo.jpg';
  await cacheFiles.write(path, new Uint8Array([1, 2, 3]));
  const stored = await cacheFiles.write(path, new Uint8Array([4, 5]));
  expect(stored.byteSize).toBe(2);

  // Fails the move once, after the partial file has been written and before the old file is
  // replaced.
  move.mockRejectedValueOnce(new Error('No space left'));
  await expect(cacheFiles.write(path, new Uint8Array([6]))).rejects.toThrow('No space left');

  expect(await cacheFiles.find(path)).toEqual(stored);
  expect([...(await readFile(stored.uri))]).toEqual([4, 5]);
  // Also proves that the failed write left no `.partial` file behind.
  expect(await cacheFiles.list('private/user%2Fone')).toEqual(['photo.jpg']);
  expect(await cacheFiles.list('private')).toEqual(['user%2Fone']);
});

test('a folder is removed with its contents, and removing it again is no error', async () => {
  await cacheFiles.write('plans/a/1.pdf', new Uint8Array([1]));
  await cacheFiles.write('plans/b.pdf', new Uint8Array([1]));

  await cacheFiles.remove('plans/b.pdf');
  await cacheFiles.remove('plans/a');
  // The second removal finds neither a folder nor a file at this path.
  await cacheFiles.remove('plans/a');

  expect(await cacheFiles.list('plans')).toEqual([]);
  expect(await cacheFiles.find('plans/a/1.pdf')).toBeNull();
  expect(await cacheFiles.list('nowhere')).toEqual([]);
});

test('files left by the pickers and the camera can be deleted singly or together, and no others are', async () => {
  const kept = await cacheFiles.write('plans/a.pdf', new Uint8Array([1]));
  // The pattern matches the folder `ImagePicker`, which is deleted with its contents, whereas the
  // camera's photo lies directly in the cache and matches by its own name.
  const picked = await cacheFiles.write('ImagePicker/a.jpg', new Uint8Array([1]));
  const photo = await cacheFiles.write('VisionCamera_12.jpg', new Uint8Array([1]));

  await deleteFile(photo.uri);
  await deleteFile(photo.uri);
  expect(new File(photo.uri).exists).toBe(false);
  expect(new File(picked.uri).exists).toBe(true);

  await deleteLeftFiles();
  expect(new File(picked.uri).exists).toBe(false);
  expect(new File(kept.uri).exists).toBe(true);
});

// An empty name is rejected as well as dots: `private/` splits into `private` and an empty name,
// and `private//photo.jpg` has one in the middle.
test.each(['..', 'private/../../databases', '', 'private//photo.jpg', 'private/'])(
  'the unsafe path "%s" is rejected',
  async (path) => {
    await expect(cacheFiles.remove(path)).rejects.toThrow('Unsafe file path');
    await expect(cacheFiles.write(path, new Uint8Array([1]))).rejects.toThrow('Unsafe file path');
  },
);
