import { StyleSheet, Text, View } from 'react-native';
import { AppIcon } from '@/design';
import { type Direction, getTextDirectionStyle } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';

/** Replaces a demonstration that can't be shown. */
export function MediaFallback({ message, direction = 'rtl' }: { message: string; direction?: Direction }) {
  return (
    <View accessible accessibilityLabel={message} accessibilityRole="image" style={styles.panel}>
      <AppIcon color={colors.aqua} name="training" size={iconSize.xl} />
      <Text style={[textStyles.label, getTextDirectionStyle(direction, 'center')]}>{message}</Text>
    </View>
  );
}

const { colors, iconSize, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  panel: {
    alignItems: 'center',
    // Fills the frame. It isn't positioned absolutely, so that a large font scale can make the frame taller.
    flexGrow: 1,
    gap: spacing[2],
    justifyContent: 'center',
    padding: spacing[2],
  },
});
