import { type RefObject } from 'react';
import { AccessibilityInfo, type HostInstance } from 'react-native';

/**
 * Gives the focus a new place before the control that has it vanishes; otherwise readers and the keyboard would begin
 * at the top of the page again.
 */
export function moveFocus(place: RefObject<HostInstance | null>): void {
  if (place.current) AccessibilityInfo.sendAccessibilityEvent(place.current, 'focus');
}
