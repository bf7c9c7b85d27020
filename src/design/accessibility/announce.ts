import { AccessibilityInfo } from 'react-native';

/**
 * Says aloud what the eye sees by itself: that something was saved, sent or loaded. What stands on the screen as a
 * notice is announced by it and needs no second voice.
 */
export function announce(message: string): void {
  AccessibilityInfo.announceForAccessibility(message);
}
