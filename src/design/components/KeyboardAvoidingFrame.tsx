import { StyleSheet, View, type ViewProps } from 'react-native';
import { KeyboardAvoidingView } from 'react-native-keyboard-controller';

export type KeyboardAvoidingFrameProps = ViewProps & {
  enabled?: boolean;
  /** How far the frame's parent stands below the top of the window. */
  verticalOffset?: number;
};

/** Fills its parent, and gives up the part of its height that the keyboard covers. */
export function KeyboardAvoidingFrame({ enabled, verticalOffset, ...viewProps }: KeyboardAvoidingFrameProps) {
  // The library's "height" never takes back the height that it has set: a page would keep it when the phone is turned.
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
