/*
 * Draws a picture of this page on a canvas and resolves to a blob URL of the JPEG.
 */
import { contextOf, createCanvas, encode } from './canvas';
import { type ComposeJpeg } from './pictureComposer.types';

export { type PictureDrawing, type PictureSize } from './pictureComposer.types';

export const composeJpeg: ComposeJpeg = async (uri, draw) => {
  if (!uri.startsWith('blob:')) throw new Error('Only a file of this page can be drawn.');
  // By default this applies the EXIF orientation, so the size below is that of the upright
  // picture.
  const picture = await createImageBitmap(await (await fetch(uri)).blob());
  try {
    const { width, height } = picture;
    const { background, canvas: size, center, quality, rotation, scale } = draw({ width, height });
    const canvas = createCanvas(size.width, size.height);
    const context = contextOf(canvas);
    context.fillStyle = `rgb(${background.join(' ')})`;
    context.fillRect(0, 0, size.width, size.height);
    // Canvas transforms act in reverse order: the picture is centred on the origin, scaled,
    // rotated and then moved into place.
    context.translate(center.x, center.y);
    context.rotate((rotation * Math.PI) / 180);
    context.scale(scale, scale);
    context.drawImage(picture, -width / 2, -height / 2);
    return URL.createObjectURL(await encode(canvas, 'image/jpeg', quality));
  } finally {
    picture.close();
  }
};
