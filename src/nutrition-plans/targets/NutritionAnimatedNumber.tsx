/*
 * Shows a number that a loop of animation frames drives through state. The accessibility label
 * holds the final value from the first render, so a screen reader isn't given the steps between.
 */
import { useEffect, useState } from 'react';
import { Easing, type StyleProp, Text, type TextStyle } from 'react-native';
import { formatPersianNumber } from '@/design/text/persianNumber';

type NutritionAnimatedNumberProps = {
  value: number;
  /** In milliseconds. */
  duration?: number;
  prefix?: string;
  style?: StyleProp<TextStyle>;
};

const easeOut = Easing.out(Easing.cubic);

/** Counts up from zero to its value, again after every change. */
export function NutritionAnimatedNumber({ value, duration = 900, prefix = '', style }: NutritionAnimatedNumberProps) {
  const [shown, setShown] = useState(0);

  useEffect(() => {
    const startedAt = Date.now();
    let frame = requestAnimationFrame(function count() {
      // Progress follows the clock, not the number of frames, so slow frames don't prolong it.
      // Halfway, the easing gives 1 − 0.5³ = 0.875, so 2000 shows as 1750.
      const progress = Math.min(1, (Date.now() - startedAt) / duration);
      setShown(value * easeOut(progress));
      if (progress < 1) frame = requestAnimationFrame(count);
    });
    return () => cancelAnimationFrame(frame);
  }, [duration, value]);

  const textOf = (number: number) => prefix + formatPersianNumber(number, { maximumFractionDigits: 1 });
  return (
    <Text accessibilityLabel={textOf(value)} style={style}>
      {textOf(shown)}
    </Text>
  );
}
