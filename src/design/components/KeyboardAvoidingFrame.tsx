import { StyleSheet, View, type ViewProps } from 'react-native';
import { KeyboardAvoidingView } from 'react-native-keyboard-controller';

export type KeyboardAvoidingFrameProps = ViewProps & {
  enabled?: boolean;
  /** Distance from the top of the window to the frame's parent. */
  verticalOffset?: number;
};

/** Fills its parent, except for the height that the keyboard covers. */
export function KeyboardAvoidingFrame({ enabled, verticalOffset, ...viewProps }: KeyboardAvoidingFrameProps) {
  // Not `behavior="height"`: the library never resets that height, and the page would keep it after a rotation.
  return (
    <KeyboardAvoidingView
      behavior="padding"
      enabled={enabled}
      keyboardVerticalOffset={verticalOffset}
      style={styles.room}
    >
      <View {...viewProps} />
    </KeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({ room: { flex: 1 } });
