import { View } from 'react-native';
import { type KeyboardAvoidingFrameProps } from './KeyboardAvoidingFrame';

/** The browser itself makes room for its keyboard. */
export function KeyboardAvoidingFrame({ enabled, verticalOffset, ...viewProps }: KeyboardAvoidingFrameProps) {
  return <View {...viewProps} />;
}
