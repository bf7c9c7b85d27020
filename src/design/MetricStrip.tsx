/*
 * Lines up short figures in one bordered row, each with its label below and, if a colour is given,
 * a dot above. Cells share the width equally whatever their content.
 */
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { RTL_CENTER_TEXT, RTL_ROW } from './direction';
import { korvantaTokens } from './tokens';

export type MetricStripItem = {
  /**
   * Also the React key of the cell, so it must be unique within a strip.
   */
  label: string;
  /** Shown as it stands: digits and units are the caller's. */
  value: string;
  /** Colour of a dot above the value. */
  accent?: string;
};

type MetricStripProps = { items: readonly MetricStripItem[]; style?: StyleProp<ViewStyle> };

export function MetricStrip({ items, style }: MetricStripProps) {
  // Only cells after the first carry a dividing line, so three items show two. `accessible` joins
  // a cell into one stop for screen readers, which keeps a value together with its label.
  return (
    <View style={[styles.strip, style]}>
      {items.map(({ label, value, accent }, index) => (
        <View key={label} accessible style={[styles.cell, index > 0 && styles.divided]}>
          {accent ? <View style={[styles.dot, { backgroundColor: accent }]} /> : null}
          <Text numberOfLines={1} style={styles.value}>
            {value}
          </Text>
          <Text numberOfLines={1} style={styles.label}>
            {label}
          </Text>
        </View>
      ))}
    </View>
  );
}

const { colors, radii, spacing, typography } = korvantaTokens;

/**
 * `flex: 1` with `minWidth: 0` lets a cell become narrower than its text, which is then cut to one
 * line instead of widening the cell. The divider uses the start side, so it follows the reading
 * direction.
 */
const styles = StyleSheet.create({
  strip: {
    ...RTL_ROW,
    backgroundColor: colors.surfaceSubtle,
    borderColor: colors.line,
    borderRadius: radii.medium,
    borderWidth: 1,
    overflow: 'hidden',
  },
  cell: {
    alignItems: 'center',
    flex: 1,
    gap: spacing[1],
    justifyContent: 'center',
    minWidth: 0,
    paddingHorizontal: spacing[2],
    paddingVertical: spacing[3],
  },
  divided: { borderStartColor: colors.line, borderStartWidth: 1 },
  dot: { borderRadius: radii.pill, height: 6, width: 6 },
  value: {
    ...RTL_CENTER_TEXT,
    color: colors.ink,
    fontFamily: typography.fontFamily.bodyPersian,
    fontSize: typography.fontSize.sm,
    fontWeight: typography.fontWeight.bold,
    maxWidth: '100%',
  },
  label: {
    ...RTL_CENTER_TEXT,
    color: colors.muted,
    fontFamily: typography.fontFamily.bodyPersian,
    fontSize: 10,
    maxWidth: '100%',
  },
});
