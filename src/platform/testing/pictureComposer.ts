import { type ComposeJpeg, type PictureDrawing, type PictureSize } from '../pictureComposer.types';
import { leaveFile, readFile } from './files';

export { type PictureDrawing, type PictureSize } from '../pictureComposer.types';

/** The size of every source picture; tests may change it. */
export const pictureSize: PictureSize = { width: 1280, height: 1920 };
/** What each call of `composeJpeg` has drawn. */
export const drawings: PictureDrawing[] = [];

export const composeJpeg: ComposeJpeg = async (uri, draw) => {
  await readFile(uri); // throws if there is no such file
  drawings.push(draw(pictureSize));
  return leaveFile(`drawing-${drawings.length}.jpg`, new Uint8Array([0xff, 0xd8]));
};
