import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { DOUBLE_PRESS } from '../doublePress';

/** Covers its parent for a moment after mounting, so that the second touch of a double press hits nothing in it. */
export function DoublePressShield() {
  const [isOver, setIsOver] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsOver(true), DOUBLE_PRESS);
    return () => clearTimeout(timer);
  }, []);
  // Without `collapsable={false}`, Android would flatten the empty view away.
  return isOver ? null : <View aria-hidden collapsable={false} style={StyleSheet.absoluteFill} />;
}
