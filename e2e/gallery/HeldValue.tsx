/*
 * Prints a string in small, muted, left-to-right type, so that ISO dates and IDs read in their own
 * order on a right-to-left page.
 */
import { StyleSheet, Text } from 'react-native';
import { LTR_TEXT } from '@/design/text/direction';
import { korvantaTokens } from '@/design/tokens';

/** Shows a form's value as the service would receive it. */
export function HeldValue({ children }: { children: string }) {
  // An empty string is falsy and shows as a dash.
  return <Text style={styles.value}>{children || '—'}</Text>;
}

const { colors, typography } = korvantaTokens;

const styles = StyleSheet.create({
  value: {
    ...LTR_TEXT,
    color: colors.muted,
    fontFamily: typography.fontFamily.bodyEnglish,
    fontSize: typography.fontSize.xs,
  },
});
