/*
 * Draws a horizontal bar whose fill is a percentage of the track's width, and announces the same
 * percentage to screen readers. The page direction decides the side from which it fills.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { announcedProgress } from '../accessibility/announcedState';
import { useDirection } from '../text/pageDirection';
import { korvantaTokens } from '../tokens';

type ProgressBarProps = {
  /** From 0 to 1. */
  progress: number;
  /** The accessibility label. */
  label: string;
  color?: string;
  /** For a bar with a visible label above it. */
  thin?: boolean;
  style?: StyleProp<ViewStyle>;
};

export function ProgressBar({
  progress,
  label,
  color = korvantaTokens.colors.aqua,
  thin = false,
  style,
}: ProgressBarProps) {
  // `|| 0` turns NaN into 0, which `Math.min` and `Math.max` would otherwise pass on into the
  // width. The limits turn 1.4 into 100 and -0.2 into 0.
  const percent = Math.min(1, Math.max(0, progress || 0)) * 100;
  return (
    <View
      {...announcedProgress(label, percent)}
      style={[styles.track, { direction: useDirection() }, thin && styles.thinTrack, style]}
    >
      <View style={[styles.fill, { backgroundColor: color, width: `${percent}%` }]} />
    </View>
  );
}

const { colors, radii } = korvantaTokens;

const styles = StyleSheet.create({
  track: {
    backgroundColor: colors.progressTrack,
    borderRadius: radii.pill,
    height: 8,
    overflow: 'hidden',
    width: '100%',
  },
  thinTrack: { height: 4 },
  // Even at 0 percent the start of the bar is visible.
  fill: { alignSelf: 'flex-start', borderRadius: radii.pill, height: '100%', minWidth: 2 },
});
