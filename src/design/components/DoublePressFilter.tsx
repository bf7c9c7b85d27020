import { type ReactNode } from 'react';
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';
import { resetDoublePress, isSecondTouch, touchEnds } from '../doublePress';

/** Wraps all pages. Stops the second touch of a double press, which would hit what the first one has just opened. */
export const DoublePressFilter = ({ children }: { children: ReactNode }) => (
  <View
    onStartShouldSetResponderCapture={takeSecondTouch}
    // A touch that scrolls isn't the first half of a double press.
    onTouchCancel={resetDoublePress}
    onTouchEnd={({ nativeEvent }) => touchEnds(nativeEvent.timestamp)}
    style={styles.unseen}
  >
    {children}
  </View>
);

function takeSecondTouch({ nativeEvent }: GestureResponderEvent): boolean {
  // If two fingers touch at once, capturing the second touch would cancel the press of the first.
  if (nativeEvent.touches.length > 1) return false;
  return isSecondTouch({ x: nativeEvent.pageX, y: nativeEvent.pageY, at: nativeEvent.timestamp });
}

const styles = StyleSheet.create({
  // Creates no native view: on Android, a native one would also capture scroll gestures, and nothing could scroll.
  unseen: { display: 'contents' },
});
