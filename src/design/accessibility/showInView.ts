import { type RefObject } from 'react';
import { AccessibilityInfo, Dimensions, type ScrollView, type View } from 'react-native';
import { KeyboardController } from 'react-native-keyboard-controller';
import { korvantaTokens } from '../tokens';

const MARGIN = korvantaTokens.spacing[4];

/** Scrolls the page just far enough to show `part` above the keyboard. If it is already in view, nothing scrolls. */
export function showInView(part: RefObject<View | null>, scroller: RefObject<ScrollView | null> | null): void {
  // A part that was just added can only be scrolled to in the next frame.
  requestAnimationFrame(async () => {
    const isStill = await AccessibilityInfo.isReduceMotionEnabled();
    const page = scroller?.current;
    const window = page?.getNativeScrollRef();
    const partBounds = part.current?.getBoundingClientRect?.();
    const windowBounds = window?.getBoundingClientRect?.();
    if (!page || !window || !partBounds || !windowBounds) return;

    const keyboardTop = Dimensions.get('window').height - KeyboardController.state().height;
    const distanceAbove = partBounds.top - MARGIN - windowBounds.top;
    const distanceBelow = partBounds.bottom + MARGIN - Math.min(windowBounds.bottom, keyboardTop);
    // If the part is taller than the window, its top is shown.
    const distance = distanceAbove < 0 ? distanceAbove : Math.max(0, Math.min(distanceAbove, distanceBelow));
    if (distance !== 0) page.scrollTo({ animated: !isStill, y: Math.max(0, window.scrollTop + distance) });
  });
}
