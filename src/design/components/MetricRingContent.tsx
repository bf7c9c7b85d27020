/*
 * Draws a circular progress indicator: a full track circle, an arc over it for the progress, and a
 * text in the centre. One geometry calculation feeds both circles, so they share centre, radius
 * and stroke width. The length of the arc comes from a fixed dash offset or, when an animated
 * value is passed, from an interpolation of that value. The percentage and the screen reader
 * announcement follow `progress` in both cases.
 */
import { Animated, type StyleProp, View, type ViewStyle } from 'react-native';
import Svg, { Circle } from 'react-native-svg';
import { announcedProgress } from '../accessibility/announcedState';
import { useTextDirection } from '../text/pageDirection';
import { formatPersianNumber } from '../text/persianNumber';
import { korvantaTokens } from '../tokens';
import { RingCentre } from './RingCentre';
import { calculateRingGeometry, clampProgress } from './ringGeometry';

export type MetricRingContentProps = {
  /** From 0 to 1. */
  progress: number;
  /** The accessibility label; with `showLabel` also the visible caption. */
  label: string;
  /** Replaces the percentage in the centre. */
  valueLabel?: string;
  color?: string;
  size?: number;
  strokeWidth?: number;
  showLabel?: boolean;
  style?: StyleProp<ViewStyle>;
  /** How much of the arc is filled, as an animated value from 0 to 1. By default it is `progress`. */
  shownFraction?: Animated.Value;
};

/**
 * Created once for the module: inside the component, each render would make a new component type
 * and remount the arc.
 */
const AnimatedCircle = Animated.createAnimatedComponent(Circle);

export function MetricRingContent({
  progress,
  label,
  valueLabel,
  color = korvantaTokens.colors.aqua,
  size = 92,
  strokeWidth = 8,
  showLabel = true,
  style,
  shownFraction,
}: MetricRingContentProps) {
  const textDirection = useTextDirection(undefined, 'center');
  const percent = Math.round(clampProgress(progress) * 100);
  const { radius, circumference, dashOffset } = calculateRingGeometry(size, strokeWidth, progress);
  const circle = { cx: size / 2, cy: size / 2, r: radius, fill: 'none', strokeWidth };
  // Dash and gap are each one circumference long, so an offset of a full circumference hides the
  // arc and 0 shows all of it. The rotation moves its start from three o'clock to twelve.
  const arc = {
    ...circle,
    stroke: color,
    strokeDasharray: [circumference, circumference],
    strokeLinecap: 'round',
    transform: `rotate(-90 ${size / 2} ${size / 2})`,
  } as const;
  return (
    <View {...announcedProgress(label, percent)} style={[{ height: size, width: size }, style]}>
      <Svg height={size} width={size}>
        <Circle {...circle} stroke={korvantaTokens.colors.progressTrack} />
        {shownFraction ? (
          <AnimatedCircle
            {...arc}
            strokeDashoffset={shownFraction.interpolate({ inputRange: [0, 1], outputRange: [circumference, 0] })}
          />
        ) : (
          <Circle {...arc} strokeDashoffset={dashOffset} />
        )}
      </Svg>
      <RingCentre
        caption={showLabel ? label : undefined}
        captionStyle={textDirection}
        value={valueLabel ?? `${formatPersianNumber(percent)}٪`}
      />
    </View>
  );
}
