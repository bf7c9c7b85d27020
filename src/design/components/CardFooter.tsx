import { StyleSheet, View, type ViewProps } from 'react-native';
import { korvantaTokens } from '../tokens';

/**
 * The bottom part of a `Card` or an open `DisclosureCard`. It extends over the card's padding, so that `frameless`
 * disclosure cards in it have the full width.
 */
export function CardFooter({ style, ...viewProps }: ViewProps) {
  return <View {...viewProps} style={[styles.foot, style]} />;
}

const { radii, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  foot: {
    // One point less than the card's radius, because the card has a border of one point.
    borderBottomEndRadius: radii.card - 1,
    borderBottomStartRadius: radii.card - 1,
    marginBottom: -spacing[4],
    marginHorizontal: -spacing[4],
    overflow: 'hidden',
  },
});
