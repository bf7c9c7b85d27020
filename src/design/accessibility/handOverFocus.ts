import { type RefObject } from 'react';
import { AccessibilityInfo, type HostInstance } from 'react-native';

/**
 * Call it before a control in `area` that may have the focus is removed: it moves the focus to `target`. Otherwise
 * screen readers and the keyboard would start again at the top of the page.
 */
export function handOverFocus(area: RefObject<HostInstance | null>, target = area): void {
  if (area.current && target.current) AccessibilityInfo.sendAccessibilityEvent(target.current, 'focus');
}
