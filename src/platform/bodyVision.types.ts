/** Relative to the frame: 0, 0 is its top left corner and 1, 1 its bottom right one. */
export type BodyPoint = { x: number; y: number; z: number; visibility: number };

export type BodyVisionResult = {
  /** The 33 landmarks of each person. */
  landmarks: BodyPoint[][];
  /** For each cell of the square around the first person, the probability (0 to 1) that a body covers it. */
  mask: { width: number; height: number; values: ArrayBuffer | Float32Array | number[] };
  /** `timestamp` is the camera's, in nanoseconds. */
  frame: { width: number; height: number; timestamp: number };
};

export type BodyWatcher = { onResult: (result: BodyVisionResult) => void; onError: () => void };

/** Detects people in camera frames. */
export type BodyVision<Frame> = {
  /** Pass it to `CaptureCamera` as `onFrame`. */
  onFrame: (frame: Frame) => void;
  /**
   * Calls the watcher on the JavaScript thread, a few times per second, until the returned function is called. A new
   * watcher replaces the last one.
   */
  watch(watcher: BodyWatcher): () => void;
  close(): void;
};
