import { type ComposeJpeg, type PictureDrawing, type PictureSize } from '../pictureComposer.types';
import { leaveFile, readFile } from './files';

export { type PictureDrawing, type PictureSize } from '../pictureComposer.types';

/** Tests set `pictureSize`, the size of every source picture, and clear `drawings`, which records each call. */
export const pictureSize: PictureSize = { width: 1280, height: 1920 };
export const drawings: PictureDrawing[] = [];

export const composeJpeg: ComposeJpeg = async (uri, draw) => {
  await readFile(uri); // throws if there is no such file
  drawings.push(draw(pictureSize));
  return leaveFile(`drawing-${drawings.length}.jpg`, new Uint8Array([0xff, 0xd8]));
};
