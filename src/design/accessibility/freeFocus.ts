import { type RefObject } from 'react';
import { AccessibilityInfo, type HostInstance, TextInput } from 'react-native';

/** Whether the focus may come to `place`: a phone's reader can go anywhere, except out of a field that is being typed in. */
export function isFocusFree(_place: HostInstance | null): boolean {
  return !TextInput.State.currentlyFocusedInput();
}

/** Lets a reader go on from `place`, beginning with what stands there. */
export function moveFocus(place: RefObject<HostInstance | null>): void {
  // What has just been added is on the screen with the next frame.
  requestAnimationFrame(() => {
    if (place.current) AccessibilityInfo.sendAccessibilityEvent(place.current, 'focus');
  });
}

/** The same for a field; the keyboard stays away, which would cover what is wrong with it. */
export const moveFocusInto = moveFocus;
