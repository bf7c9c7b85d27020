/*
 * Reads the drawn arc back from the rendered SVG, to compare it with the text and the announced
 * value. Fake timers and a replaced `useFocusEffect` let the tests decide when time passes and
 * when the screen has focus.
 */
import { act, render, screen } from '@testing-library/react-native';
import { MetricRing } from './MetricRing';
import { calculateRingGeometry } from './ringGeometry';

/**
 * Jest lifts `jest.mock` above the imports and lets its factory use outer variables only if their
 * names start with `mock`.
 */
let mockIsFocused = true;

jest.mock('expo-router', () => {
  const { useEffect } = jest.requireActual('react');
  return {
    useFocusEffect: (effect: () => () => void) => {
      // Read during rendering, so a change of `mockIsFocused` takes effect only with the next
      // `rerender`. Losing focus then runs the effect's cleanup.
      const isFocused = mockIsFocused;
      useEffect(() => (isFocused ? effect() : undefined), [effect, isFocused]);
    },
  };
});

beforeEach(() => {
  mockIsFocused = true;
  jest.useFakeTimers();
});
afterEach(() => jest.useRealTimers());

const wait = (milliseconds: number) => act(() => jest.advanceTimersByTime(milliseconds));

/**
 * The second circle is the arc, and its dash offset is the part left empty: an offset of 75% of
 * the circumference means 0.25 is drawn.
 */
function drawnFraction() {
  const [, arc] = screen.UNSAFE_getAllByType('RNSVGCircle' as never);
  const { circumference } = calculateRingGeometry(92, 8, 0);
  return 1 - Number(arc?.props.strokeDashoffset) / circumference;
}

test.each([
  { progress: 0.25, shown: '۲۵٪', announced: 25, drawn: 0.25 },
  { progress: 1.3, shown: '۱۰۰٪', announced: 100, drawn: 1 },
  { progress: Number.NaN, shown: '۰٪', announced: 0, drawn: 0 },
])('progress $progress is shown as $shown', ({ progress, shown, announced, drawn }) => {
  render(<MetricRing progress={progress} label="کالری امروز" />);
  expect(screen.getByText(shown)).toBeOnTheScreen();
  expect(screen.getByLabelText('کالری امروز')).toHaveAccessibilityValue({ min: 0, max: 100, now: announced });
  expect(drawnFraction()).toBeCloseTo(drawn);
});

test('the ring fills from empty on each focus, and continues from its value when the progress changes', () => {
  const ring = (progress: number) => <MetricRing animateOnFocus progress={progress} label="کالری امروز" />;
  render(ring(0.5));
  expect(drawnFraction()).toBeCloseTo(0);
  // Longer than the default animation of 900 ms, so the arc has arrived.
  wait(1000);
  expect(drawnFraction()).toBeCloseTo(0.5);

  screen.rerender(ring(0.8));
  wait(50);
  // A restart from empty would have reached only about 0.13 after 50 ms.
  expect(drawnFraction()).toBeGreaterThan(0.5);
  wait(1000);
  expect(drawnFraction()).toBeCloseTo(0.8);

  mockIsFocused = false;
  screen.rerender(ring(0.9));
  wait(1000);
  // Without focus, the new progress of 0.9 isn't drawn; the next focus starts at 0 and fills up to
  // it.
  expect(drawnFraction()).toBeCloseTo(0.8);
  mockIsFocused = true;
  screen.rerender(ring(0.9));
  expect(drawnFraction()).toBeCloseTo(0);
  wait(1000);
  expect(drawnFraction()).toBeCloseTo(0.9);
});
