import { render } from '@testing-library/react-native';
import { mobilePerformanceRecorder } from '@/session/performance/performanceRecorder';
import { ScreenTransitionPerformanceBootstrap } from './ScreenTransitionPerformanceBootstrap';

jest.mock('expo-router', () => ({ usePathname: () => mockPathname }));

let mockPathname = '/member';

test('a change of screen is measured once: until the phone rests, or until the next change', () => {
  const resting = new Map<number, () => void>();
  globalThis.requestIdleCallback = (callback) => {
    resting.set(resting.size, callback as () => void);
    return resting.size - 1;
  };
  globalThis.cancelIdleCallback = (id) => resting.delete(id);
  const measured = () => mobilePerformanceRecorder.getSamples().length;

  const app = render(<ScreenTransitionPerformanceBootstrap />);
  const open = (pathname: string) => {
    mockPathname = pathname;
    app.rerender(<ScreenTransitionPerformanceBootstrap />);
  };
  open('/member');
  expect(resting.size).toBe(0);

  open('/member/workouts');
  expect(measured()).toBe(0);
  open('/member/more');
  expect(measured()).toBe(1);
  resting.forEach((rest) => rest());
  expect(measured()).toBe(2);
  app.unmount();
  expect(measured()).toBe(2);
});
