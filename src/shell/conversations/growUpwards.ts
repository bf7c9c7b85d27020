import { type ScrollViewProps } from 'react-native';

/** Keeps visible messages in place when older ones are added above. Skips index 0, the button for older messages. */
export const growUpwards: ScrollViewProps = { maintainVisibleContentPosition: { minIndexForVisible: 1 } };
