/*
 * Shows one calorie figure above its label, as a single element for screen readers. The value is
 * rounded and formatted first, because the room for the metric is worked out from the text that is
 * really shown.
 */
import { StyleSheet, Text, View } from 'react-native';
import { LTR_TEXT } from '@/design/text/direction';
import { formatPersianNumber } from '@/design/text/persianNumber';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { useWordRoom } from '@/design/text/wordRoom';

type CalorieMetricProps = {
  label: string;
  /** In kcal. */
  value: number;
  withDivider?: boolean;
};

export function CalorieMetric({ label, value, withDivider = false }: CalorieMetricProps) {
  const figure = formatPersianNumber(Math.round(value));
  // The font size is read from the style so that the two can't drift apart. The inset equals the
  // divider's start padding and is passed without a divider too.
  const room = useWordRoom({ texts: [figure], fontSize: styles.figure.fontSize, inset: spacing[3] });
  return (
    <View accessible style={[styles.metric, room, withDivider && styles.divided]}>
      <Text style={[textStyles.figure, styles.figure]}>{figure}</Text>
      <Text style={textStyles.label}>{label}</Text>
    </View>
  );
}

const { colors, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  metric: { alignItems: 'flex-start', flexBasis: 0, flexGrow: 1, flexShrink: 1 },
  divided: { borderStartColor: colors.line, borderStartWidth: 1, paddingStart: spacing[3] },
  figure: { ...LTR_TEXT, fontSize: 22, lineHeight: 32 },
});
