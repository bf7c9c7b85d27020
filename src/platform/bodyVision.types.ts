/** In parts of the frame, from its upper left corner. */
export type BodyPoint = { x: number; y: number; z: number; visibility: number };

/** What is found in one picture of the camera. */
export type BodyVisionResult = {
  /** The 33 points of each person. */
  landmarks: BodyPoint[][];
  /** How sure it is, from 0 to 1, that a body covers each cell of the first person's square. */
  mask: { width: number; height: number; values: ArrayBuffer | Float32Array | number[] };
  /** The timestamp is on the camera's clock, in nanoseconds. */
  frame: { width: number; height: number; timestamp: number };
};

export type BodyWatcher = { onResult: (result: BodyVisionResult) => void; onError: () => void };

/** Finds people in the camera's pictures. */
export type BodyVision<Frame> = {
  /** For the camera's property of that name. */
  onFrame: (frame: Frame) => void;
  /** Tells of results now and then, on the app's own thread; answers how to stop. There is one watcher at a time. */
  watch(watcher: BodyWatcher): () => void;
  close(): void;
};
