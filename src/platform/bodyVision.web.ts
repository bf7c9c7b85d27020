/*
 * Finds bodies in webcam frames with a web worker that holds the models. The worker first receives
 * the file addresses and answers when it is ready; after that, each bitmap sent brings back one
 * result or an error. `isIdle` lets one frame through at a time.
 */
import runtimeFile from '@litertjs/core/wasm/litert_wasm_compat_internal.wasm';
import poseFile from '@mediapipe/pose/pose_landmark_lite.tflite';
import peopleFile from '@mediapipe/pose/pose_solution_packed_assets.data';
import { Asset } from 'expo-asset';
import { type BodyVision, type BodyVisionResult, type BodyWatcher } from './bodyVision.types';
import { type WorkerStart } from './bodyVision.worker';
import { type WebcamFrame } from './CaptureCamera.types';
import { isResultDue } from './findBodies';

export { type BodyVision, type BodyVisionResult } from './bodyVision.types';

const FRAME = { width: 320, height: 480 };

/**
 * Absolute, so that the addresses don't depend on the worker's own base URL.
 */
const addressOf = (file: number) => new URL(Asset.fromModule(file).uri, location.href).href;

/** Loads some 15 MB. The models run in a web worker, so they never block the page. */
export async function openBodyVision(): Promise<BodyVision<WebcamFrame>> {
  const worker = new Worker(new URL('./bodyVision.worker', location.href));
  const start: WorkerStart = {
    runtime: addressOf(runtimeFile),
    people: addressOf(peopleFile),
    pose: addressOf(poseFile),
  };
  try {
    // The first message of any kind means ready. These handlers are replaced below once loading is
    // done.
    await new Promise((resolve, reject) => {
      worker.onmessage = resolve;
      worker.onerror = reject;
      worker.postMessage(start);
    });
  } catch (error) {
    worker.terminate();
    throw error;
  }

  let watcher: BodyWatcher | null = null;
  let isIdle = true;
  const handedOn = { at: -Infinity };
  // Must also free the worker; otherwise, one failure would stop all later frames.
  const fail = () => {
    isIdle = true;
    watcher?.onError();
  };
  worker.onerror = fail;
  worker.onmessage = ({ data }: MessageEvent<BodyVisionResult>) => {
    isIdle = true;
    if (isResultDue(handedOn, data.frame.timestamp)) watcher?.onResult(data);
  };

  return {
    onFrame(frame) {
      // Frames that arrive while the worker is busy are skipped, not queued, so results don't lag
      // behind the webcam.
      if (!isIdle) return;
      isIdle = false;
      const { timestamp } = frame;
      // The transfer list moves the bitmap to the worker without a copy; the worker closes it
      // after use.
      frame.toBitmap(FRAME).then((bitmap) => worker.postMessage({ bitmap, timestamp }, [bitmap]), fail);
    },
    watch(next) {
      watcher = next;
      return () => {
        if (watcher === next) watcher = null;
      };
    },
    close: () => worker.terminate(),
  };
}
