import { type ScrollViewProps } from 'react-native';

/** A reversed column holds on to its lower end by itself, and the messages in it keep their order. */
export const growUpwards: ScrollViewProps = { style: { flexDirection: 'column-reverse' } };
