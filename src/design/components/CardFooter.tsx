import { StyleSheet, View, type ViewProps } from 'react-native';
import { korvantaTokens } from '../tokens';

/**
 * The bottom of a `Card` or an open `DisclosureCard`, without the card's padding: `frameless` disclosure cards in it
 * have the full width for their texts and fields.
 */
export function CardFooter({ style, ...viewProps }: ViewProps) {
  return <View {...viewProps} style={[styles.foot, style]} />;
}

const { radii, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  foot: {
    // Inside the card's border.
    borderBottomEndRadius: radii.card - 1,
    borderBottomStartRadius: radii.card - 1,
    marginBottom: -spacing[4],
    marginHorizontal: -spacing[4],
    overflow: 'hidden',
  },
});
