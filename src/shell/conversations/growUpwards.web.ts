import { type ScrollViewProps } from 'react-native';

/**
 * `column-reverse` on the scroll container keeps the scroll position at the lower end, and leaves the messages inside
 * in order. `tabIndex` makes the list scrollable with the arrow keys, since no message in it is focusable.
 */
export const growUpwards: ScrollViewProps = { style: { flexDirection: 'column-reverse' }, tabIndex: 0 };
