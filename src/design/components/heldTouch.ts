import { type ViewProps, type ViewStyle } from 'react-native';
import { countNextTouch } from '../doublePress';

/**
 * For a part that follows the finger, by `onResponderStart` and `onResponderMove`: the page doesn't scroll along.
 * `HELD_TOUCH` belongs to its style.
 */
export const heldTouch: ViewProps = {
  onStartShouldSetResponder: () => true,
  onMoveShouldSetResponder: () => true,
  onResponderTerminationRequest: () => false,
  onResponderGrant: () => {
    countNextTouch();
    // Without this answer Android scrolls all the same.
    return true;
  },
};

/** What browsers go by. */
export const HELD_TOUCH = { touchAction: 'none' } as ViewStyle;
