/*
 * Draws one day of the adherence trend: its check-in status, data status and date, then three
 * percentages with progress bars. A day's status decides between the figures and a warning that
 * there is too little data. Labels and number texts come from the shared tracking labels, while
 * this code turns the percentages into bar lengths.
 */
import { StyleSheet, Text, View } from 'react-native';
import { inWords } from '@/core/calendar/inWords';
import { formatPersianDate } from '@/core/calendar/tehranTime';
import { Notice, ProgressBar } from '@/design';
import { CellRows } from '@/design/components/CellRows';
import { RTL_ROW } from '@/design/text/direction';
import { unbroken } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type AdherenceDay } from '@/food-log/dailyTrackingRecords';
import {
  adherencePercentLabel,
  checkInStatusLabel,
  trackingDataStatusLabel,
  wholeFigure,
} from '../foodLog/trackingLabels';

/** Formats an ISO date; an invalid one is returned unchanged. */
export const formatAdherenceDate = (isoDate: string): string =>
  unbroken(inWords(isoDate, formatPersianDate) ?? isoDate);

/**
 * With the status 'insufficient_data' the notice takes the place of both the metrics and the
 * completeness line, so no percentages appear for such a day. Other statuses show the figures,
 * even where a single percentage is null.
 */
export function AdherenceDayCard({ day }: { day: AdherenceDay }) {
  const metrics = [
    { label: 'کالری', percent: day.calorie_adherence },
    { label: 'پروتئین', percent: day.protein_adherence },
    { label: 'وعده‌ها', percent: day.meal_adherence },
  ];
  return (
    <View style={styles.day}>
      <View style={styles.heading}>
        <View style={styles.status}>
          <Text style={textStyles.name}>{checkInStatusLabel(day.check_in_status)}</Text>
          <Text style={textStyles.label}>{trackingDataStatusLabel(day.status)}</Text>
        </View>
        <Text style={textStyles.label}>{formatAdherenceDate(day.date)}</Text>
      </View>
      {day.status === 'insufficient_data' ? (
        <Notice compact message="برای این روز داده کافی برای محاسبه پایبندی وجود ندارد." variant="warning" />
      ) : (
        <>
          <CellRows
            cells={metrics.map((metric) => (
              <AdherenceMetric key={metric.label} {...metric} />
            ))}
            columns={3}
            fontSize={textStyles.label.fontSize}
            gap={spacing[4]}
            inset={0}
            texts={metrics.map(({ label }) => label)}
          />
          <Text style={textStyles.label}>کامل بودن ثبت: {wholeFigure(day.tracking_completeness, '٪')}</Text>
        </>
      )}
    </View>
  );
}

type AdherenceMetricProps = { label: string; percent: number | null };

/**
 * The label text is made once and used twice, as visible text and in the bar's accessible label,
 * so the two can't differ. The bar takes a fraction: 75 percent becomes 0.75. A null percentage
 * draws an empty bar like a real 0, so the text has to tell the two apart.
 */
function AdherenceMetric({ label, percent }: AdherenceMetricProps) {
  const value = adherencePercentLabel(percent);
  return (
    <View style={styles.metric}>
      <View style={styles.metricTexts}>
        <Text style={textStyles.label}>{label}</Text>
        <Text style={[textStyles.label, styles.percent]}>{value}</Text>
      </View>
      <ProgressBar label={`${label}: ${value}`} progress={(percent ?? 0) / 100} thin />
    </View>
  );
}

/**
 * Stands below the components because they read it while rendering, after the module has loaded.
 * It must stay above the style sheet, which uses it during loading.
 */
const { colors, spacing, typography } = korvantaTokens;

const styles = StyleSheet.create({
  day: { borderTopColor: colors.line, borderTopWidth: 1, gap: spacing[3], paddingVertical: spacing[4] },
  heading: { ...RTL_ROW, alignItems: 'flex-start', gap: spacing[3], justifyContent: 'space-between' },
  status: { flexShrink: 1 },
  metric: { gap: spacing[1] },
  metricTexts: { ...RTL_ROW, columnGap: spacing[1], flexWrap: 'wrap', justifyContent: 'space-between' },
  percent: { color: colors.ink, fontWeight: typography.fontWeight.bold },
});
