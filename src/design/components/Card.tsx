/*
 * Draws a bordered, rounded box that becomes one single button as soon as it gets `onPress`. Both
 * forms take the same props and the same style list, so a card looks equal either way until it is
 * pressed. The variant only picks background and border colours; shape, padding and shadow come
 * from the shared base style.
 */
import {
  Pressable,
  type PressableProps,
  type StyleProp,
  StyleSheet,
  View,
  type ViewProps,
  type ViewStyle,
} from 'react-native';
import { type Direction } from '../text/direction';
import { useDirection } from '../text/pageDirection';
import { shadowStyle } from '../shadow';
import { korvantaTokens } from '../tokens';

type CardProps = ViewProps & {
  variant?: 'default' | 'interactive' | 'raised' | 'hero' | 'glass';
  direction?: Direction;
  /** Makes the whole card one button. */
  onPress?: PressableProps['onPress'];
  style?: StyleProp<ViewStyle>;
};

export function Card({ variant = 'default', direction, onPress, style, ...viewProps }: CardProps) {
  // Later entries win, so a caller's `style` can override the base, the direction and the variant.
  // The hook must run before the early return below: `onPress` may come and go between renders,
  // and React needs the same hooks each time.
  const cardStyle = [styles.card, { direction: useDirection(direction) }, styles[variant], style];
  if (!onPress) return <View {...viewProps} style={cardStyle} />;
  return (
    <Pressable
      {...viewProps}
      accessible
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) => [cardStyle, pressed && styles.pressed]}
    />
  );
}

/**
 * Read after the component, which works because `Card` uses these values only when it renders,
 * after the module has loaded.
 */
const { colors, layout, motion, radii, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  card: {
    ...shadowStyle('card'),
    borderRadius: radii.card,
    borderWidth: 1,
    minHeight: layout.minimumTouchTarget,
    padding: spacing[4],
  },
  default: { backgroundColor: colors.surface, borderColor: colors.line },
  interactive: { backgroundColor: colors.surfaceInteractive, borderColor: colors.lineStrong },
  raised: { backgroundColor: colors.surfaceRaised, borderColor: colors.line },
  hero: { backgroundColor: colors.hero, borderColor: colors.lineStrong },
  glass: { backgroundColor: colors.surfaceTranslucent, borderColor: colors.line },
  pressed: { opacity: 0.88, transform: [{ scale: motion.pressedScale }] },
});
