/*
 * Tests how private files are downloaded, stored and removed, with a mocked download function and
 * a mocked sign-in state. The first half drives the client and the file store directly, including
 * removals that overtake a running download. The second half renders the clean-up component,
 * changes the shared sign-in state and checks which files are left. Mounting the component stands
 * for an app start, and re-rendering it for a change within the same run.
 */
import { render, waitFor } from '@testing-library/react-native';
import { EXPECTED_PHOTO } from '@/platform/expectedPhoto';
import { cacheFiles, readFile } from '@/platform/files';
import { leaveFile } from '@/platform/testing/files';
import { type AuthSnapshot } from '../MobileAuthSession';
import { PrivateMediaClient } from './PrivateMediaClient';
import { PrivateMediaCleanUp } from './PrivateMediaCleanUp';
import { PRIVATE_MEDIA_DIRECTORY, PrivateMediaFileStore } from './PrivateMediaFileStore';

/**
 * Tests change this object in place, because the mocked hook returns the same one at each render.
 * Jest moves `jest.mock` above the imports and lets its factory use outer variables only if their
 * names start with `mock`.
 */
const mockAuth: Partial<AuthSnapshot> = {};
jest.mock('../MobileAuthProvider', () => ({ useMobileAuth: () => mockAuth }));

const storage = new PrivateMediaFileStore();
const photo = { bytes: new Uint8Array([1, 2, 3]), contentType: 'image/jpeg', filename: null };

/**
 * The slash in the default user ID checks the encoding: unencoded, `user/1` would make two nested
 * folders instead of `user%2F1`.
 */
function createClient(userId = 'user/1', file = photo) {
  const download = jest.fn().mockResolvedValue(file);
  return { download, client: new PrivateMediaClient({ authClient: { download }, storage, userId }) };
}

// Stored files outlive a test, so the folders of all users are removed before the next one.
beforeEach(() => storage.clearOtherUsersFiles(null));

test('a download bypasses HTTP caches and is stored in the folder of its user', async () => {
  const { client, download } = createClient();
  const stored = await client.download({ fileName: 'lab-12.pdf', path: ' /api/v1/labs/12 ' });

  expect(download).toHaveBeenCalledWith({
    path: '/api/v1/labs/12',
    method: 'GET',
    headers: { 'Cache-Control': 'no-store', Pragma: 'no-cache' },
  });
  expect(stored).toMatchObject({ byteSize: 3, contentType: 'image/jpeg', fileName: 'lab-12.pdf', userId: 'user/1' });
  expect([...(await readFile(stored.uri))]).toEqual([1, 2, 3]);
  expect(await cacheFiles.list(PRIVATE_MEDIA_DIRECTORY)).toEqual(['user%2F1']);

  await client.clearUserFiles();
  expect(await cacheFiles.list(PRIVATE_MEDIA_DIRECTORY)).toEqual([]);
});

test.each(['', '.', '..', 'a\nb', 'u'.repeat(201)])('the user ID %j is rejected', async (userId) => {
  const refusal = { code: 'INVALID_PRIVATE_MEDIA', message: 'A valid private media user id is required' };
  // The client's constructor throws at once, while the async methods of the store check the ID
  // themselves and reject.
  expect(() => createClient(userId)).toThrow(expect.objectContaining(refusal));
  await expect(storage.save(userId, 'photo.jpg', photo)).rejects.toMatchObject(refusal);
  await expect(storage.clearUserFiles(userId)).rejects.toMatchObject(refusal);
});

test.each([
  { fileName: '.hidden', path: '/a', message: 'Private media filenames must be safe and non-empty' },
  { fileName: 'a/b.jpg', path: '/a', message: 'Private media filenames must be safe and non-empty' },
  { fileName: 'f'.repeat(161), path: '/a', message: 'Private media filenames must be safe and non-empty' },
  { fileName: 'a.jpg', path: 'api/v1/a', message: 'A private media API path is required' },
  { fileName: 'a.jpg', path: '  ', message: 'A private media API path is required' },
])('downloading "$path" as "$fileName" fails without a request', async ({ message, ...file }) => {
  const { client, download } = createClient();
  await expect(client.download(file)).rejects.toMatchObject({ code: 'INVALID_PRIVATE_MEDIA', message });
  expect(download).not.toHaveBeenCalled();
});

test('an empty response fails the download and keeps the earlier file', async () => {
  const stored = await createClient().client.download({ fileName: 'a.jpg', path: '/a' });
  // A second client for the same user and file name, so a wrongly saved empty response would
  // replace the three bytes stored above.
  const { client } = createClient('user/1', { ...photo, bytes: new Uint8Array() });
  await expect(client.download({ fileName: 'a.jpg', path: '/a' })).rejects.toThrow('Private media response was empty');
  expect(await readFile(stored.uri)).toHaveLength(3);
});

test.each([
  { what: 'the file', remove: () => storage.removeFile('user/1', 'a.jpg'), stays: ['b.jpg'] },
  { what: 'the user’s folder', remove: () => storage.clearUserFiles('user/1'), stays: [] },
  { what: 'every user’s folder', remove: () => storage.clearOtherUsersFiles(null), stays: [] },
])('a running download is not stored once $what has been removed', async ({ remove, stays }) => {
  const { client, download } = createClient();
  await client.download({ fileName: 'a.jpg', path: '/a' });
  await client.download({ fileName: 'b.jpg', path: '/b' });
  let arrive = (_file: typeof photo) => {};
  // Only the next request waits for `arrive`; the one at the end of the test gets the photo at
  // once again. The promise runs its callback immediately, so `arrive` is set before it is called.
  download.mockReturnValueOnce(new Promise((resolve) => (arrive = resolve)));

  // Not awaited: the call runs up to the pending request, so the store has already registered the
  // download when `remove` marks it as unwanted. Once the photo arrives, the store throws before
  // writing it.
  const late = client.download({ fileName: 'a.jpg', path: '/a' });
  await remove();
  arrive(photo);

  await expect(late).rejects.toThrow('removed while it was downloaded');
  expect(await cacheFiles.list(`${PRIVATE_MEDIA_DIRECTORY}/user%2F1`)).toEqual(stays);
  // The mark belongs to that one download, so a new download of the same name is stored normally.
  await client.download({ fileName: 'a.jpg', path: '/a' });
  expect(await cacheFiles.list(`${PRIVATE_MEDIA_DIRECTORY}/user%2F1`)).toContain('a.jpg');
});

test.each<{ when: string; snapshot: Partial<AuthSnapshot>; left: string[] }>([
  { when: 'the session is still being restored', snapshot: { status: 'loading' }, left: ['first', 'second'] },
  {
    when: 'the session could not be restored offline',
    snapshot: { status: 'signed_out', startupError: true },
    left: ['first', 'second'],
  },
  { when: 'the first user is signed in', snapshot: { status: 'signed_in', user: user('first') }, left: ['first'] },
  { when: 'nobody is signed in', snapshot: { status: 'signed_out' }, left: [] },
])('$left.length of 2 users keep their private files when $when', async ({ snapshot, left }) => {
  await storage.save('first', 'photo.jpg', photo);
  await storage.save('second', 'photo.jpg', photo);
  // The defaults come first, so that a user or an error from an earlier case doesn't remain when
  // the snapshot leaves it out.
  Object.assign(mockAuth, { user: null, startupError: false }, snapshot);

  render(<PrivateMediaCleanUp />);
  // Gives the effects time to delete files. Without this pause, `waitFor` would succeed at its
  // first check in the cases where both folders must stay, even if they were deleted a moment
  // later.
  await new Promise(setImmediate);

  await waitFor(async () => expect(await cacheFiles.list(PRIVATE_MEDIA_DIRECTORY)).toEqual(left));
});

test('a photo survives exactly one restart if the app was closed while the camera was open', async () => {
  const photographed = leaveFile('photographed.jpg', photo.bytes);
  // Marks that a photo was expected. The first start finds this mark without `spared`, adds
  // `spared` and deletes nothing.
  await cacheFiles.write(`${EXPECTED_PHOTO}/meal`, new Uint8Array([1]));
  Object.assign(mockAuth, { startupError: false, status: 'signed_in', user: user('first') });
  render(<PrivateMediaCleanUp />);
  await new Promise(setImmediate);
  expect(await readFile(photographed)).toHaveLength(3);
  expect(await cacheFiles.find(`${EXPECTED_PHOTO}/meal`)).not.toBeNull();

  // A new mount runs the start effect again. It now finds `spared`, so it removes the marks
  // together with the leftover photo.
  render(<PrivateMediaCleanUp />);
  await new Promise(setImmediate);
  await expect(readFile(photographed)).rejects.toThrow();
  expect(await cacheFiles.list(EXPECTED_PHOTO)).toEqual([]);
});

test('copies of picked files are deleted at the next start and at sign-out, but not on re-render', async () => {
  const isThere = (uri: string) =>
    readFile(uri).then(
      () => true,
      () => false,
    );
  // Left before the component mounts, so it counts as a leftover. As a user is signed in, only the
  // start effect can delete it.
  const ofEarlierRun = leaveFile('earlier.jpg', photo.bytes);
  Object.assign(mockAuth, { startupError: false, status: 'signed_in', user: user('first') });
  const app = render(<PrivateMediaCleanUp />);
  await waitFor(async () => expect(await isThere(ofEarlierRun)).toBe(false));

  // Left after the start clean-up has finished. The re-render keeps the same user ID, so no effect
  // runs again until the sign-out below changes it to null.
  const picked = leaveFile('picked.jpg', photo.bytes);
  app.rerender(<PrivateMediaCleanUp />);
  await new Promise(setImmediate);
  expect(await isThere(picked)).toBe(true);
  Object.assign(mockAuth, { status: 'signed_out', user: null });
  app.rerender(<PrivateMediaCleanUp />);
  await waitFor(async () => expect(await isThere(picked)).toBe(false));
});

test('the image cache is deleted at sign-out', async () => {
  await cacheFiles.write('image_cache/photo.cnt', photo.bytes);
  Object.assign(mockAuth, { startupError: false, status: 'signed_in', user: user('first') });
  const app = render(<PrivateMediaCleanUp />);
  await new Promise(setImmediate);
  // Shows that the start and a signed-in user leave the cache alone, so the later deletion comes
  // from the sign-out.
  expect(await cacheFiles.list('image_cache')).toHaveLength(1);
  Object.assign(mockAuth, { status: 'signed_out', user: null });
  app.rerender(<PrivateMediaCleanUp />);
  await waitFor(async () => expect(await cacheFiles.list('image_cache')).toEqual([]));
});

/**
 * A function declaration, because the table of cases above already calls it while the module
 * loads. The clean-up reads only `id`; the other fields complete the type.
 */
function user(id: string) {
  return { id, email: null, phone_number: null, is_admin: false, profile_photo_url: null };
}
