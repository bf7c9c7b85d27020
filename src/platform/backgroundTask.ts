/*
 * Runs app code in the background through Expo; the name links a task's definition to its
 * registration and removal.
 */
import * as BackgroundTask from 'expo-background-task';
import * as TaskManager from 'expo-task-manager';

/** Only defines the task; `scheduleBackgroundTask` makes the system run it. */
export function defineBackgroundTask(name: string, task: () => Promise<'success' | 'failure'>) {
  // Must be called while modules load, because the system can start the app in the background
  // without rendering a component.
  TaskManager.defineTask(name, async () =>
    (await task()) === 'success'
      ? BackgroundTask.BackgroundTaskResult.Success
      : BackgroundTask.BackgroundTaskResult.Failed,
  );
}

export function scheduleBackgroundTask(name: string, minimumIntervalMinutes: number) {
  // A lower bound in minutes; the system picks the actual moment.
  return BackgroundTask.registerTaskAsync(name, { minimumInterval: minimumIntervalMinutes });
}

export function unscheduleBackgroundTask(name: string) {
  return BackgroundTask.unregisterTaskAsync(name);
}
