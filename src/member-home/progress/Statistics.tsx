/*
 * Lays out labelled figures in a wrapping row that follows the page's direction.
 */
import { StyleSheet, View } from 'react-native';
import { getRowDirectionStyle } from '@/design/text/direction';
import { useDirection } from '@/design/text/pageDirection';
import { korvantaTokens } from '@/design/tokens';
import { PageText } from '../PageText';

/**
 * The label is also the React key, so labels within one list have to differ.
 */
type Statistic = { label: string; value: string };

/** Figures side by side, each below its label. */
export function Statistics({ items }: { items: readonly Statistic[] }) {
  return (
    <View style={[styles.row, getRowDirectionStyle(useDirection())]}>
      {items.map(({ label, value }) => (
        <View key={label} accessible style={styles.statistic}>
          <PageText as="label">{label}</PageText>
          <PageText as="figure">{value}</PageText>
        </View>
      ))}
    </View>
  );
}

/**
 * Each figure asks for 130 and grows to share its row. One that no longer fits moves to the next.
 */
const styles = StyleSheet.create({
  row: { flexWrap: 'wrap', gap: korvantaTokens.spacing[3] },
  statistic: { flexBasis: 130, flexGrow: 1, flexShrink: 1 },
});
