import { type ScrollViewProps } from 'react-native';

/** Adds older messages at the top without moving the visible ones. Index 0 is the button that loads them. */
export const growUpwards: ScrollViewProps = { maintainVisibleContentPosition: { minIndexForVisible: 1 } };
