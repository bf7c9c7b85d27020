/*
 * Runs the composer on pictures of letters, so that a wrong turn, mirroring or offset shows up as
 * misplaced letters. Each case stores the same upright picture in the way its EXIF orientation
 * demands, lets the composer draw it on a small canvas, and compares the saved pixels.
 */
import { composeJpeg } from './pictureComposer';
import { leaveFile } from './testing/files';

jest.mock('./files', () => jest.requireActual('./testing/files'));

type Pixels = string[][];

/** Mocks the native image library, with letters as pixels. */
class mockImage {
  /**
   * `stored` is what the next load returns, and `saved` is what was saved last. `alive` rises with
   * each image created and falls with each one disposed of.
   */
  static stored: Pixels = [];
  static saved: Pixels = [];
  static alive = 0;
  constructor(readonly pixels: Pixels) {
    mockImage.alive += 1;
  }
  get width() {
    return this.pixels[0]!.length;
  }
  get height() {
    return this.pixels.length;
  }
  dispose() {
    mockImage.alive -= 1;
  }
  async resizeAsync(width: number, height: number) {
    // Takes the nearest stored pixel instead of blending, since letters can't be mixed. At an
    // unchanged size this yields an exact copy.
    const row = (y: number) => this.pixels[Math.floor((y * this.height) / height)]!;
    const pixel = (x: number, y: number) => row(y)[Math.floor((x * this.width) / width)]!;
    return new mockImage(
      Array.from({ length: height }, (_, y) => Array.from({ length: width }, (_, x) => pixel(x, y))),
    );
  }
  async mirrorHorizontallyAsync() {
    return new mockImage(this.pixels.map((row) => [...row].reverse()));
  }
  async rotateAsync(degrees: number) {
    let { pixels } = this;
    for (let turned = 0; turned < degrees; turned += 90) {
      // One clockwise quarter turn: each column, read from bottom to top, becomes a row. For
      // example, "ab cd ef" becomes "eca fdb".
      pixels = pixels[0]!.map((_, x) => pixels.map((row) => row[x]!).reverse());
    }
    return new mockImage(pixels);
  }
  async renderIntoAsync(image: mockImage, left: number, top: number, right: number, bottom: number) {
    const drawn = await image.resizeAsync(right - left, bottom - top);
    // This helper image belongs to the mock, so it must not count as one the composer forgot. Its
    // pixels can still be read below.
    drawn.dispose();
    // Where the drawn picture has no pixel, including at negative indexes, the canvas keeps its
    // own.
    return new mockImage(this.pixels.map((row, y) => row.map((own, x) => drawn.pixels[y - top]?.[x - left] ?? own)));
  }
  async saveToTemporaryFileAsync() {
    mockImage.saved = this.pixels;
    return '/cache/drawn.jpg';
  }
}

jest.mock('react-native-nitro-image', () => ({
  Images: {
    loadFromFileAsync: async () => new mockImage(mockImage.stored),
    createBlankImageAsync: async (width: number, height: number) =>
      new mockImage(Array.from({ length: height }, () => Array<string>(width).fill('.'))),
  },
}));

const letters = (text: string) => text.split(' ').map((row) => [...row]);

/** The beginning of a camera's JPEG, up to its EXIF orientation. */
function photo(orientation: number) {
  const exif = [0x45, 0x78, 0x69, 0x66, 0, 0, 0x4d, 0x4d, 0, 42, 0, 0, 0, 8, 0, 1];
  return new Uint8Array([0xff, 0xd8, 0xff, 0xe0, 0, 4, 1, 1, 0xff, 0xe1, 0, 34].concat(exif, [1, 18, 0, 3, 0, 0, 0, 1, 0, orientation, 0, 0, 0, 0, 0, 0])); // prettier-ignore
}

test.each([
  { orientation: 1, stored: 'ab cd ef' },
  { orientation: 2, stored: 'ba dc fe' },
  { orientation: 3, stored: 'fe dc ba' },
  { orientation: 4, stored: 'ef cd ab' },
  { orientation: 5, stored: 'ace bdf' },
  { orientation: 6, stored: 'bdf ace' },
  { orientation: 7, stored: 'fdb eca' },
  { orientation: 8, stored: 'eca fdb' },
])('a photo with the EXIF orientation $orientation is drawn upright', async ({ orientation, stored }) => {
  mockImage.stored = letters(stored);
  const draw = jest.fn((picture: { width: number; height: number }) => ({
    canvas: { width: 4, height: 3 },
    background: [160, 163, 161] as const,
    center: { x: picture.width / 2 + 1, y: picture.height / 2 - 1 },
    scale: 1,
    rotation: 0,
    quality: 0.92,
  }));

  expect(await composeJpeg(leaveFile('photo.jpg', photo(orientation)), draw)).toBe('file:///cache/drawn.jpg');

  // The stored picture is 3 by 2 for the orientations 5 to 8, yet `draw` must get the upright
  // size.
  expect(draw).toHaveBeenCalledWith({ width: 2, height: 3 });
  // The centre is (2, 0.5), so the left edge is 2 - 1 = 1 and the top edge 0.5 - 1.5 = -1. The row
  // "ab" is therefore cropped, and the bottom row stays blank.
  expect(mockImage.saved).toEqual(letters('.cd. .ef. ....'));
  expect(mockImage.alive).toBe(0);
});
