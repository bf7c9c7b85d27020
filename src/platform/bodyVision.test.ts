/*
 * Checks that camera frames reach both models upright and in the right colours, and that each
 * frame is disposed of. Fake frames hold four coloured quarters in YUV planes, laid out and
 * rotated as a camera would deliver them. `openBodyVision` runs with mocked models, whose recorded
 * inputs `coloursSeen` then samples. The real `findBodies` runs in between, so the squares it
 * chooses decide where the quarters appear in the input.
 */
import { type Frame } from 'react-native-vision-camera';
import { openBodyVision } from './bodyVision';
import { PEOPLE_SIZE, POSE_SIZE } from './findBodies';

/**
 * Outputs come in the order in which `bodyVision.ts` unpacks them: boxes and scores, then points,
 * score and mask. `floats` may be defined further down because it is first called when a model
 * runs.
 */
const mockModels = {
  people: jest.fn((_inputs: ArrayBuffer[]) => [floats(2254 * 12), floats(2254, -1)]),
  pose: jest.fn((_inputs: ArrayBuffer[]) => [floats(39 * 5), floats(1), floats(POSE_SIZE * POSE_SIZE)]),
};
const floats = (count: number, value = 0) => new Float32Array(count).fill(value).buffer;

jest.mock('@mediapipe/pose/pose_solution_packed_assets.data', () => 'people');
jest.mock('@mediapipe/pose/pose_landmark_lite.tflite', () => 'pose');
jest.mock('expo-asset', () => ({
  Asset: { fromModule: (localUri: string) => ({ downloadAsync: async () => ({ localUri }) }) },
}));
// The mocked assets resolve to the strings "people" and "pose", which arrive here as `url` and
// select the mock model.
jest.mock('react-native-fast-tflite', () => ({
  loadTensorflowModel: async ({ url }: { url: 'people' | 'pose' }) => ({ runSync: mockModels[url] }),
}));
// Calls the task immediately, so watchers have been told by the time `onFrame` returns.
jest.mock('react-native-worklets', () => ({
  scheduleOnRN: (task: (result: unknown) => void, result: unknown) => task(result),
}));

type Yuv = readonly [y: number, u: number, v: number];
/**
 * Full-range YUV with 128 as the neutral colour value. Red, for example, gives r = 76 + 1.402 ×
 * 127 = 254, while g and b come out near 0.
 */
const RED: Yuv = [76, 85, 255];
const GREEN: Yuv = [150, 44, 21];
const BLUE: Yuv = [29, 255, 107];
const WHITE: Yuv = [255, 128, 128];

/** A frame of 40 × 60 pixels: red and green above, blue and white below. */
const upright = Array.from({ length: 60 }, (_, y) =>
  Array.from({ length: 40 }, (_, x) => (y < 30 ? (x < 20 ? RED : GREEN) : x < 20 ? BLUE : WHITE)),
);

/**
 * Each column becomes a row, the last column first: red, green above blue, white turns into green,
 * white above red, blue.
 */
const turnedAnticlockwise = (rows: Yuv[][]) => rows[0]!.map((_, x) => rows.map((row) => row[x]!)).reverse();

/** A frame as Android delivers it: rotated anticlockwise by `degrees`, and with padded rows. */
function frameOf(degrees: number, orientation: string, colourStride = 2) {
  let rows = upright;
  for (let turned = 0; turned < degrees; turned += 90) rows = turnedAnticlockwise(rows);
  // Wider than the rows of 40 or 60 pixels, so code that took the width for the row length would
  // read the wrong bytes.
  const bytesPerRow = 64;
  // `every` is 2 for the colour planes: four pixels share one sample and the last one written
  // wins. The quarters meet at even positions, so no sample mixes two colours. A `pixelStride` of
  // 2 leaves a gap after each sample, as in interleaved planes.
  const plane = (part: 0 | 1 | 2, every: number, pixelStride: number) => {
    const bytes = new Uint8Array((rows.length / every) * bytesPerRow);
    rows.forEach((row, y) =>
      row.forEach((pixel, x) => {
        bytes[Math.floor(y / every) * bytesPerRow + Math.floor(x / every) * pixelStride] = pixel[part];
      }),
    );
    // The library's plane width includes the row's padding.
    return { bytesPerRow, width: bytesPerRow / pixelStride, getPixelBuffer: () => bytes.buffer };
  };
  return {
    width: rows[0]!.length,
    height: rows.length,
    orientation,
    timestamp: 5e9,
    getPlanes: () => [plane(0, 1, 1), plane(1, 2, colourStride), plane(2, 2, colourStride)],
    dispose: jest.fn(),
  } as unknown as Frame;
}

/** The colours at five points of the model's input: in the padding on the left, and in each quarter of the frame. */
function coloursSeen(model: keyof typeof mockModels, size: number) {
  const input = new Float32Array(mockModels[model].mock.lastCall![0][0]!);
  expect(input).toHaveLength(size * size * 3);
  const at = (x: number, y: number) => {
    // Three values per pixel, row by row: with a size of 100, the point 0.4, 0.6 starts at (60 ×
    // 100 + 40) × 3 = 18120.
    const start = (Math.floor(y * size) * size + Math.floor(x * size)) * 3;
    // Rounding to one decimal hides the small errors of the YUV conversion.
    return [...input.slice(start, start + 3)].map((value) => Math.round(value * 10) / 10).join(' ');
  };
  return [at(0.05, 0.5), at(0.4, 0.4), at(0.6, 0.4), at(0.4, 0.6), at(0.6, 0.6)];
}

async function watchedVision() {
  const vision = await openBodyVision();
  const watcher = { onResult: jest.fn(), onError: jest.fn() };
  vision.watch(watcher);
  return { onFrame: vision.onFrame, ...watcher };
}

// Orientations are named as in `fromDegrees` of the camera library's CameraOrientation+degrees.kt.
test.each([
  { degrees: 0, orientation: 'up', colourStride: 2 },
  { degrees: 90, orientation: 'left', colourStride: 2 },
  { degrees: 90, orientation: 'left', colourStride: 1 },
  { degrees: 180, orientation: 'down', colourStride: 2 },
  { degrees: 270, orientation: 'right', colourStride: 2 },
])(
  'a frame rotated by $degrees° reaches the models upright with a colour stride of $colourStride',
  async ({ degrees, orientation, colourStride }) => {
    const { onFrame, onResult } = await watchedVision();
    onFrame(frameOf(degrees, orientation, colourStride));
    // The people model takes values from -1 to 1 and the pose model from 0 to 1, so black padding
    // is -1 here and 0 below.
    expect(coloursSeen('people', PEOPLE_SIZE)).toEqual(['-1 -1 -1', '1 -1 -1', '-1 1 -1', '-1 -1 1', '1 1 1']);
    expect(coloursSeen('pose', POSE_SIZE)).toEqual(['0 0 0', '1 0 0', '0 1 0', '0 0 1', '1 1 1']);
    // The size is that of the upright picture, even where the buffer is 60 × 40.
    expect(onResult.mock.lastCall[0].frame).toEqual({ width: 40, height: 60, timestamp: 5e9 });
  },
);

test('every frame is returned to the camera, even if a model fails or a result comes too soon', async () => {
  const { onFrame, onResult, onError } = await watchedVision();
  mockModels.people.mockImplementationOnce(() => {
    throw new Error('The model failed.');
  });
  // All three frames have the same timestamp. The first fails, the second yields a result, and the
  // third comes too soon after it to be handed on.
  const frames = [frameOf(90, 'left'), frameOf(90, 'left'), frameOf(90, 'left')];
  frames.forEach((frame) => onFrame(frame));
  expect(onError).toHaveBeenCalledTimes(1);
  expect(onResult).toHaveBeenCalledTimes(1);
  // Exactly once: a frame kept back would block the camera's buffers, and a second call would
  // dispose of a frame already returned.
  for (const frame of frames) expect(frame.dispose).toHaveBeenCalledTimes(1);
});
