import { type RefObject } from 'react';
import { AccessibilityInfo, Dimensions, type ScrollView, type View } from 'react-native';
import { KeyboardController } from 'react-native-keyboard-controller';
import { korvantaTokens } from '../tokens';

const MARGIN = korvantaTokens.spacing[4];

/** Scrolls the page just far enough to show a part of it, above the keyboard. What is in view stays where it is. */
export function showInView(part: RefObject<View | null>, scroller: RefObject<ScrollView | null> | null): void {
  // What has just been added can be scrolled to with the next frame.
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
    // What is higher than the window shows its beginning.
    const distance = distanceAbove < 0 ? distanceAbove : Math.max(0, Math.min(distanceAbove, distanceBelow));
    if (distance !== 0) page.scrollTo({ animated: !isStill, y: Math.max(0, window.scrollTop + distance) });
  });
}
