import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { getRowDirectionStyle } from '../text/direction';
import { useDirection, useTextDirection } from '../text/pageDirection';
import { textStyles } from '../text/textStyles';
import { korvantaTokens } from '../tokens';
import { AppIcon, type AppIconName } from './AppIcon';

const { colors, radii, spacing, typography } = korvantaTokens;

const tones = {
  accent: { ground: colors.aquaAtmosphere, text: colors.aqua },
  quiet: { ground: colors.surfaceHighlight, text: colors.muted },
  /** For a badge on a picture: has a dark background. */
  picture: { ground: colors.mediaOverlay, text: colors.ink },
  /** For a count of something new, such as unread messages. */
  count: { ground: colors.aqua, text: colors.petrol },
};

type BadgeProps = {
  label: string;
  tone?: keyof typeof tones;
  icon?: AppIconName;
  /** Shows a small aqua dot before the label. */
  dot?: boolean;
  style?: StyleProp<ViewStyle>;
};

/** A short label on an item or heading, such as its type or a count. For an item's state use `StateLabel`. */
export function Badge({ label, tone = 'accent', icon, dot = false, style }: BadgeProps) {
  const { ground, text } = tones[tone];
  const isBold = tone === 'accent' || tone === 'count';
  return (
    <View style={[styles.badge, getRowDirectionStyle(useDirection()), { backgroundColor: ground }, style]}>
      {dot && <View style={styles.dot} />}
      {icon && <AppIcon color={colors.aqua} name={icon} size={14} />}
      <Text style={[textStyles.label, styles.label, useTextDirection(), { color: text }, isBold && styles.bold]}>
        {label}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  badge: {
    alignItems: 'center',
    alignSelf: 'flex-start',
    borderRadius: radii.pill,
    gap: spacing[1],
    justifyContent: 'center',
    minWidth: 24,
    paddingHorizontal: spacing[2],
    paddingVertical: 3,
  },
  dot: { backgroundColor: colors.aqua, borderRadius: radii.pill, height: 6, marginEnd: 2, width: 6 },
  label: { flexShrink: 1 },
  bold: { fontWeight: typography.fontWeight.bold },
});
