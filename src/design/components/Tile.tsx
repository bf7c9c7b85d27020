import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { textStyles } from '../text/textStyles';
import { korvantaTokens } from '../tokens';
import { AppIcon, type AppIconName } from './AppIcon';
import { Emoji, type EmojiName } from './Emoji';

const { colors, radii, typography } = korvantaTokens;

const tones = {
  accent: { ground: colors.aquaAtmosphere, content: colors.aqua },
  /** For check marks. */
  filled: { ground: colors.aqua, content: colors.petrol },
  quiet: { ground: colors.surfaceHighlight, content: colors.ink },
  danger: { ground: colors.dangerSurface, content: colors.danger },
};

type TileProps = {
  icon?: AppIconName;
  emoji?: EmojiName;
  /** A number or letter instead of the icon. */
  text?: string;
  size?: 36 | 44 | 56;
  tone?: keyof typeof tones;
  style?: StyleProp<ViewStyle>;
};

/** A small square with an icon, emoji or text. Screen readers skip it: the text beside it says the same. */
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
        // The tile has a fixed size, so its text doesn't scale either.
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
