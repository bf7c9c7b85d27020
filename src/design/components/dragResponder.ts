import { type ViewProps, type ViewStyle } from 'react-native';
import { resetDoublePress } from '../doublePress';

/**
 * For a view that is dragged, with `onResponderStart` and `onResponderMove`, without scrolling the page. Its style
 * needs `DRAG_STYLE`.
 */
export const dragResponder: ViewProps = {
  onStartShouldSetResponder: () => true,
  onMoveShouldSetResponder: () => true,
  onResponderTerminationRequest: () => false,
  onResponderGrant: () => {
    resetDoublePress();
    // Without this return value Android would scroll anyway.
    return true;
  },
};

/** Keeps browsers from scrolling during the drag. */
export const DRAG_STYLE = { touchAction: 'none' } as ViewStyle;
