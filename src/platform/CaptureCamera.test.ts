import { renderHook } from '@testing-library/react-native';
import { Image } from 'react-native';
import { usePhotoOutput } from './CaptureCamera';
import { deleteFile } from './files';

// The library answers with a path, not a URI (HybridPhotoOutput.kt).
const mockOutput = { capturePhotoToFile: jest.fn(async () => ({ filePath: '/cache/VisionCamera_1.jpg' })) };
const uri = 'file:///cache/VisionCamera_1.jpg';

jest.mock('react-native-vision-camera', () => ({ usePhotoOutput: () => mockOutput }));
jest.mock('./files', () => ({ deleteFile: jest.fn() }));

const getSize = jest.spyOn(Image, 'getSize') as jest.Mock;
const takePhoto = () => renderHook(usePhotoOutput).result.current.takePhoto();

test('a photo comes with its address and its size', async () => {
  getSize.mockResolvedValueOnce({ width: 1280, height: 1920 });
  expect(await takePhoto()).toEqual({ uri, width: 1280, height: 1920 });
  expect(deleteFile).not.toHaveBeenCalled();
});

test('a photo that was not taken, or cannot be read, fails by its name and leaves no file', async () => {
  mockOutput.capturePhotoToFile.mockRejectedValueOnce(
    new Error('Photo Output is not yet attached to the CameraSession!'),
  );
  await expect(takePhoto()).rejects.toMatchObject({ name: 'PhotoCaptureError' });

  getSize.mockRejectedValueOnce(new Error('Unreadable'));
  await expect(takePhoto()).rejects.toMatchObject({ name: 'PhotoCaptureError' });
  expect(jest.mocked(deleteFile).mock.calls).toEqual([[uri]]);
});
