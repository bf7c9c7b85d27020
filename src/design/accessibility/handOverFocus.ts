import { type RefObject } from 'react';
import { AccessibilityInfo, type HostInstance } from 'react-native';

/**
 * Call it before a control in `area` that may have the focus is removed: it moves the focus to `place`. Otherwise
 * screen readers and the keyboard would start again at the top of the page.
 */
export function handOverFocus(area: RefObject<HostInstance | null>, place = area): void {
  if (area.current && place.current) AccessibilityInfo.sendAccessibilityEvent(place.current, 'focus');
}
