import { type Image, Images } from 'react-native-nitro-image';
import { exifOrientation } from './exifOrientation';
import { filePathToUri } from './filePath';
import { readFile } from './files';
import { type ComposeJpeg } from './pictureComposer.types';

export { type PictureDrawing, type PictureSize } from './pictureComposer.types';

/** By EXIF orientation: whether to mirror the file's pixels, and how far to rotate them clockwise afterwards. */
const UPRIGHT = [
  { mirrored: false, degrees: 0 },
  { mirrored: false, degrees: 0 },
  { mirrored: true, degrees: 0 },
  { mirrored: false, degrees: 180 },
  { mirrored: true, degrees: 180 },
  { mirrored: true, degrees: 270 },
  { mirrored: false, degrees: 90 },
  { mirrored: true, degrees: 90 },
  { mirrored: false, degrees: 270 },
] as const;

export const composeJpeg: ComposeJpeg = async (uri, draw) => {
  const path = localPath(uri);
  const { mirrored, degrees } = UPRIGHT[exifOrientation(await readFile(uri)) ?? 1]!;
  const images: Image[] = [];
  const keep = (image: Image) => {
    images.push(image);
    return image;
  };
  try {
    const loaded = keep(await Images.loadFromFileAsync(path));
    const { width, height } = loaded;
    const drawing = draw(degrees % 180 === 0 ? { width, height } : { width: height, height: width });

    // Resizes first, so that the next steps work on a smaller picture. `renderIntoAsync` could resize it too, but
    // wouldn't smooth it.
    const scaled = keep(await loaded.resizeAsync(pixels(width * drawing.scale), pixels(height * drawing.scale)));
    const unmirrored = mirrored ? keep(await scaled.mirrorHorizontallyAsync()) : scaled;
    const rotation = degrees + drawing.rotation;
    const turned = rotation % 360 === 0 ? unmirrored : keep(await unmirrored.rotateAsync(rotation));

    const [r, g, b] = drawing.background.map((part) => part / 255) as [number, number, number];
    // Without an alpha channel the canvas would have 16-bit colour, which causes banding on skin.
    const canvas = keep(
      await Images.createBlankImageAsync(drawing.canvas.width, drawing.canvas.height, true, { r, g, b, a: 1 }),
    );
    const left = Math.round(drawing.center.x - turned.width / 2);
    const top = Math.round(drawing.center.y - turned.height / 2);
    // On Android the last two arguments are the right and bottom edges, despite their names.
    const composed = keep(await canvas.renderIntoAsync(turned, left, top, left + turned.width, top + turned.height));
    return filePathToUri(await composed.saveToTemporaryFileAsync('jpg', Math.round(drawing.quality * 100)));
  } finally {
    for (const image of images) image.dispose();
  }
};

function pixels(length: number): number {
  return Math.max(1, Math.round(length));
}

function localPath(uri: string): string {
  if (uri.startsWith('file://')) return decodeURIComponent(uri.slice('file://'.length));
  if (uri.startsWith('/')) return uri;
  throw new Error('Only a file of this phone can be drawn.');
}
