/*
 * Replaces the picture picker with mocks that act as if the user had cancelled, and builds picked
 * pictures whose bytes lie in the mocked file system.
 */
import { type PickedPicture, type PicturePicker } from '../picturePicker.types';
import { leaveFile } from './files';

export { type PickedPicture } from '../picturePicker.types';

/** Resolves to null by default. Override: `jest.mocked(picturePicker.pick).mockResolvedValueOnce(pickedPicture())`. */
export const picturePicker: PicturePicker = {
  pick: jest.fn(async () => null),
  photograph: jest.fn(async () => null),
  takeInterrupted: jest.fn(async () => null),
};

/** A picked picture whose bytes the mocked `readFile` returns. */
export function pickedPicture({ bytes = new Uint8Array([1]), ...picture }: PictureForTest = {}): PickedPicture {
  // The file needs a name even if a test passes null, which the spread below still puts in the
  // result. Pictures with the same name share a URI, so the later bytes replace the earlier ones.
  const fileName = picture.fileName ?? 'picture.jpg';
  return {
    uri: leaveFile(fileName, bytes),
    width: 600,
    height: 600,
    mimeType: 'image/jpeg',
    fileName,
    orientation: null,
    ...picture,
  };
}

type PictureForTest = Partial<PickedPicture> & { bytes?: Uint8Array };
