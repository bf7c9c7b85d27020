/*
 * Tests how the result of a write reaches the user. The first test renders a small form and
 * follows the choice between moving the screen reader focus and announcing through a live region.
 * The second calls `showInView` with fake measurements and checks the scroll position it asks for.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { AccessibilityInfo, type ScrollView, TextInput, type View } from 'react-native';
import { KeyboardController } from 'react-native-keyboard-controller';
import { showInView } from '../accessibility/showInView';
import { Button } from './Button';
import { Outcome } from './Outcome';

beforeEach(() => jest.useFakeTimers());

/**
 * Each press raises `tries` while the message stays the same, so only `attempt` tells one outcome
 * from the next.
 */
function Weight() {
  const [tries, setTries] = useState(0);
  return (
    <>
      <Button label="ثبت" onPress={() => setTries(tries + 1)} />
      <Outcome attempt={tries} message={tries > 0 && 'ثبت نشد.'} variant="danger" />
    </>
  );
}

test('the screen reader focuses the outcome of each write, or announces it while the user is typing', () => {
  const sendEvent = jest.spyOn(AccessibilityInfo, 'sendAccessibilityEvent').mockReturnValue();
  const focusedInput = jest.spyOn(TextInput.State, 'currentlyFocusedInput').mockReturnValue(null as never);
  // Climbs from the message to the notice's frame, which has a live region only while `announced`
  // is true.
  const isAnnounced = () => screen.getByText('ثبت نشد.').parent?.parent?.props.accessibilityLiveRegion !== undefined;
  render(<Weight />);
  for (const tries of [1, 2]) {
    fireEvent.press(screen.getByText('ثبت'));
    jest.runAllTimers();
    screen.getByLabelText('ثبت نشد.');
    expect(sendEvent).toHaveBeenCalledTimes(tries);
  }
  expect(isAnnounced()).toBe(false);

  // Any non-null input counts as the user typing: the focus event count stays at 2 and the live
  // region takes over.
  focusedInput.mockReturnValue({} as never);
  fireEvent.press(screen.getByText('ثبت'));
  jest.runAllTimers();
  expect(sendEvent).toHaveBeenCalledTimes(2);
  expect(isAnnounced()).toBe(true);
});

// The window spans 50 to 750 and is already scrolled by 1000; 16 points stay free beside the part.
// Above the window this gives 1000 - 300 - 16 - 50 = 634. A part too tall to fit is aligned by its
// top.
test.each([
  { part: 'in view', top: 200, height: 80, keyboard: 0, scrollsTo: undefined },
  { part: 'below the window', top: 700, height: 80, keyboard: 0, scrollsTo: 1000 + 700 + 80 + 16 - 750 },
  { part: 'behind the keyboard', top: 600, height: 80, keyboard: 800, scrollsTo: 1000 + 600 + 80 + 16 - (1334 - 800) },
  { part: 'above the window', top: -300, height: 80, keyboard: 0, scrollsTo: 1000 - 300 - 16 - 50 },
  { part: 'taller than the window', top: 400, height: 900, keyboard: 0, scrollsTo: 1000 + 400 - 16 - 50 },
])('showInView scrolls no further than necessary for a part $part', async ({ top, height, keyboard, scrollsTo }) => {
  const scrollTo = jest.fn();
  const bounds = (from: number, to: number) => ({ getBoundingClientRect: () => ({ top: from, bottom: to }) });
  const window = { ...bounds(50, 750), scrollTop: 1000 };
  const scroller = { getNativeScrollRef: () => window, scrollTo } as unknown as ScrollView;
  jest.spyOn(KeyboardController, 'state').mockReturnValue({ height: keyboard } as never);
  jest.spyOn(AccessibilityInfo, 'isReduceMotionEnabled').mockResolvedValue(true);

  showInView({ current: bounds(top, top + height) as unknown as View }, { current: scroller });
  // The reduced motion setting arrives through a promise, so the timers must run in the
  // asynchronous way.
  await jest.runAllTimersAsync();
  expect(scrollTo.mock.calls).toEqual(scrollsTo === undefined ? [] : [[{ animated: false, y: scrollsTo }]]);
});
