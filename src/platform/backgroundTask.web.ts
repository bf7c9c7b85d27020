/** These functions do nothing: a browser runs no tasks for a closed page. */
export function defineBackgroundTask(_name: string, _task: () => Promise<'success' | 'failure'>) {}

export async function scheduleBackgroundTask(_name: string, _minimumIntervalMinutes: number) {}

export async function unscheduleBackgroundTask(_name: string) {}
