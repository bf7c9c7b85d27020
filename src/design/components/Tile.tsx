import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { AppIcon, type AppIconName } from './AppIcon';
import { Emoji, type EmojiName } from './Emoji';
import { textStyles } from '../text/textStyles';
import { korvantaTokens } from '../tokens';

const { colors, radii, typography } = korvantaTokens;

const tones = {
  accent: { ground: colors.aquaAtmosphere, content: colors.aqua },
  /** The one chosen or recommended among several. */
  filled: { ground: colors.aqua, content: colors.petrol },
  quiet: { ground: colors.surfaceHighlight, content: colors.ink },
  danger: { ground: colors.dangerSurface, content: colors.danger },
};

type TileProps = {
  /** Drawn only: what stands beside the tile says it in words. */
  icon?: AppIconName;
  emoji?: EmojiName;
  /** A number or letter in place of the icon. */
  text?: string;
  size?: 36 | 44 | 56;
  tone?: keyof typeof tones;
  style?: StyleProp<ViewStyle>;
};

/** The small square that leads a row or a heading. */
export function Tile({ icon, emoji, text, size = 44, tone = 'accent', style }: TileProps) {
  const { ground, content } = tones[tone];
  return (
    <View
      accessibilityElementsHidden
      aria-hidden
      importantForAccessibility="no-hide-descendants"
      style={[styles.tile, { backgroundColor: ground, height: size, width: size }, style]}
    >
      {icon && <AppIcon color={content} name={icon} size={size / 2} />}
      {emoji && <Emoji name={emoji} size={size / 2} />}
      {text !== undefined && (
        // The tile keeps its size, so its text does too.
        <Text
          allowFontScaling={false}
          style={[textStyles.text, styles.text, { color: content, fontSize: size * 0.36 }]}
        >
          {text}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  tile: { alignItems: 'center', borderRadius: radii.medium, justifyContent: 'center' },
  text: { fontWeight: typography.fontWeight.bold, textAlign: 'center' },
});
