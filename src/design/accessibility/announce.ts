import { AccessibilityInfo } from 'react-native';

/** Makes screen readers say `message`, for example that something was saved. A `Notice` announces itself. */
export function announce(message: string): void {
  AccessibilityInfo.announceForAccessibility(message);
}
