import {
  getPendingResultAsync,
  type ImagePickerAsset,
  launchCameraAsync,
  launchImageLibraryAsync,
  requestCameraPermissionsAsync,
} from 'expo-image-picker';
import { EXPECTED_PHOTO } from './expectedPhoto';
import { cacheFiles } from './files';
import { type PickedPicture, type PicturePicker } from './picturePicker.types';

export { type PickedPicture } from './picturePicker.types';

export const picturePicker: PicturePicker = {
  async pick({ cropsToSquare = false } = {}) {
    const { assets } = await launchImageLibraryAsync({
      mediaTypes: ['images'],
      exif: true,
      allowsEditing: cropsToSquare,
      // A cut is encoded anew; at full quality it would often be larger than the picture it comes from.
      ...(cropsToSquare && { aspect: [1, 1], quality: 0.8 }),
    });
    return pickedPicture(assets);
  },
  async photograph(purpose) {
    const { granted } = await requestCameraPermissionsAsync();
    if (!granted) throw new Error('Camera permission denied');
    await cacheFiles.remove(EXPECTED_PHOTO);
    await cacheFiles.write(expectationOf(purpose), new Uint8Array([1]));
    try {
      const { assets } = await launchCameraAsync({ mediaTypes: ['images'], exif: true });
      return pickedPicture(assets);
    } finally {
      await cacheFiles.remove(EXPECTED_PHOTO);
    }
  },
  async takeInterrupted(purpose) {
    if (!(await cacheFiles.find(expectationOf(purpose)))) return null;
    await cacheFiles.remove(EXPECTED_PHOTO);
    const result = await getPendingResultAsync();
    return result && 'assets' in result ? pickedPicture(result.assets) : null;
  },
};

function expectationOf(purpose: string): string {
  return `${EXPECTED_PHOTO}/${encodeURIComponent(purpose)}`;
}

function pickedPicture(assets: ImagePickerAsset[] | null): PickedPicture | null {
  const asset = assets?.[0];
  if (!asset) return null;
  const { uri, width, height, mimeType = null, fileName = null, exif } = asset;
  const orientation: unknown = exif?.Orientation;
  // Android says 0 for every file that names none.
  const isKnown = typeof orientation === 'number' && orientation >= 1 && orientation <= 8;
  return { uri, width, height, mimeType, fileName, orientation: isKnown ? orientation : null };
}
