import { StyleSheet, Text } from 'react-native';
import { RTL_TEXT } from '@/design/direction';
import { korvantaTokens } from '@/design/tokens';

export function BodyText({ children }: { children: string }) {
  return <Text style={styles.text}>{children}</Text>;
}

const { colors, typography } = korvantaTokens;

const styles = StyleSheet.create({
  text: {
    ...RTL_TEXT,
    color: colors.ink,
    fontFamily: typography.fontFamily.bodyPersian,
    fontSize: typography.fontSize.sm,
    lineHeight: 22,
  },
});
