import { type RefObject } from 'react';
import { AccessibilityInfo, type HostInstance } from 'react-native';

/**
 * For the moment before a control in `area` vanishes that may have the focus: `place` takes it over. Otherwise readers
 * and the keyboard would begin at the top of the page again.
 */
export function handOverFocus(area: RefObject<HostInstance | null>, place = area): void {
  if (area.current && place.current) AccessibilityInfo.sendAccessibilityEvent(place.current, 'focus');
}
