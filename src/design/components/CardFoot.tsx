import { StyleSheet, View, type ViewProps } from 'react-native';
import { korvantaTokens } from '../tokens';

/**
 * The end of a `Card` or of an opened `DisclosureCard`, as wide as the card itself: rows that open there (`frameless`) keep
 * the whole width for their texts and fields.
 */
export function CardFoot({ style, ...viewProps }: ViewProps) {
  return <View {...viewProps} style={[styles.foot, style]} />;
}

const { radii, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  foot: {
    // Within the card's own line.
    borderBottomEndRadius: radii.card - 1,
    borderBottomStartRadius: radii.card - 1,
    marginBottom: -spacing[4],
    marginHorizontal: -spacing[4],
    overflow: 'hidden',
  },
});
