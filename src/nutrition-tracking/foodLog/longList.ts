import { type ViewStyle } from 'react-native';

/** For what holds many rows, one below the other. */
export const longList: ViewStyle = {};
