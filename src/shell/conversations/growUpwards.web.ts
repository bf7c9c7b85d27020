import { type ScrollViewProps } from 'react-native';

/**
 * A reversed column holds on to its lower end by itself, and the messages in it keep their order. The arrow keys reach
 * it by a stop of its own, since messages have none.
 */
export const growUpwards: ScrollViewProps = { style: { flexDirection: 'column-reverse' }, tabIndex: 0 };
