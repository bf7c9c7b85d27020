import { type BodyVision, type BodyVisionResult, type BodyWatcher } from '../bodyVision.types';

export { type BodyVision, type BodyVisionResult } from '../bodyVision.types';

/** Reports what it is given: tests pass a result as a frame to the camera's `onFrame`. */
export async function openBodyVision(): Promise<BodyVision<BodyVisionResult>> {
  let watcher: BodyWatcher | null = null;
  return {
    onFrame: (result) => watcher?.onResult(result),
    watch(next) {
      watcher = next;
      return () => {
        watcher = null;
      };
    },
    close() {},
  };
}
