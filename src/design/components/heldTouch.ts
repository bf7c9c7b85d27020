import { type ViewProps, type ViewStyle } from 'react-native';
import { countNextTouch } from '../doublePress';

/**
 * For a view that is dragged, with `onResponderStart` and `onResponderMove`, without scrolling the page. Its style
 * needs `HELD_TOUCH`.
 */
export const heldTouch: ViewProps = {
  onStartShouldSetResponder: () => true,
  onMoveShouldSetResponder: () => true,
  onResponderTerminationRequest: () => false,
  onResponderGrant: () => {
    countNextTouch();
    // Without this return value Android would scroll anyway.
    return true;
  },
};

/** Keeps browsers from scrolling during the drag. */
export const HELD_TOUCH = { touchAction: 'none' } as ViewStyle;
