/*
 * Checks the interval limits and the two sync results, with a mock in place of the platform's
 * scheduler.
 */
import { executeBackgroundSync, registerBackgroundSync, setBackgroundSyncHandler } from './backgroundSync';

const mockSchedule = jest.fn();
jest.mock('@/platform/backgroundTask', () => ({
  scheduleBackgroundTask: (name: string, minutes: number) => mockSchedule(name, minutes),
}));

test('the sync interval must be a whole number of at least 15 minutes', async () => {
  for (const tooOften of [14, 15.5, NaN]) {
    await expect(registerBackgroundSync(tooOften)).rejects.toThrow(RangeError);
  }
  await registerBackgroundSync();
  // The list holds a single call, so the three refused intervals didn't reach the scheduler.
  expect(mockSchedule.mock.calls).toEqual([['korvanta-background-sync', 15]]);
});

test('a sync succeeds unless its handler fails', async () => {
  expect(await executeBackgroundSync()).toBe('success');
  setBackgroundSyncHandler(() => Promise.reject(new Error('offline')));
  expect(await executeBackgroundSync()).toBe('failure');
  // The handler is module state and would otherwise stay for later tests.
  setBackgroundSyncHandler(null);
});
