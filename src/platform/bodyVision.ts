import poseFile from '@mediapipe/pose/pose_landmark_lite.tflite';
import peopleFile from '@mediapipe/pose/pose_solution_packed_assets.data';
import { Asset } from 'expo-asset';
import { loadTensorflowModel, type TfliteModel } from 'react-native-fast-tflite';
import { type Frame } from 'react-native-vision-camera';
import { scheduleOnRN } from 'react-native-worklets';
import { type BodyVision, type BodyVisionResult, type BodyWatcher } from './bodyVision.types';
import {
  type BodyMemory,
  type BodyModels,
  findBodies,
  isResultDue,
  PEOPLE_SIZE,
  POSE_SIZE,
  type Square,
} from './findBodies';

export { type BodyVision, type BodyVisionResult } from './bodyVision.types';

/** One plane of a YUV frame: brightness, or one of the two colour channels at half the resolution. */
type Plane = { bytes: Uint8Array; bytesPerRow: number; step: number };

/** Reads a square of the frame as upright RGB values. Outside the frame it is black. */
function readSquare(frame: Frame, { x, y, side }: Square, size: number, low: number): Float32Array {
  'worklet';
  const { width, height, orientation } = frame;
  const planes = frame.getPlanes().map((plane): Plane => {
    const step = Math.max(1, Math.round(plane.bytesPerRow / plane.width));
    return { bytes: new Uint8Array(plane.getPixelBuffer()), bytesPerRow: plane.bytesPerRow, step };
  });
  const [bright, blue, red] = planes as [Plane, Plane, Plane];
  const isLying = orientation === 'left' || orientation === 'right';
  const isTurned = orientation === 'down';

  // Maps each column or row of the square to a column or row of the frame, or to -1 outside it.
  const positionsOf = (middle: number, length: number, isBackwards: boolean) =>
    Array.from({ length: size }, (_, index) => {
      const position = Math.floor(middle + side * ((index + 0.5) / size - 0.5));
      if (position < 0 || position >= length) return -1;
      return isBackwards ? length - 1 - position : position;
    });
  // In the camera library, "left" means that the buffer must be rotated clockwise by 90°.
  const across = isLying ? positionsOf(x, height, orientation === 'left') : positionsOf(x, width, isTurned);
  const down = isLying ? positionsOf(y, width, orientation === 'right') : positionsOf(y, height, isTurned);

  const input = new Float32Array(size * size * 3).fill(low);
  const scale = (1 - low) / 255;
  for (let line = 0, at = 0; line < size; line++) {
    for (let index = 0; index < size; index++, at += 3) {
      const column = isLying ? down[line]! : across[index]!;
      const row = isLying ? across[index]! : down[line]!;
      if (column < 0 || row < 0) continue;
      const light = bright.bytes[row * bright.bytesPerRow + column * bright.step]!;
      const u = blue.bytes[(row >> 1) * blue.bytesPerRow + (column >> 1) * blue.step]! - 128;
      const v = red.bytes[(row >> 1) * red.bytesPerRow + (column >> 1) * red.step]! - 128;
      const r = light + 1.402 * v;
      const g = light - 0.344 * u - 0.714 * v;
      const b = light + 1.772 * u;
      // `Math.min` and `Math.max` would double the time of this loop.
      input[at] = low + scale * (r < 0 ? 0 : r > 255 ? 255 : r);
      input[at + 1] = low + scale * (g < 0 ? 0 : g > 255 ? 255 : g);
      input[at + 2] = low + scale * (b < 0 ? 0 : b > 255 ? 255 : b);
    }
  }
  return input;
}

function run(model: TfliteModel, input: Float32Array): Float32Array[] {
  'worklet';
  return model.runSync([input.buffer as ArrayBuffer]).map((output) => new Float32Array(output));
}

async function loadModel(file: number): Promise<TfliteModel> {
  const { localUri } = await Asset.fromModule(file).downloadAsync();
  // Given the asset itself, `loadTensorflowModel` would not find the file in a release build.
  return loadTensorflowModel({ url: localUri! }, []);
}

export async function openBodyVision(): Promise<BodyVision<Frame>> {
  const [peopleModel, poseModel] = await Promise.all([loadModel(peopleFile), loadModel(poseFile)]);

  let watcher: BodyWatcher | null = null;
  const tellResult = (result: BodyVisionResult) => watcher?.onResult(result);
  const tellError = () => watcher?.onError();
  const memory: BodyMemory = { squares: [], searchedAt: -Infinity };
  const handedOn = { at: -Infinity };

  return {
    onFrame(frame) {
      'worklet';
      try {
        const models: BodyModels = {
          people(at) {
            const [boxes, scores] = run(peopleModel, readSquare(frame, at, PEOPLE_SIZE, -1));
            return { boxes: boxes!, scores: scores! };
          },
          pose(at) {
            const [points, score, mask] = run(poseModel, readSquare(frame, at, POSE_SIZE, 0));
            return { points: points!, score: score![0]!, mask: mask! };
          },
        };
        const isLying = frame.orientation === 'left' || frame.orientation === 'right';
        const [width, height] = isLying ? [frame.height, frame.width] : [frame.width, frame.height];
        const result = findBodies(memory, models, { width, height, timestamp: frame.timestamp });
        if (isResultDue(handedOn, frame.timestamp)) scheduleOnRN(tellResult, result);
      } catch {
        scheduleOnRN(tellError);
      } finally {
        frame.dispose();
      }
    },
    watch(next) {
      watcher = next;
      return () => {
        if (watcher === next) watcher = null;
      };
    },
    // Does nothing, because the camera thread may still be using the models. They are garbage-collected.
    close() {},
  };
}
