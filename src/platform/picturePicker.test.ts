import { getPendingResultAsync, launchCameraAsync, launchImageLibraryAsync } from 'expo-image-picker';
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

test('a photo taken while the app was closed behind the camera goes once, and only to who had asked for it', async () => {
  jest.mocked(getPendingResultAsync).mockResolvedValue(chosen());
  jest.mocked(launchCameraAsync).mockReturnValueOnce(new Promise(() => {})); // the app ends here
  void picturePicker.photograph('meal of first/1');
  await new Promise(setImmediate);

  expect(await picturePicker.takeInterrupted('meal of second')).toBeNull();
  expect(await picturePicker.takeInterrupted('meal of first/1')).toMatchObject({ uri: 'file:///picked.jpg' });
  expect(await picturePicker.takeInterrupted('meal of first/1')).toBeNull();

  jest.mocked(launchCameraAsync).mockResolvedValueOnce({ canceled: true, assets: null });
  expect(await picturePicker.photograph('meal of second')).toBeNull();
  expect(await picturePicker.takeInterrupted('meal of second')).toBeNull();
});
