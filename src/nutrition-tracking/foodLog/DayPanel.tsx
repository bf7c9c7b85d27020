import { StyleSheet, Text, View } from 'react-native';
import { CinematicSurface, Figure } from '@/design';
import { CellRows } from '@/design/components/CellRows';
import { RTL_CENTER_TEXT } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type DailyTrackingRecord } from '@/food-log/dailyTrackingRecords';
import { wholeFigure } from './trackingLabels';

type DayPanelProps = {
  record: DailyTrackingRecord;
  /** Null while unknown. */
  plannedCalories: number | null;
};

/** What the member has eaten today, beside the planned calories. */
export function DayPanel({ record, plannedCalories }: DayPanelProps) {
  const { entries, actual_totals: totals, data_status } = record;
  const metrics = [
    { label: 'پروتئین', value: wholeFigure(totals.protein_g, 'g') },
    { label: 'ثبت امروز', value: wholeFigure(entries.length) },
    { label: 'کیفیت داده', value: data_status === 'sufficient' ? 'کافی' : '—' },
  ];
  return (
    <CinematicSurface accent accessibilityLabel="کالری ثبت‌شده" style={styles.panel} variant="hero">
      <Text style={textStyles.mutedText}>کالری ثبت‌شده</Text>
      <Figure color={colors.aqua} size="leading" value={wholeFigure(totals.energy_kcal ?? totals.calories)} />
      <Text style={textStyles.mutedText}>
        <Text style={styles.planned}>کالری برنامه</Text>
        {'\u00a0'}· {wholeFigure(plannedCalories, 'kcal')}
      </Text>
      <View style={styles.metrics}>
        <CellRows
          cells={metrics.map((metric, index) => (
            <DailyMetric key={metric.label} {...metric} isFirst={index === 0} />
          ))}
          columns={3}
          fontSize={textStyles.text.fontSize}
          gap={0}
          inset={spacing[2]}
          texts={metrics.flatMap(({ label, value }) => [label, value])}
        />
      </View>
    </CinematicSurface>
  );
}

type DailyMetricProps = { label: string; value: string; isFirst: boolean };

function DailyMetric({ label, value, isFirst }: DailyMetricProps) {
  return (
    <View accessible style={[styles.metric, !isFirst && styles.divided]}>
      <Text style={[textStyles.smallFigure, RTL_CENTER_TEXT]}>{value}</Text>
      <Text style={[textStyles.label, RTL_CENTER_TEXT]}>{label}</Text>
    </View>
  );
}

const { colors, spacing, typography } = korvantaTokens;

const styles = StyleSheet.create({
  panel: { padding: spacing[4] },
  planned: { color: colors.ink, fontWeight: typography.fontWeight.bold },
  metrics: { marginTop: spacing[4] },
  metric: { paddingHorizontal: spacing[2] },
  divided: { borderColor: colors.line, borderStartWidth: 1 },
});
