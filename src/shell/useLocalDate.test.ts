/*
 * Runs the hook on a fake clock with a replaced `AppState` listener, so the test decides when time
 * passes and when the app comes back. It checks the timer first, then the return to the app, and
 * at last that unmounting leaves nothing behind.
 */
import { act, renderHook } from '@testing-library/react-native';
import { AppState, type AppStateStatus } from 'react-native';
import { useLocalDate } from './useLocalDate';

afterEach(() => jest.useRealTimers());

test('the date changes at midnight, and at once when the app comes back on a later day', () => {
  // Months count from 0, so this is 20 March, ten seconds before midnight.
  jest.useFakeTimers({ now: new Date(2026, 2, 20, 23, 59, 50) });
  let changeAppState: (state: AppStateStatus) => void = () => undefined;
  const stop = jest.fn();
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    changeAppState = listener;
    return { remove: stop };
  });
  const { result, unmount } = renderHook(useLocalDate);
  expect(result.current).toBe('2026-03-20');

  // This stops at 23:59:59.999, and the next millisecond is midnight.
  act(() => void jest.advanceTimersByTime(9_999));
  expect(result.current).toBe('2026-03-20');
  act(() => void jest.advanceTimersByTime(1));
  expect(result.current).toBe('2026-03-21');

  // Moving the system time fires no timers, so the new date can only come from the listener.
  jest.setSystemTime(new Date(2026, 2, 23, 8));
  act(() => changeAppState('active'));
  expect(result.current).toBe('2026-03-23');

  unmount();
  expect([stop.mock.calls.length, jest.getTimerCount()]).toEqual([1, 0]);
});
