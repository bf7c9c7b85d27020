import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { useTextDirection } from '../text/pageDirection';
import { textStyles } from '../text/textStyles';
import { korvantaTokens } from '../tokens';
import { CellRows } from './CellRows';

export type MetricStripItem = {
  label: string;
  /** Shown as it is: the caller formats digits and units. */
  value: string;
  /** Colour of a dot above the value. */
  accent?: string;
};

type MetricStripProps = { items: readonly MetricStripItem[]; style?: StyleProp<ViewStyle> };

export function MetricStrip({ items, style }: MetricStripProps) {
  const textDirection = useTextDirection(undefined, 'center');
  const inset = spacing[items.length > 3 ? 1 : 2];
  return (
    <View style={[styles.strip, style]}>
      <View style={styles.lines}>
        <CellRows
          columns={items.length}
          fontSize={typography.fontSize.sm}
          gap={1}
          inset={inset}
          texts={items.flatMap(({ label, value }) => [label, value])}
          cells={items.map(({ label, value, accent }) => (
            <View key={label} accessible style={[styles.cell, { paddingHorizontal: inset }]}>
              {accent ? <View style={[styles.dot, { backgroundColor: accent }]} /> : null}
              <View style={styles.value}>
                <Text style={[textStyles.text, styles.valueText, textDirection]}>{value}</Text>
              </View>
              <Text style={[textStyles.label, styles.label, textDirection]}>{label}</Text>
            </View>
          ))}
        />
      </View>
    </View>
  );
}

const { colors, radii, spacing, typography } = korvantaTokens;

const styles = StyleSheet.create({
  strip: {
    backgroundColor: colors.surfaceSubtle,
    borderColor: colors.line,
    borderRadius: radii.medium,
    borderWidth: 1,
    overflow: 'hidden',
  },
  // This background shows through the gaps between the cells, as divider lines.
  lines: { backgroundColor: colors.line },
  cell: {
    alignItems: 'center',
    backgroundColor: colors.surfaceSubtle,
    flexGrow: 1,
    gap: spacing[1],
    justifyContent: 'center',
    paddingVertical: spacing[3],
  },
  dot: { borderRadius: radii.pill, height: 6, width: 6 },
  // If one value takes two lines, the others are centred beside it, and all labels stay aligned.
  value: { flexGrow: 1, justifyContent: 'center' },
  valueText: { fontWeight: typography.fontWeight.bold },
  label: { fontSize: 10, lineHeight: 16 },
});
