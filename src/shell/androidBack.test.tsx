/*
 * Tests the order of back handlers on a bare coordinator, then the hook and provider with a mocked
 * router and navigation. Both parts record who was called, since the order matters as much as the
 * outcome.
 */
import { renderHook } from '@testing-library/react-native';
import { type ReactNode } from 'react';
import { BackHandler } from 'react-native';
import { AndroidBackBehaviorProvider, AndroidBackCoordinator, useAndroidBackHandler } from './androidBack';

/**
 * Jest moves `jest.mock` above the imports and lets its factory use outer variables only if their
 * names start with `mock`.
 */
const mockRouter = { canGoBack: () => false, back: jest.fn() };
const mockNavigation = { isFocused: () => true };
jest.mock('expo-router', () => ({ useNavigation: () => mockNavigation, useRouter: () => mockRouter }));

function createCoordinator({ canGoBack = false } = {}) {
  const calls: string[] = [];
  const coordinator = new AndroidBackCoordinator({
    canGoBack: () => canGoBack,
    goBack: () => calls.push('back'),
    exitApp: () => calls.push('exit'),
  });
  const register = (kind: 'overlay' | 'wizard' | 'upload', name: string, takesPress = false) =>
    coordinator.register(kind, () => {
      calls.push(name);
      return takesPress;
    });
  const press = () => {
    expect(coordinator.handleBack()).toBe(true);
    // Empties the record as it returns it, so each press shows only its own calls.
    return calls.splice(0);
  };
  return { register, press };
}

test('a back press goes to the handlers by kind, then newest first, until one handles it', () => {
  const { register, press } = createCoordinator({ canGoBack: true });
  register('wizard', 'first wizard');
  register('wizard', 'second wizard');
  register('upload', 'upload');
  const closeSheet = register('overlay', 'sheet', true);

  // The sheet handles the press, so neither the other handlers nor the navigation hear of it.
  expect(press()).toEqual(['sheet']);
  closeSheet();
  expect(press()).toEqual(['second wizard', 'first wizard', 'upload', 'back']);
});

test('an unhandled back press on the first page exits the app', () => {
  expect(createCoordinator().press()).toEqual(['exit']);
});

test('a back press calls the latest handler, and only while it is enabled and its screen is focused', () => {
  const subscribe = jest.spyOn(BackHandler, 'addEventListener');
  const exitApp = jest.spyOn(BackHandler, 'exitApp').mockImplementation();
  const taken: string[] = [];
  const wrapper = ({ children }: { children: ReactNode }) => (
    <AndroidBackBehaviorProvider>{children}</AndroidBackBehaviorProvider>
  );
  const screen = renderHook(
    ({ step, isBusy }: { step: string; isBusy: boolean }) => {
      // `push` returns the new length, which is above 0, so this handler records the press and
      // also reports it as handled.
      useAndroidBackHandler('wizard', () => taken.push(step) > 0);
      // Registered only once `isBusy` is true. It is then the newest wizard handler and gets the
      // press before the one above.
      useAndroidBackHandler('wizard', () => taken.push('busy') > 0, isBusy);
    },
    { wrapper, initialProps: { step: 'one', isBusy: false } },
  );
  // Calls the listener that the provider gave to `BackHandler`, as a real press would.
  const press = () => subscribe.mock.calls[0]![1]({ type: 'hardwareBackPress', timeStamp: 0 });

  press();
  screen.rerender({ step: 'two', isBusy: false });
  press();
  screen.rerender({ step: 'two', isBusy: true });
  press();
  expect(taken).toEqual(['one', 'two', 'busy']);
  expect(exitApp).not.toHaveBeenCalled();

  // Changed without a new render, which shows that focus is checked at the time of the press.
  jest.spyOn(mockNavigation, 'isFocused').mockReturnValue(false);
  press();
  expect(taken).toHaveLength(3);
  expect(exitApp).toHaveBeenCalledTimes(1);
  screen.unmount();
});

test('useAndroidBackHandler throws outside its provider', () => {
  // React logs errors thrown while rendering, which would clutter the test output.
  jest.spyOn(console, 'error').mockImplementation();
  expect(() => renderHook(() => useAndroidBackHandler('wizard', () => true))).toThrow(
    'useAndroidBackHandler must be used inside AndroidBackBehaviorProvider',
  );
});
