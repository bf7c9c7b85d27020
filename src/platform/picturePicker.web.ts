/*
 * Lets the user choose a picture file or take a webcam photo in the browser, and turns either into
 * the same record of URI, size, type, name and orientation. Both paths end in `pickedPicture`. A
 * file is decoded first, to learn its size and, if asked, to let the user crop it; a photo is cut
 * from the playing video. Cancelling gives null on both paths, and the decoded bitmap and the
 * webcam stream are released however the work ends.
 */
import { cutOut } from './canvas';
import { exifOrientation } from './exifOrientation';
import { chooseFile } from './fileInput';
import { askInDialog, element } from './pageDialog';
import { type PickedPicture, type PicturePicker } from './picturePicker.types';
import { cropToSquare } from './squareCropping';
import { closeWebcam, openWebcam, wholePicture } from './webcam';

export { type PickedPicture } from './picturePicker.types';

export const picturePicker: PicturePicker = {
  async pick({ cropsToSquare = false } = {}) {
    const file = await chooseFile(['image/*']);
    if (!file) return null;
    const picture = await createImageBitmap(file).catch(() => null);
    // A size of 0 × 0 tells the screen that the browser can't decode the file.
    if (!picture) return pickedPicture(file, { width: 0, height: 0 }, file.name);
    try {
      if (!cropsToSquare) return await pickedPicture(file, picture, file.name);
      // Waiting here keeps the bitmap open while the crop dialog draws from it; `finally` closes
      // it only afterwards.
      const square = await cropToSquare(picture, file.type);
      return square && (await pickedPicture(square, await sizeOf(square), file.name));
    } finally {
      picture.close();
    }
  },
  async photograph() {
    // Opened before the `try`, because there is no stream to close if this fails. Only a refusal
    // gets the new message, with the browser's error as its cause; other errors pass unchanged.
    const stream = await openWebcam('back').catch((error: unknown) => {
      const isRefused = error instanceof DOMException && error.name === 'NotAllowedError';
      throw isRefused ? new Error('Camera permission denied', { cause: error }) : error;
    });
    const video = element('video', 'width:100%;max-height:60dvh;border-radius:16px;background:#020607');
    // Browsers let a muted video start without a gesture, and `playsInline` keeps Safari on
    // iPhones from switching to full screen.
    Object.assign(video, { srcObject: stream, muted: true, playsInline: true });
    try {
      await video.play();
      const photo = await askInDialog({
        title: 'عکس تازه',
        content: [video],
        confirm: { label: 'گرفتن عکس', answer: () => cutOut(video, wholePicture(video), 'image/jpeg') },
        cancel: 'انصراف',
      });
      return photo && (await pickedPicture(photo, await sizeOf(photo), null));
    } finally {
      closeWebcam(stream);
    }
  },
  // If the page closes during `photograph`, the photo is lost.
  takeInterrupted: async () => null,
};

async function sizeOf(picture: Blob): Promise<{ width: number; height: number }> {
  const bitmap = await createImageBitmap(picture);
  // The size is read before closing, because a closed bitmap reports 0 × 0.
  const { width, height } = bitmap;
  bitmap.close();
  return { width, height };
}

async function pickedPicture(
  file: Blob,
  { width, height }: { width: number; height: number },
  fileName: string | null,
): Promise<PickedPicture> {
  // Only the first 131,072 bytes are read for the orientation, so a large photo isn't loaded
  // whole; a shorter file is read to its end.
  const orientation = exifOrientation(new Uint8Array(await file.slice(0, 0x20000).arrayBuffer()));
  return { uri: URL.createObjectURL(file), width, height, mimeType: file.type || null, fileName, orientation };
}
