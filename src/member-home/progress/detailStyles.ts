import { StyleSheet } from 'react-native';
import { korvantaTokens } from '@/design/tokens';

const { colors, radii, spacing } = korvantaTokens;

export const detailStyles = StyleSheet.create({
  card: { gap: spacing[4] },
  /** For the values at a chart's selected point. */
  box: { backgroundColor: colors.surfaceRaised, borderRadius: radii.medium, padding: spacing[3] },
});
