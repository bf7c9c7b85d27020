import { type ScrollViewProps } from 'react-native';

/**
 * `column-reverse` keeps the scroll position at the lower end, without reversing the messages. `tabIndex` makes the
 * list scrollable with the arrow keys, since no message in it is focusable.
 */
export const growUpwards: ScrollViewProps = { style: { flexDirection: 'column-reverse' }, tabIndex: 0 };
