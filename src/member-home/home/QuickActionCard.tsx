/*
 * Draws a pressable tile as layers: a picture or a large icon, a gradient, two corner marks, and
 * finally the badge with the texts. Later elements are drawn over earlier ones, so the order of
 * the JSX matters: with `Scrim` at the end, the gradient would cover the texts. The layers ignore
 * touches, so the outer `Pressable` receives a press anywhere on the tile.
 */
import { useId } from 'react';
import { Image, type ImageSourcePropType, Pressable, StyleSheet, Text, View } from 'react-native';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';
import { AppIcon } from '@/design';
import { type AppIconName } from '@/design/components/AppIcon';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';

type QuickActionCardProps = {
  /**
   * Appears in the badge whether or not there is an `image`.
   */
  icon: AppIconName;
  title: string;
  subtitle: string;
  /** The background; by default the icon, large and faint. */
  image?: ImageSourcePropType;
  onPress: () => void;
};

/** A link to one action, styled like a camera's viewfinder. */
export function QuickActionCard({ icon, title, subtitle, image, onPress }: QuickActionCardProps) {
  // The label and the hint carry both texts, so a screen reader can announce the tile as one
  // button. `aria-hidden` keeps the background out of it.
  return (
    <Pressable
      accessibilityHint={subtitle}
      accessibilityLabel={title}
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) => [styles.tile, pressed && styles.pressed]}
    >
      <View aria-hidden style={styles.ground}>
        {image ? (
          <Image accessibilityLabel="" alt="" resizeMode="cover" source={image} style={styles.picture} />
        ) : (
          <AppIcon color={colors.aqua} name={icon} size={104} style={styles.faintIcon} />
        )}
      </View>
      <Scrim />
      <View style={[styles.corner, styles.startCorner]} />
      <View style={[styles.corner, styles.endCorner]} />
      <View style={styles.foot}>
        <View>
          <View style={styles.scanLine} />
          <View style={styles.badge}>
            <AppIcon color={colors.aqua} name={icon} size={26} />
          </View>
        </View>
        <Text style={textStyles.name}>{title}</Text>
        <Text style={textStyles.label}>{subtitle}</Text>
      </View>
    </Pressable>
  );
}

/** A gradient, darkest at the bottom behind the texts. */
function Scrim() {
  // `url(#…)` finds the gradient by its id. The home tab can show two tiles at once, so each needs
  // an id of its own.
  const id = useId();
  // The opacity rises from 0.1 at the top to 0.86 at 55% of the height, then only to 0.92. This
  // leaves the upper part of the picture visible and the lower 45% almost evenly dark.
  return (
    <View style={styles.layer}>
      <Svg height="100%" width="100%">
        <Defs>
          <LinearGradient id={id} x1="0" x2="0" y1="0" y2="1">
            <Stop offset="0" stopColor={colors.canvas} stopOpacity={0.1} />
            <Stop offset="0.55" stopColor={colors.canvas} stopOpacity={0.86} />
            <Stop offset="1" stopColor={colors.canvas} stopOpacity={0.92} />
          </LinearGradient>
        </Defs>
        <Rect fill={`url(#${id})`} height="100%" width="100%" />
      </Svg>
    </View>
  );
}

const { colors, motion, radii, spacing } = korvantaTokens;

/**
 * Shared by the background and the scrim, so that both fill the tile and ignore touches. `as
 * const` keeps the type of `pointerEvents` at the literal 'none'; a plain `string` wouldn't fit
 * the style type.
 */
const layer = { ...StyleSheet.absoluteFill, pointerEvents: 'none' } as const;
/**
 * The length of both strokes of a corner mark, which has a border only at the top and on one side.
 */
const CORNER = 14;
/**
 * Also places the scan line: 36 / 2 = 18 below the top of the badge.
 */
const BADGE = 36;
/** The background colour of the picture file, so that the picture's edges don't show. */
const PICTURE_GROUND = '#040c0d';

/**
 * In a row, `flexBasis: 0` with equal `flexGrow` gives the tiles the same width whatever their
 * texts. `overflow: 'hidden'` cuts the layers off at the rounded corners.
 */
const styles = StyleSheet.create({
  tile: {
    borderColor: colors.line,
    borderRadius: radii.card,
    borderWidth: 1,
    flexBasis: 0,
    flexGrow: 1,
    minHeight: 150,
    overflow: 'hidden',
  },
  pressed: { opacity: 0.86, transform: [{ scale: motion.pressedScale }] },
  layer,
  ground: { ...layer, alignItems: 'center', backgroundColor: PICTURE_GROUND, justifyContent: 'center' },
  // If the picture were wider, `cover` would cut off the figure's head.
  picture: { alignSelf: 'flex-end', height: '100%', maxWidth: 200, width: '100%' },
  faintIcon: { opacity: 0.24 },
  corner: {
    borderColor: colors.aqua,
    borderTopWidth: 2,
    height: CORNER,
    opacity: 0.7,
    pointerEvents: 'none',
    position: 'absolute',
    top: spacing[3],
    width: CORNER,
  },
  startCorner: { borderStartWidth: 2, start: spacing[3] },
  endCorner: { borderEndWidth: 2, end: spacing[3] },
  // Runs through the middle of the badge, where it crosses no text.
  scanLine: {
    backgroundColor: colors.aqua,
    end: spacing[1],
    height: 1,
    opacity: 0.5,
    position: 'absolute',
    start: spacing[1],
    top: BADGE / 2,
  },
  foot: { flexGrow: 1, justifyContent: 'flex-end', padding: spacing[2], pointerEvents: 'none' },
  badge: {
    alignItems: 'center',
    alignSelf: 'flex-start',
    backgroundColor: colors.petrol,
    borderColor: colors.lineStrong,
    borderRadius: radii.medium,
    borderWidth: 1,
    height: BADGE,
    justifyContent: 'center',
    marginBottom: spacing[2],
    width: BADGE,
  },
});
