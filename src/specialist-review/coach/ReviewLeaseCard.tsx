/*
 * Shows the end of the claim as a Tehran time in a card, or a fixed text when there is no time to
 * show.
 */
import { StyleSheet, Text } from 'react-native';
import { inWords } from '@/core/calendar/inWords';
import { formatTehranTime } from '@/core/calendar/tehranTime';
import { Card } from '@/design';
import { RTL_ROW } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';

/** The time until which the open case stays claimed. */
export const ReviewLeaseCard = ({ leaseExpiresAt }: { leaseExpiresAt: string | null }) => (
  <Card accessibilityLabel="زمان قفل بازبینی" role="group" style={styles.card} variant="hero">
    <Text style={textStyles.eyebrow}>قفل بازبینی تا</Text>
    <Text style={textStyles.name}>{reviewLeaseLabel(leaseExpiresAt)}</Text>
  </Card>
);

/**
 * Kept apart from the card so that other code can use the same wording. The fallback text applies
 * when `inWords` gives null or undefined; an empty string would be shown as it is.
 */
export const reviewLeaseLabel = (leaseExpiresAt: string | null): string =>
  inWords(leaseExpiresAt, formatTehranTime) ?? 'بدون قفل فعال';

const styles = StyleSheet.create({ card: { ...RTL_ROW, alignItems: 'center', justifyContent: 'space-between' } });
