/*
 * Draws a large button for choosing a product mode, with an icon tile, a label and optionally a
 * description. The mode "both" stands out through its colors and a badge, and the tone affects
 * only that mode. The card keeps no state: the caller decides when it is disabled or loading and
 * handles the press.
 */
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import { type ProductMode } from '@/core/profile/profileRecords';
import { AppIcon, Badge } from '@/design';
import { announcedState } from '@/design/accessibility/announcedState';
import { type AppIconName } from '@/design/components/AppIcon';
import { RTL_ROW } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';

type ModeCardProps = {
  mode: ProductMode;
  label: string;
  /**
   * Its absence also changes the layout: the bar beside the tile goes away, and the badge moves
   * from above the label to below it. An empty string keeps the bar and the upper badge but shows
   * no text.
   */
  description?: string;
  /**
   * Blocks presses and fades the card. Loading alone only replaces the icon with a spinner and is
   * announced as busy, so set this as well during a save.
   */
  disabled: boolean;
  /** The choice is being saved. */
  loading?: boolean;
  /** "amber" gives the recommended mode an amber icon, "aqua" gives it a dark icon on an aqua tile. */
  tone?: 'amber' | 'aqua';
  /**
   * Lowers the minimum height from 120 to 104 and the tile from 64 to 56.
   */
  compact?: boolean;
  onPress: () => void;
};

/**
 * The Record type requires an icon for each product mode, so a new mode doesn't compile without
 * one.
 */
const icons: Record<ProductMode, AppIconName> = { training: 'training', nutrition: 'nutrition', both: 'target' };

/** A button for one product mode. It marks the mode "both" as recommended. */
export function ModeCard({
  mode,
  label,
  description,
  disabled,
  loading = false,
  tone = 'aqua',
  compact = false,
  onPress,
}: ModeCardProps) {
  const isRecommended = mode === 'both';
  // False for the other modes, which React renders as nothing.
  const badge = isRecommended && <Badge label="پیشنهاد کروانتا" />;
  const recommendedTile = tone === 'amber' ? styles.warmTile : styles.filledTile;
  const recommendedIcon = tone === 'amber' ? colors.amber : colors.petrol;
  // A mode that isn't recommended has an aqua icon whatever the tone. The spinner takes the same
  // color as the icon it replaces.
  const iconColor = isRecommended ? recommendedIcon : colors.aqua;
  return (
    <Pressable
      accessibilityLabel={label}
      accessibilityRole="button"
      {...announcedState({ busy: loading, disabled })}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [
        styles.card,
        compact && styles.compactCard,
        isRecommended && styles.recommendedCard,
        pressed && styles.pressedCard,
        disabled && styles.disabledCard,
      ]}
    >
      <View style={[styles.tile, compact && styles.compactTile, isRecommended && recommendedTile]}>
        {loading ? <ActivityIndicator color={iconColor} /> : <AppIcon color={iconColor} name={icons[mode]} size={28} />}
      </View>
      {description !== undefined && <View style={[styles.bar, isRecommended && styles.recommendedBar]} />}
      <View style={styles.text}>
        {description !== undefined && badge}
        <Text style={textStyles.sectionTitle}>{label}</Text>
        {description ? <Text style={textStyles.mutedText}>{description}</Text> : null}
        {description === undefined && badge}
      </View>
    </Pressable>
  );
}

const { colors, motion, radii, spacing } = korvantaTokens;

/**
 * The card and the tile combine these in lists where later styles win, so the recommended colors
 * must come after the base style that they override.
 */
const styles = StyleSheet.create({
  card: {
    ...RTL_ROW,
    alignItems: 'center',
    backgroundColor: colors.surface,
    borderColor: colors.line,
    borderRadius: radii.extraLarge,
    borderWidth: 1,
    gap: spacing[4],
    minHeight: 120,
    padding: spacing[4],
  },
  compactCard: { minHeight: 104 },
  recommendedCard: { backgroundColor: colors.teal, borderColor: colors.aqua },
  pressedCard: { opacity: 0.88, transform: [{ scale: motion.pressedScale }] },
  disabledCard: { opacity: 0.52 },
  tile: {
    alignItems: 'center',
    backgroundColor: colors.hero,
    borderRadius: radii.large,
    height: 64,
    justifyContent: 'center',
    width: 64,
  },
  compactTile: { height: 56, width: 56 },
  filledTile: { backgroundColor: colors.aqua },
  warmTile: { backgroundColor: colors.warningSurface },
  bar: { alignSelf: 'stretch', backgroundColor: colors.lineStrong, borderRadius: radii.pill, width: 2 },
  recommendedBar: { backgroundColor: colors.aqua },
  text: { flex: 1, gap: spacing[1] },
});
