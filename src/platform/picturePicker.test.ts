/*
 * Exercises the picker with a mocked image library and test files. To imitate an app that dies
 * while the camera is open, the tests start `photograph` with a camera that never answers, then
 * ask `takeInterrupted` for the photo.
 */
import { getPendingResultAsync, launchCameraAsync, launchImageLibraryAsync } from 'expo-image-picker';
import { Image } from 'react-native';
import { cacheFiles } from './files';
import { picturePicker } from './picturePicker';

jest.mock('./files', () => jest.requireActual('./testing/files'));
jest.mock('expo-image-picker', () => ({
  requestCameraPermissionsAsync: jest.fn(async () => ({ granted: true })),
  launchCameraAsync: jest.fn(),
  launchImageLibraryAsync: jest.fn(),
  getPendingResultAsync: jest.fn(),
}));

const chosen = (exif?: object) => ({
  canceled: false as const,
  assets: [{ uri: 'file:///picked.jpg', width: 300, height: 400, mimeType: 'image/jpeg', exif }],
});

test.each([
  { exif: { Orientation: 6 }, orientation: 6 },
  { exif: { Orientation: 0 }, orientation: null },
  { exif: undefined, orientation: null },
])('EXIF data $exif gives the orientation $orientation', async ({ exif, orientation }) => {
  jest.mocked(launchImageLibraryAsync).mockResolvedValueOnce(chosen(exif));
  expect(await picturePicker.pick()).toMatchObject({ width: 300, height: 400, orientation });
});

test('a photo taken while the app was closed is returned once, and only for its own purpose', async () => {
  // Stays in force for the whole test, so the nulls below come from the missing expectation file,
  // not from a missing result.
  jest.mocked(getPendingResultAsync).mockResolvedValue(chosen());
  jest.mocked(launchCameraAsync).mockReturnValueOnce(new Promise(() => {})); // the system kills the app here
  // Never settles, so its `finally` doesn't remove the expectation file. The slash checks that the
  // purpose is encoded before it becomes a file name.
  void picturePicker.photograph('meal of first/1');
  // Lets the permission and file steps finish, so that the expectation is written before it is
  // looked up.
  await new Promise(setImmediate);

  // Asking for another purpose must not use up the expectation of the first.
  expect(await picturePicker.takeInterrupted('meal of second')).toBeNull();
  expect(await picturePicker.takeInterrupted('meal of first/1')).toMatchObject({ uri: 'file:///picked.jpg' });
  expect(await picturePicker.takeInterrupted('meal of first/1')).toBeNull();

  jest.mocked(launchCameraAsync).mockResolvedValueOnce({ canceled: true, assets: null });
  expect(await picturePicker.photograph('meal of second')).toBeNull();
  // A cancelled camera returned normally, so `photograph` has removed its expectation.
  expect(await picturePicker.takeInterrupted('meal of second')).toBeNull();
});

const leavePhoto = (byteSize: number) => cacheFiles.write('ImagePicker/new.jpeg', new Uint8Array(byteSize));

test.each([
  { event: 'a photo was taken', leave: () => leavePhoto(3), isThere: true },
  { event: 'none was taken', leave: () => leavePhoto(0), isThere: false },
  {
    event: 'another picture was picked since',
    async leave() {
      await leavePhoto(3);
      jest.mocked(launchImageLibraryAsync).mockResolvedValueOnce(chosen());
      // Picking removes the expectation, so the new file is not returned although it has three
      // bytes.
      await picturePicker.pick();
    },
    isThere: false,
  },
])('a camera photo is found after the whole app was closed and $event: $isThere', async (row) => {
  (jest.spyOn(Image, 'getSize') as jest.Mock).mockResolvedValue({ width: 300, height: 400 });
  await cacheFiles.remove('ImagePicker');
  // Already there before the camera opens, so it must never be taken for the new photo.
  await cacheFiles.write('ImagePicker/old.jpeg', new Uint8Array(3));
  // Without a pending result, `takeInterrupted` has to search the picker's folder.
  jest.mocked(getPendingResultAsync).mockResolvedValue(null);
  jest.mocked(launchCameraAsync).mockReturnValueOnce(new Promise(() => {})); // the system kills the app here
  void picturePicker.photograph('meal');
  await new Promise(setImmediate);

  await row.leave();
  const photo = await picturePicker.takeInterrupted('meal');
  expect(photo?.uri).toBe(row.isThere ? 'file:///cache/ImagePicker/new.jpeg' : undefined);
});
