import { type ReactNode } from 'react';
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';
import { resetDoublePress, isSecondTouch, touchEnds } from '../doublePress';

/** Wraps all pages: the second touch of a double press doesn't press what the first one has brought up. */
export const DoublePressFilter = ({ children }: { children: ReactNode }) => (
  <View
    onStartShouldSetResponderCapture={takeSecondTouch}
    // A touch that scrolls or stops a list is cancelled: it has pressed nothing, so the next one counts.
    onTouchCancel={resetDoublePress}
    onTouchEnd={({ nativeEvent }) => touchEnds(nativeEvent.timestamp)}
    style={styles.unseen}
  >
    {children}
  </View>
);

function takeSecondTouch({ nativeEvent }: GestureResponderEvent): boolean {
  // Capturing a second simultaneous touch, of another finger or the same thumb, would cancel the press in progress.
  if (nativeEvent.touches.length > 1) return false;
  return isSecondTouch({ x: nativeEvent.pageX, y: nativeEvent.pageY, at: nativeEvent.timestamp });
}

const styles = StyleSheet.create({
  // `display: 'contents'` creates no native view. On Android, one would also capture the finger's movement, and nothing
  // inside could scroll.
  unseen: { display: 'contents' },
});
