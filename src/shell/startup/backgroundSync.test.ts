import { executeBackgroundSync, registerBackgroundSync, setBackgroundSyncHandler } from './backgroundSync';

const mockSchedule = jest.fn();
jest.mock('@/platform/backgroundTask', () => ({
  scheduleBackgroundTask: (name: string, minutes: number) => mockSchedule(name, minutes),
}));

test('the system may wake the app every quarter of an hour at most', async () => {
  for (const tooOften of [14, 15.5, NaN]) {
    await expect(registerBackgroundSync(tooOften)).rejects.toThrow(RangeError);
  }
  await registerBackgroundSync();
  expect(mockSchedule.mock.calls).toEqual([['korvanta-background-sync', 15]]);
});

test('a sync succeeds unless its work fails', async () => {
  expect(await executeBackgroundSync()).toBe('success');
  setBackgroundSyncHandler(() => Promise.reject(new Error('offline')));
  expect(await executeBackgroundSync()).toBe('failure');
  setBackgroundSyncHandler(null);
});
