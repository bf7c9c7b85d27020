/** Relative to the frame: 0, 0 is its top left corner and 1, 1 its bottom right one. */
export type BodyPoint = { x: number; y: number; z: number; visibility: number };

export type BodyVisionResult = {
  /** The 33 landmarks of each person. */
  landmarks: BodyPoint[][];
  /** The probability, from 0 to 1, that a body covers each cell of the first person's square. */
  mask: { width: number; height: number; values: ArrayBuffer | Float32Array | number[] };
  /** `timestamp` is the camera's, in nanoseconds. */
  frame: { width: number; height: number; timestamp: number };
};

export type BodyWatcher = { onResult: (result: BodyVisionResult) => void; onError: () => void };

/** Detects people in camera frames. */
export type BodyVision<Frame> = {
  /** Pass it to `CaptureCamera` as `onFrame`. */
  onFrame: (frame: Frame) => void;
  /** Reports throttled results on the JavaScript thread; returns the function that stops it. One watcher at a time. */
  watch(watcher: BodyWatcher): () => void;
  close(): void;
};
