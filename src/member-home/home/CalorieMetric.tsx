import { StyleSheet, Text, View } from 'react-native';
import { LTR_TEXT } from '@/design/direction';
import { formatPersianNumber } from '@/design/persianNumber';
import { textStyles } from '@/design/textStyles';
import { korvantaTokens } from '@/design/tokens';

type CalorieMetricProps = {
  label: string;
  /** In kcal. */
  value: number;
  /** Sets it off from the figure before it in the row. */
  withDivider?: boolean;
};

export function CalorieMetric({ label, value, withDivider = false }: CalorieMetricProps) {
  return (
    <View accessible style={[styles.metric, withDivider && styles.divided]}>
      <Text style={[textStyles.figure, styles.figure]}>{formatPersianNumber(Math.round(value))}</Text>
      <Text style={textStyles.label}>{label}</Text>
    </View>
  );
}

const { colors, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  metric: { alignItems: 'flex-start', flexGrow: 1, flexShrink: 1 },
  divided: { borderStartColor: colors.line, borderStartWidth: 1, paddingStart: spacing[3] },
  figure: { ...LTR_TEXT, fontSize: 22, lineHeight: 32 },
});
