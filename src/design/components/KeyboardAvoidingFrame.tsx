import { type ViewProps } from 'react-native';
import { KeyboardAvoidingView } from 'react-native-keyboard-controller';

export type KeyboardAvoidingFrameProps = ViewProps & {
  enabled?: boolean;
  /** How far the frame's parent stands below the top of the window. */
  verticalOffset?: number;
};

/** Gives up the part of its height that the keyboard covers. */
export function KeyboardAvoidingFrame({ verticalOffset, ...viewProps }: KeyboardAvoidingFrameProps) {
  return <KeyboardAvoidingView {...viewProps} behavior="height" keyboardVerticalOffset={verticalOffset} />;
}
