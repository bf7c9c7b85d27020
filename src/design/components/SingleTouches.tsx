import { type ReactNode } from 'react';
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';
import { countNextTouch, isSecondTouch, touchEnds } from '../doublePress';

/** Around all pages: where two touches come instead of one, the second presses nothing that the first has brought. */
export const SingleTouches = ({ children }: { children: ReactNode }) => (
  <View
    onStartShouldSetResponderCapture={takeSecondTouch}
    // One that scrolls, or stops a list, is cancelled and has pressed nothing.
    onTouchCancel={countNextTouch}
    onTouchEnd={({ nativeEvent }) => touchEnds(nativeEvent.timestamp)}
    style={styles.unseen}
  >
    {children}
  </View>
);

function takeSecondTouch({ nativeEvent }: GestureResponderEvent): boolean {
  // Another finger, or the same thumb felt twice, would end the press that is under way.
  if (nativeEvent.touches.length > 1) return false;
  return isSecondTouch({ x: nativeEvent.pageX, y: nativeEvent.pageY, at: nativeEvent.timestamp });
}

const styles = StyleSheet.create({
  // Without a native view: on Android that would take the finger's movement too, and nothing in it could scroll.
  unseen: { display: 'contents' },
});
