import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { DOUBLE_PRESS } from '../doublePress';

/**
 * Covers its parent while it is new, and takes the second touch of the press that has brought it: nobody chose what that
 * would meet there.
 */
export function FirstMoment() {
  const [isOver, setIsOver] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsOver(true), DOUBLE_PRESS);
    return () => clearTimeout(timer);
  }, []);
  // Without content Android would leave the view out.
  return isOver ? null : <View aria-hidden collapsable={false} style={StyleSheet.absoluteFill} />;
}
