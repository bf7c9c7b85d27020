/*
 * Counts the samples that the component records while a mocked pathname changes, first with idle
 * callbacks that the test controls and then with the timer fallback.
 */
import { render } from '@testing-library/react-native';
import { mobilePerformanceRecorder } from '@/session/performance/performanceRecorder';
import { ScreenTransitionPerformanceBootstrap } from './ScreenTransitionPerformanceBootstrap';

// Reads `mockPathname` only when the hook is called, so each rerender sees the current path. Jest
// lets a mock factory use an outer variable only if its name starts with `mock`.
jest.mock('expo-router', () => ({ usePathname: () => mockPathname }));

let mockPathname: string;

function startApp() {
  // The recorder is shared between the tests, so only samples beyond this number count.
  const samplesBefore = mobilePerformanceRecorder.getSamples().length;
  mockPathname = '/member';
  const app = render(<ScreenTransitionPerformanceBootstrap />);
  return {
    open: (pathname: string) => {
      mockPathname = pathname;
      app.rerender(<ScreenTransitionPerformanceBootstrap />);
    },
    unmount: app.unmount,
    measured: () => mobilePerformanceRecorder.getSamples().length - samplesBefore,
  };
}

const { requestIdleCallback, cancelIdleCallback } = globalThis;
afterEach(() => {
  Object.assign(globalThis, { requestIdleCallback, cancelIdleCallback });
});

test('a screen transition is measured once, until the app is idle or the next transition starts', () => {
  // The idle callbacks still waiting, by id.
  const resting = new Map<number, () => void>();
  jest.spyOn(globalThis, 'requestIdleCallback').mockImplementation((callback) => {
    resting.set(resting.size, callback as () => void);
    return resting.size - 1;
  });
  jest.spyOn(globalThis, 'cancelIdleCallback').mockImplementation((id) => resting.delete(id));

  const { open, unmount, measured } = startApp();
  open('/member');
  expect(resting.size).toBe(0);

  open('/member/workouts');
  expect(measured()).toBe(0);
  // Ends the first transition and cancels its idle callback, so only the second one is left to
  // run.
  open('/member/more');
  expect(measured()).toBe(1);
  resting.forEach((rest) => rest());
  expect(measured()).toBe(2);
  // The cleanup finishes the transition again, which must not add a sample.
  unmount();
  expect(measured()).toBe(2);
});

test('screen transitions are measured even without requestIdleCallback', () => {
  jest.useFakeTimers();
  Object.assign(globalThis, { requestIdleCallback: undefined, cancelIdleCallback: undefined });

  const { open, measured } = startApp();
  open('/member/workouts');
  open('/member/more');
  jest.runAllTimers();
  expect(measured()).toBe(2);
});
