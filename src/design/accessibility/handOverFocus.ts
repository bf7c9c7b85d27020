import { type RefObject } from 'react';
import { AccessibilityInfo, type HostInstance } from 'react-native';

/**
 * Moves the focus to `target`. Call it before a control in `area` disappears, so that screen readers and the Tab key
 * don't start again at the top of the page.
 */
export function handOverFocus(area: RefObject<HostInstance | null>, target = area): void {
  if (area.current && target.current) AccessibilityInfo.sendAccessibilityEvent(target.current, 'focus');
}
