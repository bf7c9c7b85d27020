import { type ScrollViewProps } from 'react-native';

/** Older messages join at the top without moving what is read; the first child is the button that asks for them. */
export const growUpwards: ScrollViewProps = { maintainVisibleContentPosition: { minIndexForVisible: 1 } };
