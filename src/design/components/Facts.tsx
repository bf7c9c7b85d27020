/*
 * Turns each fact into a cell with its label above its value and leaves the arrangement in columns
 * to `CellRows`. The cells and the plain strings in them are passed side by side, both in the
 * order of `facts`.
 */
import { StyleSheet, Text, View } from 'react-native';
import { withDirectionMark } from '../text/direction';
import { useDirection, useTextDirection } from '../text/pageDirection';
import { textStyles } from '../text/textStyles';
import { korvantaTokens } from '../tokens';
import { CellRows } from './CellRows';

/**
 * The label is also the React key of the cell, so it must be unique within `facts`. Without a
 * `color`, the value keeps that of its text style.
 */
type Fact = { label: string; value: string; color?: string };

type FactsProps = {
  facts: readonly Fact[];
  columns?: 2 | 3 | 4;
};

/** Shows facts in columns, each value under its label. For the three or four most important ones use `MetricStrip`. */
export function Facts({ facts, columns = 2 }: FactsProps) {
  const direction = useDirection();
  const textDirection = useTextDirection();
  // Two facts give four `texts`: label, value, label, value. `accessible` joins a cell's two texts
  // into one element for screen readers.
  return (
    <CellRows
      columns={columns}
      fontSize={textStyles.text.fontSize}
      gap={korvantaTokens.spacing[3]}
      inset={0}
      texts={facts.flatMap(({ label, value }) => [label, value])}
      cells={facts.map(({ label, value, color }) => (
        <View key={label} accessible>
          <Text style={[textStyles.label, textDirection]}>{label}</Text>
          <Text style={[textStyles.text, styles.value, textDirection, color ? { color } : null]}>
            {withDirectionMark(value, direction)}
          </Text>
        </View>
      ))}
    />
  );
}

const styles = StyleSheet.create({
  value: { fontWeight: korvantaTokens.typography.fontWeight.bold },
});
