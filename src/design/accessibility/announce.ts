import { AccessibilityInfo } from 'react-native';

/**
 * Tells screen reader users what others see: that something was saved, sent or loaded. Not needed for a `Notice`, which
 * announces itself.
 */
export function announce(message: string): void {
  AccessibilityInfo.announceForAccessibility(message);
}
