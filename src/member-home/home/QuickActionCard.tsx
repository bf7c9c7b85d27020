import { Image, type ImageSourcePropType, Pressable, StyleSheet, Text, View } from 'react-native';
import { AppIcon } from '@/design';
import { type AppIconName } from '@/design/components/AppIcon';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';

type QuickActionCardProps = {
  icon: AppIconName;
  title: string;
  subtitle: string;
  /** Behind the texts; without one the icon stands there, large and faint. */
  image?: ImageSourcePropType;
  onPress: () => void;
};

/** One way into a thing to do now, drawn like the view of a camera. */
export function QuickActionCard({ icon, title, subtitle, image, onPress }: QuickActionCardProps) {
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
      <View style={[styles.layer, styles.scrim]} />
      <View style={[styles.corner, styles.startCorner]} />
      <View style={[styles.corner, styles.endCorner]} />
      <View style={styles.scanLine} />
      <View style={styles.foot}>
        <View style={styles.badge}>
          <AppIcon color={colors.aqua} name={icon} size={26} />
        </View>
        <Text style={textStyles.name}>{title}</Text>
        <Text style={textStyles.label}>{subtitle}</Text>
      </View>
    </Pressable>
  );
}

const { colors, motion, radii, spacing } = korvantaTokens;

const layer = { ...StyleSheet.absoluteFill, pointerEvents: 'none' } as const;
const CORNER = 14;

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
  ground: { ...layer, alignItems: 'center', backgroundColor: colors.surface, justifyContent: 'center' },
  // Any wider, the figure would lose its head.
  picture: { height: '100%', maxWidth: 200, width: '100%' },
  faintIcon: { opacity: 0.24 },
  scrim: { backgroundColor: 'rgba(2,6,7,0.4)' },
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
  scanLine: {
    backgroundColor: colors.aqua,
    end: spacing[3],
    height: 1,
    opacity: 0.5,
    pointerEvents: 'none',
    position: 'absolute',
    start: spacing[3],
    top: '54%',
  },
  foot: { flexGrow: 1, justifyContent: 'flex-end', padding: spacing[3], pointerEvents: 'none' },
  badge: {
    alignItems: 'center',
    alignSelf: 'flex-start',
    backgroundColor: colors.petrol,
    borderColor: colors.lineStrong,
    borderRadius: radii.medium,
    borderWidth: 1,
    height: 36,
    justifyContent: 'center',
    marginBottom: spacing[2],
    width: 36,
  },
});
