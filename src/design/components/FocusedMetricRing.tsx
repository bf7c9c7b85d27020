/*
 * Animates the fraction that `MetricRingContent` draws. Gaining focus empties the ring and fills
 * it to the latest progress; a change of progress during focus moves it on from where it is. Two
 * refs connect these effects.
 */
import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useRef, useState } from 'react';
import { Animated, Easing } from 'react-native';
import { MetricRingContent, type MetricRingContentProps } from './MetricRingContent';
import { clampProgress } from './ringGeometry';

type FocusedMetricRingProps = Omit<MetricRingContentProps, 'shownFraction'> & { animationDuration: number };

/** Fills from empty each time its screen gains focus. */
export function FocusedMetricRing({ animationDuration, ...ring }: FocusedMetricRingProps) {
  const progress = clampProgress(ring.progress);
  const [shownFraction] = useState(() => new Animated.Value(0));
  // Lets the focus effect read the newest progress without depending on it. As a dependency, each
  // change would run that effect again and empty the ring.
  const latestProgress = useRef(progress);
  /** The fraction that the arc animates to; null while the screen has no focus. */
  const target = useRef<number | null>(null);

  const moveTo = useCallback(
    (fraction: number) => {
      target.current = fraction;
      Animated.timing(shownFraction, {
        toValue: fraction,
        duration: animationDuration,
        easing: Easing.out(Easing.cubic),
        useNativeDriver: false,
      }).start();
    },
    [animationDuration, shownFraction],
  );

  useFocusEffect(
    useCallback(() => {
      shownFraction.setValue(0);
      moveTo(latestProgress.current);
      return () => {
        target.current = null;
        shownFraction.stopAnimation();
      };
    }, [moveTo, shownFraction]),
  );

  useEffect(() => {
    latestProgress.current = progress;
    // On mount the focus effect above has already set `target`, so the same progress doesn't start
    // a second animation. Without focus, only the ref is updated.
    if (target.current !== null && target.current !== progress) moveTo(progress);
  }, [moveTo, progress]);

  return <MetricRingContent {...ring} shownFraction={shownFraction} />;
}
