import { type ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { getRowDirectionStyle } from '../text/direction';
import { useDirection, useTextDirection } from '../text/pageDirection';
import { textStyles } from '../text/textStyles';
import { korvantaTokens } from '../tokens';

type LabelValueRowProps = {
  label: string;
  /** Strings and numbers are shown in bold; elements, such as a `StateLabel`, are rendered as they are. */
  value: ReactNode;
  /** Shown before the label. */
  leading?: ReactNode;
  /** Adds a thin line above; for every row but the first. */
  divided?: boolean;
  style?: StyleProp<ViewStyle>;
};

/** A row with a label and its value, alone or in a list. To show facts in columns, use `Facts`. */
export function LabelValueRow({ label, value, leading, divided = false, style }: LabelValueRowProps) {
  const rowDirection = getRowDirectionStyle(useDirection());
  const textDirection = useTextDirection();
  const isText = typeof value === 'string' || typeof value === 'number';
  return (
    <View accessible={isText} style={[styles.row, rowDirection, divided && styles.divided, style]}>
      <View style={[styles.label, rowDirection]}>
        {leading}
        <Text style={[textStyles.mutedText, styles.text, textDirection]}>{label}</Text>
      </View>
      {isText ? <Text style={[textStyles.text, styles.value, textDirection]}>{value}</Text> : value}
    </View>
  );
}

const { colors, layout, spacing, typography } = korvantaTokens;

const styles = StyleSheet.create({
  row: {
    alignItems: 'center',
    columnGap: spacing[4],
    // A value that doesn't fit beside its label wraps below it.
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    minHeight: layout.minimumTouchTarget,
    paddingVertical: spacing[2],
  },
  divided: { borderTopColor: colors.line, borderTopWidth: 1 },
  label: { alignItems: 'center', flexShrink: 1, gap: spacing[3] },
  text: { flexShrink: 1 },
  value: { flexShrink: 1, fontWeight: typography.fontWeight.bold },
});
