/*
 * Slides its content up into place once, when it mounts.
 */
import { useEffect, useState } from 'react';
import { Animated, Easing, useWindowDimensions, type ViewProps } from 'react-native';
import { korvantaTokens } from '../tokens';

export type SlidingUpProps = ViewProps & {
  /** False while the modal around it closes. */
  isShown: boolean;
};

/**
 * `isShown` is taken out only to keep it from the `Animated.View`; it changes nothing here.
 */
export function SlidingUp({ isShown: _, style, ...viewProps }: SlidingUpProps) {
  const { height } = useWindowDimensions();
  // Starts one window height down, for example at 800, and runs to 0. The initializer runs once,
  // so a later change of `height` doesn't restart it.
  const [distance] = useState(() => new Animated.Value(height));
  useEffect(() => {
    Animated.timing(distance, {
      duration: korvantaTokens.motion.mediumMs,
      easing: Easing.out(Easing.cubic),
      toValue: 0,
      useNativeDriver: true,
    }).start();
  }, [distance]);
  return <Animated.View {...viewProps} style={[style, { transform: [{ translateY: distance }] }]} />;
}
