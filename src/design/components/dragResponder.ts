import { type ViewProps, type ViewStyle } from 'react-native';
import { resetDoublePress } from '../doublePress';

/**
 * Props for a view that can be dragged without scrolling the page. It also needs `DRAG_STYLE`, and handles the drag in
 * `onResponderStart` and `onResponderMove`.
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
