/** A page has no work of its own once it is closed, so there is nothing to define or to schedule. */
export function defineBackgroundTask(_name: string, _task: () => Promise<'success' | 'failure'>) {}

export async function scheduleBackgroundTask(_name: string, _minimumIntervalMinutes: number) {}

export async function unscheduleBackgroundTask(_name: string) {}
