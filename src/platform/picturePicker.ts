import {
  getPendingResultAsync,
  type ImagePickerAsset,
  launchCameraAsync,
  launchImageLibraryAsync,
  requestCameraPermissionsAsync,
} from 'expo-image-picker';
import { Image } from 'react-native';
import { EXPECTED_PHOTO } from './expectedPhoto';
import { cacheFiles, readFile } from './files';
import { type PickedPicture, type PicturePicker } from './picturePicker.types';

export { type PickedPicture } from './picturePicker.types';

/** The cache folder where the library keeps camera photos and copies of picked files. */
const PICKER_FOLDER = 'ImagePicker';

export const picturePicker: PicturePicker = {
  async pick({ cropsToSquare = false } = {}) {
    // Keeps `takeInterrupted` from returning the picked picture as a camera photo.
    await cacheFiles.remove(EXPECTED_PHOTO);
    const { assets } = await launchImageLibraryAsync({
      mediaTypes: ['images'],
      exif: true,
      allowsEditing: cropsToSquare,
      // Cropping encodes the picture again; at full quality the result would often be larger than the original.
      ...(cropsToSquare && { aspect: [1, 1], quality: 0.8 }),
    });
    return pickedPicture(assets);
  },
  async photograph(purpose) {
    const { granted } = await requestCameraPermissionsAsync();
    if (!granted) throw new Error('Camera permission denied');
    await cacheFiles.remove(EXPECTED_PHOTO);
    const known = JSON.stringify(await cacheFiles.list(PICKER_FOLDER));
    await cacheFiles.write(expectationOf(purpose), new TextEncoder().encode(known));
    try {
      const { assets } = await launchCameraAsync({ mediaTypes: ['images'], exif: true });
      return pickedPicture(assets);
    } finally {
      await cacheFiles.remove(EXPECTED_PHOTO);
    }
  },
  async takeInterrupted(purpose) {
    const expectation = await cacheFiles.find(expectationOf(purpose));
    if (!expectation) return null;
    const known = String.fromCharCode(...(await readFile(expectation.uri)));
    await cacheFiles.remove(EXPECTED_PHOTO);
    const result = await getPendingResultAsync();
    return pickedPicture(result && 'assets' in result ? result.assets : await photosBeyond(known));
  },
};

/**
 * Finds the photo that the library loses if Android closes the whole app while the camera is open. `known` lists the
 * files that were in `PICKER_FOLDER` before the camera opened.
 */
async function photosBeyond(known: string): Promise<ImagePickerAsset[]> {
  for (const name of await cacheFiles.list(PICKER_FOLDER)) {
    const file = await cacheFiles.find(`${PICKER_FOLDER}/${name}`);
    // The file is empty if no photo was taken.
    if (file?.byteSize && !known.includes(name)) return [{ uri: file.uri, ...(await Image.getSize(file.uri)) }];
  }
  return [];
}

function expectationOf(purpose: string): string {
  return `${EXPECTED_PHOTO}/${encodeURIComponent(purpose)}`;
}

function pickedPicture(assets: ImagePickerAsset[] | null): PickedPicture | null {
  const asset = assets?.[0];
  if (!asset) return null;
  const { uri, width, height, mimeType = null, fileName = null, exif } = asset;
  const orientation: unknown = exif?.Orientation;
  // Android reports 0 for a file without an orientation.
  const isKnown = typeof orientation === 'number' && orientation >= 1 && orientation <= 8;
  return { uri, width, height, mimeType, fileName, orientation: isKnown ? orientation : null };
}
