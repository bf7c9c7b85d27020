/*
 * Draws two parts of a total as arcs on one ring, with their combined percentage in the centre.
 * The outer component only chooses between a sweep that restarts on focus and a fixed, finished
 * one; both feed the same content. The sweep runs from 0 to 1 and scales both arcs together, while
 * the percentage and the announced progress have their final values at once.
 */
import { useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';
import { Animated, Easing, View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';
import { announcedProgress } from '@/design/accessibility/announcedState';
import { LTR_CENTER_TEXT } from '@/design/text/direction';
import { formatPersianNumber } from '@/design/text/persianNumber';
import { RingCentre } from '@/design/components/RingCentre';
import { clampProgress } from '@/design/components/ringGeometry';
import { korvantaTokens } from '@/design/tokens';
import { ringShares } from './ringShares';

type RingProps = {
  /** The accessibility label. */
  label: string;
  primaryValue: number;
  additionalValue: number;
  total: number;
  size?: number;
  strokeWidth?: number;
  bmrColor?: string;
  additionalColor?: string;
};

type NutritionDualMetricRingProps = RingProps & { animationDuration?: number; animateOnFocus?: boolean };

const AnimatedCircle = Animated.createAnimatedComponent(Circle);
/**
 * Shared by all rings that don't animate, so nothing may ever animate or set it.
 */
const WHOLE = new Animated.Value(1);

/** A ring with two adjacent arcs, one for each part of the total. */
export function NutritionDualMetricRing({
  animationDuration = 900,
  animateOnFocus = true,
  ...ring
}: NutritionDualMetricRingProps) {
  return animateOnFocus ? (
    <FocusedNutritionDualMetricRing {...ring} animationDuration={animationDuration} />
  ) : (
    <NutritionDualMetricRingContent {...ring} sweep={WHOLE} />
  );
}

/** Fills from empty each time its screen gains focus. */
function FocusedNutritionDualMetricRing({ animationDuration, ...ring }: RingProps & { animationDuration: number }) {
  // The state initializer creates the value once, so renders during the sweep keep using the same
  // one.
  const [sweep] = useState(() => new Animated.Value(0));
  // Without `useCallback`, each render would pass a new effect and restart the sweep.
  useFocusEffect(
    useCallback(() => {
      // The value still stands where the last sweep ended, so it has to go back to zero first.
      sweep.setValue(0);
      Animated.timing(sweep, {
        toValue: 1,
        duration: animationDuration,
        easing: Easing.out(Easing.cubic),
        useNativeDriver: false,
      }).start();
      // Stops a sweep that is still running when the screen loses focus or the duration changes.
      return () => sweep.stopAnimation();
    }, [animationDuration, sweep]),
  );
  return <NutritionDualMetricRingContent {...ring} sweep={sweep} />;
}

function NutritionDualMetricRingContent({
  label,
  primaryValue,
  additionalValue,
  total,
  size = 94,
  strokeWidth = 7,
  bmrColor = colors.blue,
  additionalColor = colors.aqua,
  sweep,
}: RingProps & { sweep: Animated.Value }) {
  const { primary, additional } = ringShares({ primaryValue, additionalValue, total });
  // With shares of 0.6 and 0.25 the combined arc reaches 0.85 and the centre reads 85 percent. The
  // primary arc hides the first 0.6, which leaves 0.25 in the additional colour.
  const combined = clampProgress(primary + additional);
  const percent = Math.round(100 * combined);
  // Leaves room for the stroke inside the square: the defaults give (94 − 14 − 4) / 2 = 38.
  const radius = (size - 2 * strokeWidth - 4) / 2;
  const circumference = 2 * Math.PI * radius;
  const circle = { cx: size / 2, cy: size / 2, fill: 'none', r: radius, strokeWidth };
  // The dash is as long as the circle, and the offset hides the part not reached. A share of 0.25
  // ends at an offset of three quarters of the circumference, so one quarter is drawn. The
  // rotation moves the start from the right-hand side to the top.
  const arc = (share: number) => ({
    ...circle,
    strokeDasharray: [circumference, circumference],
    strokeDashoffset: sweep.interpolate({
      inputRange: [0, 1],
      outputRange: [circumference, circumference * (1 - share)],
    }),
    transform: `rotate(-90 ${size / 2} ${size / 2})`,
  });
  return (
    <View {...announcedProgress(label, percent)} style={{ height: size, width: size }}>
      <Svg height={size} width={size}>
        <Circle {...circle} stroke={colors.progressTrack} />
        {/* This arc spans both parts. The next one covers the primary part, so only the additional part shows. */}
        <AnimatedCircle {...arc(combined)} stroke={additionalColor} />
        <AnimatedCircle {...arc(primary)} stroke={bmrColor} />
      </Svg>
      <RingCentre caption="TDEE" captionStyle={LTR_CENTER_TEXT} value={`${formatPersianNumber(percent)}٪`} />
    </View>
  );
}

/**
 * The default colours above may use this, since default parameters are evaluated at each call,
 * after the module has loaded.
 */
const { colors } = korvantaTokens;
