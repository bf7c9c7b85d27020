/*
 * Runs a replaceable sync handler as a background task. Defining, scheduling and unscheduling
 * share one identifier, and each run reads the handler anew, so it can be set or replaced after
 * the task is defined.
 */
import { defineBackgroundTask, scheduleBackgroundTask, unscheduleBackgroundTask } from '@/platform/backgroundTask';

export const BACKGROUND_SYNC_TASK_IDENTIFIER = 'korvanta-background-sync';
export const MIN_BACKGROUND_SYNC_INTERVAL_MINUTES = 15;

let syncHandler: (() => Promise<void>) | null = null;

/** Defines the task. It never runs, because the app doesn't call `registerBackgroundSync`. */
export function defineBackgroundSync() {
  defineBackgroundTask(BACKGROUND_SYNC_TASK_IDENTIFIER, executeBackgroundSync);
}

export function setBackgroundSyncHandler(handler: (() => Promise<void>) | null) {
  syncHandler = handler;
}

export async function executeBackgroundSync(): Promise<'success' | 'failure'> {
  try {
    // Without a handler there is nothing to do, which counts as a success.
    await syncHandler?.();
    return 'success';
  } catch {
    return 'failure';
  }
}

export async function registerBackgroundSync(minimumInterval = MIN_BACKGROUND_SYNC_INTERVAL_MINUTES) {
  // 14 is too small, and 15.5 and NaN aren't integers. The caller gets a rejected promise, as the
  // function is async.
  if (!Number.isInteger(minimumInterval) || minimumInterval < MIN_BACKGROUND_SYNC_INTERVAL_MINUTES) {
    throw new RangeError('Background synchronization requires an interval of at least 15 minutes');
  }
  await scheduleBackgroundTask(BACKGROUND_SYNC_TASK_IDENTIFIER, minimumInterval);
}

export function unregisterBackgroundSync() {
  return unscheduleBackgroundTask(BACKGROUND_SYNC_TASK_IDENTIFIER);
}
