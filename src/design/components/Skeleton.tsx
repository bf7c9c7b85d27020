import { type DimensionValue, StyleSheet, View, type ViewProps } from 'react-native';
import { korvantaTokens } from '../tokens';

const { colors, radii, spacing } = korvantaTokens;

type SkeletonProps = {
  width?: DimensionValue;
  height?: number;
  radius?: number;
  style?: ViewProps['style'];
  accessibilityLabel?: string;
};

/** A static placeholder for content that is loading. */
export function Skeleton({ accessibilityLabel = 'در حال بارگذاری', ...block }: SkeletonProps) {
  return (
    <SkeletonBlock {...block} accessible accessibilityLabel={accessibilityLabel} accessibilityRole="progressbar" />
  );
}

/** A `Skeleton` without accessibility props, for a group of them that is announced as one element. */
export function SkeletonBlock({
  width = '100%',
  height = spacing[4],
  radius = radii.small,
  style,
  ...viewProps
}: Omit<SkeletonProps, 'accessibilityLabel'> & ViewProps) {
  return <View {...viewProps} style={[styles.block, { borderRadius: radius, height, width }, style]} />;
}

const styles = StyleSheet.create({
  block: { backgroundColor: colors.surfaceRaised, opacity: 0.78 },
});
