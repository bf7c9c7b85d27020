/*
 * Checks how `takePhoto` turns a camera file into a photo of fixed size and cleans up after
 * itself. The camera output, the composer and file deletion are mocks, so no image is processed:
 * the test takes the `draw` callback handed to `composeJpeg` and calls it with a camera size to
 * examine the layout it returns.
 */
import { renderHook } from '@testing-library/react-native';
import { usePhotoOutput } from './CaptureCamera';
import { deleteFile } from './files';
import { composeJpeg } from './pictureComposer';

// The library returns a path, not a URI (HybridPhotoOutput.kt).
const mockOutput = { capturePhotoToFile: jest.fn(async () => ({ filePath: '/cache/VisionCamera_1.jpg' })) };
const taken = 'file:///cache/VisionCamera_1.jpg';

jest.mock('react-native-vision-camera', () => ({ usePhotoOutput: () => mockOutput }));
jest.mock('./files', () => ({ deleteFile: jest.fn() }));
jest.mock('./pictureComposer', () => ({ composeJpeg: jest.fn(async () => 'file:///cache/nitro_image_1.jpg') }));

const takePhoto = () => renderHook(usePhotoOutput).result.current.takePhoto();

test.each([
  { shape: '3:4 photo is cut in width', camera: { width: 1440, height: 1920 }, drawn: { width: 1440, height: 1920 } },
  { shape: '9:16 photo is cut in height', camera: { width: 720, height: 1280 }, drawn: { width: 1280, height: 2276 } },
])('a $shape to match the preview, and the original file is deleted', async ({ camera, drawn }) => {
  expect(await takePhoto()).toEqual({ uri: 'file:///cache/nitro_image_1.jpg', width: 1280, height: 1920 });
  expect(jest.mocked(deleteFile).mock.calls).toEqual([[taken]]);

  const [uri, draw] = jest.mocked(composeJpeg).mock.calls[0]!;
  const { canvas, center, scale } = draw(camera);
  expect(uri).toBe(taken);
  expect({ canvas, center }).toEqual({ canvas: { width: 1280, height: 1920 }, center: { x: 640, y: 960 } });
  // The larger ratio wins: 720 × 1280 gives max(1280 / 720, 1920 / 1280) = 1.78, so the picture is
  // drawn 1280 × 2276 and loses 356 pixels of height.
  expect({ width: Math.round(camera.width * scale), height: Math.round(camera.height * scale) }).toEqual(drawn);
});

test("a photo that can't be taken or read fails with a PhotoCaptureError and leaves no file", async () => {
  mockOutput.capturePhotoToFile.mockRejectedValueOnce(
    new Error('Photo Output is not yet attached to the CameraSession!'),
  );
  await expect(takePhoto()).rejects.toMatchObject({ name: 'PhotoCaptureError' });

  jest.mocked(composeJpeg).mockRejectedValueOnce(new Error('Unreadable'));
  await expect(takePhoto()).rejects.toMatchObject({ name: 'PhotoCaptureError' });
  // One deletion for two failures: the failed capture gave no path to delete, the failed
  // composition did. The exact list relies on mock calls being cleared between tests.
  expect(jest.mocked(deleteFile).mock.calls).toEqual([[taken]]);
});
