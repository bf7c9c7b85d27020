/*
 * Shows one body metric at a time: a strip of buttons picks the metric, below it come the latest
 * figure, its change and a chart, and then a button that opens the measurement form. The component
 * holds no state of its own. The chosen metric, the selected chart point and whether the form is
 * open all come in as props and change through callbacks, so they outlast a remount of this card.
 * After a save the form is closed first and the caller is told second.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { Button, Card } from '@/design';
import { getRowDirectionStyle } from '@/design/text/direction';
import { useDirection } from '@/design/text/pageDirection';
import { korvantaTokens } from '@/design/tokens';
import { PageText } from '../PageText';
import { DefinitionCard } from './DefinitionCard';
import { detailStyles } from './detailStyles';
import { MeasurementForm } from './MeasurementForm';
import { type ProgressApi } from './progressApi';
import { progressCopy } from './progressCopy';
import { type ProgressMetric, progressMetrics, type ProgressOverviewRecord } from './progressRecords';
import { type FeatureLanguage, progressDate, progressNumber, progressQuantity } from './progressTexts';
import { TrendChart } from './TrendChart';

/**
 * Each value that can change is paired with its callback: `metric` with `onSelectMetric`,
 * `selectedPoint` with `onSelectPoint`, and `isRecording` with `onRecord`. Passing one without
 * handling the other leaves that control stuck.
 */
type BodyDetailsProps = {
  data: ProgressOverviewRecord;
  language: FeatureLanguage;
  api: ProgressApi;
  metric: ProgressMetric;
  onSelectMetric: (metric: ProgressMetric) => void;
  /**
   * An index into the points of the current metric, or null to follow the last point. It has no
   * meaning for another metric, so the owner must clear it when the metric changes.
   */
  selectedPoint: number | null;
  onSelectPoint: (index: number) => void;
  /**
   * While true, the form is mounted and the record button turns into a close button. Closing
   * unmounts the form, which drops the text typed into it.
   */
  isRecording: boolean;
  onRecord: (isRecording: boolean) => void;
  onSaved?: () => void;
};

/**
 * The inner trend is keyed by metric, so a switch mounts a new chart instead of carrying the old
 * one's internal state over to other data.
 */
export function BodyDetails(props: BodyDetailsProps) {
  const { language, api, metric, onSelectMetric, isRecording, onRecord, onSaved } = props;
  const direction = useDirection();
  const copy = progressCopy[language];
  return (
    <Card style={detailStyles.card}>
      <ScrollView
        key={direction}
        contentContainerStyle={[styles.metrics, getRowDirectionStyle(direction)]}
        horizontal
        showsHorizontalScrollIndicator={false}
        style={styles.strip}
      >
        {progressMetrics.map((each) => (
          <Button
            key={each}
            quiet
            accessibilityState={{ selected: each === metric }}
            label={copy[each]}
            onPress={() => onSelectMetric(each)}
            variant={each === metric ? 'secondary' : 'ghost'}
          />
        ))}
      </ScrollView>
      <View style={styles.trend}>
        {/* Muted, because the large figure below is more important than this heading. */}
        <PageText accessibilityRole="header" aria-level={2} as="mutedText">
          {copy[metric]}
        </PageText>
        <MetricTrend key={metric} {...props} />
      </View>
      <Button
        label={isRecording ? copy.close : copy.record}
        onPress={() => onRecord(!isRecording)}
        variant="secondary"
      />
      {isRecording && (
        <MeasurementForm
          api={api}
          language={language}
          onSaved={() => {
            // Needed although the owner remounts this card after a save: the flag lives in the
            // owner, so without this call the form would come back open.
            onRecord(false);
            onSaved?.();
          }}
        />
      )}
      <DefinitionCard language={language} texts={[copy.legacyBody]} />
    </Card>
  );
}

/**
 * The large figure and the change describe the whole period and stay put when a point is selected.
 * Only the box at the bottom follows the selection, and as a polite live region it announces the
 * new point to screen readers.
 */
function MetricTrend({ data, language, metric, selectedPoint, onSelectPoint }: BodyDetailsProps) {
  const { context, body_measurements } = data;
  // The latest value and the change are read from the data as given, not computed from `points`.
  const { points, unit, latest_value, delta } = body_measurements[metric];
  const copy = progressCopy[language];
  // `??` keeps a selected index of 0. With five points and no selection this reads index 4. With
  // no points it reads index -1, which gives undefined.
  const shown = points[selectedPoint ?? points.length - 1];
  // Covers a metric without measurements, and leaves before anything below reads from the missing
  // point.
  if (!shown) return <PageText as="mutedText">{copy.noBody}</PageText>;
  // A line needs two points. With exactly one, a note replaces the chart, the change is left out,
  // and the box still shows that single measurement. The change is tested against null, so a
  // change of 0 is still shown.
  const hasTrend = points.length > 1;
  return (
    <>
      <PageText as="leadingFigure">{progressQuantity(latest_value, unit, language)}</PageText>
      {hasTrend && delta !== null && (
        <PageText as="mutedText">
          {`${progressQuantity(delta, unit, language, true)} · ${copy[context.preset]}`}
        </PageText>
      )}
      {hasTrend ? (
        <TrendChart
          labels={[copy[metric]]}
          language={language}
          onSelect={onSelectPoint}
          series={[points.map(({ recorded_at, value }) => ({ date: recorded_at, value }))]}
          timeZone={context.timezone}
          unit={unit}
        />
      ) : (
        <PageText as="mutedText">{copy.onePoint}</PageText>
      )}
      <View aria-live="polite" style={detailStyles.box}>
        <PageText as="mutedText">
          {[
            progressDate(shown.recorded_at, language, context.timezone),
            `${progressNumber(shown.value, language)} ${unit}`,
            shown.source === 'manual' ? copy.manual : copy.legacy,
          ].join(' · ')}
        </PageText>
      </View>
    </>
  );
}

const { spacing } = korvantaTokens;

/**
 * The strip's negative side margin and the padding inside it use the same spacing, so they cancel
 * out: the first button starts where it would without them. Change both together.
 */
const styles = StyleSheet.create({
  // Extends to the card's edges: a button cut off there shows that the strip scrolls.
  strip: { flexGrow: 0, marginHorizontal: -spacing[4] },
  metrics: { flexGrow: 1, gap: spacing[2], paddingHorizontal: spacing[4] },
  trend: { gap: spacing[2] },
});
