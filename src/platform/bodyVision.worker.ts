import { loadAndCompile, loadLiteRt, Tensor } from '@litertjs/core';
import ModuleFactory from '@litertjs/core/wasm/litert_wasm_compat_internal.js';
import { type BodyMemory, type BodyModels, findBodies, PEOPLE_SIZE, POSE_SIZE, type Square } from './findBodies';

/** The first message to the worker: the absolute URLs of the runtime and of both models. */
export type WorkerStart = { runtime: string; people: string; pose: string };
export type WorkerFrame = { bitmap: ImageBitmap; timestamp: number };

const memory: BodyMemory = { squares: [], searchedAt: -Infinity };
let models: BodyModels | null = null;
let picture: ImageBitmap | null = null;

const scope = globalThis as unknown as {
  onmessage: (event: MessageEvent<WorkerStart | WorkerFrame>) => void;
  onunhandledrejection: (event: PromiseRejectionEvent) => void;
  postMessage: (message: unknown) => void;
};

// Rethrows unhandled rejections, because the page's `onerror` handler only receives thrown errors.
scope.onunhandledrejection = ({ reason }) => {
  throw reason;
};

scope.onmessage = async ({ data }) => {
  if ('runtime' in data) {
    models = await loadModels(data);
    return scope.postMessage('ready');
  }
  const { bitmap, timestamp } = data;
  picture = bitmap;
  const result = findBodies(memory, models!, { width: bitmap.width, height: bitmap.height, timestamp });
  bitmap.close();
  scope.postMessage(result);
};

async function loadModels({ runtime, people, pose }: WorkerStart): Promise<BodyModels> {
  // Silences the runtime's log output, which would show up as console errors.
  const Module = { locateFile: () => runtime, print() {}, printErr() {} };
  Object.assign(globalThis, { ModuleFactory, Module });
  // An empty script, because this worker already contains the runtime's script.
  await loadLiteRt('data:text/javascript,//.js');
  const [peopleModel, poseModel] = await Promise.all(
    [people, pose].map((url) => loadAndCompile(url, { accelerator: 'wasm' })),
  );
  const peopleInput = squareReader(PEOPLE_SIZE, (value) => value / 127.5 - 1);
  const poseInput = squareReader(POSE_SIZE, (value) => value / 255);
  return {
    people(at) {
      const [boxes, scores] = run(peopleModel!, peopleInput(at), PEOPLE_SIZE);
      return { boxes: boxes!, scores: scores! };
    },
    pose(at) {
      const [points, score, mask] = run(poseModel!, poseInput(at), POSE_SIZE);
      return { points: points!, score: score![0]!, mask: mask! };
    },
  };
}

type Model = Awaited<ReturnType<typeof loadAndCompile>>;
type CompiledModel = { run(signature: number, inputs: unknown[]): ConstructorParameters<typeof Tensor>[0][] };

/** Runs the model synchronously, as `findBodies` needs it; the library's public `run` is asynchronous. */
function run(model: Model, input: Float32Array, size: number): Float32Array[] {
  const tensor = new Tensor(input, [1, size, size, 3]);
  const compiled: CompiledModel = model['liteRtCompiledModel'];
  const outputs = compiled.run(0, [tensor.liteRtTensorBuffer]).map((buffer) => new Tensor(buffer as never));
  const values = outputs.map((output) => output.toTypedArray().slice() as Float32Array);
  // Tensors aren't garbage-collected.
  for (const used of [tensor, ...outputs]) used.delete();
  return values;
}

/** Returns a function that reads a square of `picture`. Outside the picture it is black. */
function squareReader(size: number, part: (value: number) => number) {
  const context = new OffscreenCanvas(size, size).getContext('2d', { willReadFrequently: true })!;
  const input = new Float32Array(size * size * 3);
  return ({ x, y, side }: Square): Float32Array => {
    const scale = size / side;
    const { width, height } = picture!;
    context.fillRect(0, 0, size, size);
    context.drawImage(picture!, (side / 2 - x) * scale, (side / 2 - y) * scale, width * scale, height * scale);
    const { data } = context.getImageData(0, 0, size, size);
    for (let pixel = 0, index = 0; pixel < data.length; pixel += 4) {
      input[index++] = part(data[pixel]!);
      input[index++] = part(data[pixel + 1]!);
      input[index++] = part(data[pixel + 2]!);
    }
    return input;
  };
}
