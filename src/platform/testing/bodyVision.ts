import { type BodyVision, type BodyVisionResult, type BodyWatcher } from '../bodyVision.types';

export { type BodyVision, type BodyVisionResult } from '../bodyVision.types';

/** Detects nothing: tests pass a result to `onFrame`, which hands it to the watcher. */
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
