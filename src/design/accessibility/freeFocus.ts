import { type RefObject } from 'react';
import { AccessibilityInfo, type HostInstance, TextInput } from 'react-native';

/** Whether the focus may move to `target`. On native it may, unless the user is typing in a field. */
export function isFocusFree(_target: HostInstance | null): boolean {
  return !TextInput.State.currentlyFocusedInput();
}

/** Moves the screen reader's focus to `target`. */
export function moveFocus(target: RefObject<HostInstance | null>): void {
  // A view that was just added is only on screen in the next frame.
  requestAnimationFrame(() => {
    if (target.current) AccessibilityInfo.sendAccessibilityEvent(target.current, 'focus');
  });
}

/** Moves the screen reader to a field without opening the keyboard, which would cover the field's error. */
export const moveFocusInto = moveFocus;
