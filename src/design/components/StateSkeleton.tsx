/*
 * Imitates the outline of content that is still loading, with grey blocks inside one labelled
 * container. The variant picks both the container's style and the blocks: a picture beside two
 * lines of text for a row, a picture above them otherwise.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useDirection } from '../text/pageDirection';
import { korvantaTokens } from '../tokens';
import { SkeletonBlock } from './Skeleton';

/**
 * Each variant is also a key of `styles`, so a new one needs an entry there.
 */
type StateSkeletonProps = { variant?: 'card' | 'hero' | 'row'; style?: StyleProp<ViewStyle> };

/** The skeleton of a whole card, hero or row, announced as one element. */
export function StateSkeleton({ variant = 'card', style }: StateSkeletonProps) {
  const direction = useDirection();
  return (
    <View
      accessible
      accessibilityLabel="در حال بارگذاری"
      accessibilityRole="progressbar"
      style={[styles[variant], { direction }, style]}
    >
      {variant === 'row' ? (
        <>
          <SkeletonBlock height={76} width={92} />
          <View style={styles.rowTexts}>
            <SkeletonBlock height={18} width="72%" />
            <SkeletonBlock height={12} width="46%" />
          </View>
        </>
      ) : (
        <>
          <SkeletonBlock height={variant === 'hero' ? 170 : 110} />
          <SkeletonBlock height={20} width="64%" />
          <SkeletonBlock height={13} width="42%" />
        </>
      )}
    </View>
  );
}

const { colors, radii, spacing } = korvantaTokens;

/**
 * Kept outside `styles` so that `hero` can spread it and change just the radius. The blocks of a
 * card add up to 110 + 20 + 13 = 143, those of a hero to 203, before gaps, padding and borders.
 */
const card: ViewStyle = {
  backgroundColor: colors.surface,
  borderColor: colors.line,
  borderRadius: radii.card,
  borderWidth: 1,
  gap: spacing[3],
  padding: spacing[4],
};

const styles = StyleSheet.create({
  card,
  hero: { ...card, borderRadius: radii.extraLarge },
  row: {
    alignItems: 'center',
    borderBottomColor: colors.line,
    borderBottomWidth: 1,
    flexDirection: 'row',
    gap: spacing[3],
    paddingVertical: spacing[3],
  },
  rowTexts: { flex: 1, gap: spacing[2] },
});
