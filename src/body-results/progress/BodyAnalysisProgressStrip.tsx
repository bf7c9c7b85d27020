/*
 * Draws a short history of body fat and weight from the timeline. The points come from
 * `progressStripPoints`, which filters, orders and limits the scans; the components here only lay
 * them out. With two or more points, a card shows the overall change above a row of dots on a
 * rail, and otherwise a notice takes its place. The changes compare the first and last point
 * shown, not the whole timeline.
 */
import { StyleSheet, Text, View } from 'react-native';
import { bodyAnalysisCopy } from '@/body-capture/bodyPhotoCopy';
import { type BodyProgressTimelineItem } from '@/body-capture/session/bodyPhotoRecords';
import { Card, Figure, SectionHeader, Tile } from '@/design';
import { RTL_CENTER_TEXT, RTL_ROW } from '@/design/text/direction';
import { figureText } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { progressStripChange, type ProgressStripPoint, progressStripPoints } from './progressStrip';

const copy = bodyAnalysisCopy.progressStrip;

type BodyAnalysisProgressStripProps = {
  /** Newest first. */
  items: readonly BodyProgressTimelineItem[];
  /**
   * Without it no scan is highlighted, because no session id equals undefined.
   */
  currentSessionId?: string;
};

/** How body fat and weight have changed over the last scans. */
export function BodyAnalysisProgressStrip({ items, currentSessionId }: BodyAnalysisProgressStripProps) {
  const points = progressStripPoints(items, currentSessionId);
  return (
    <View style={styles.section}>
      <SectionHeader eyebrow={copy.subtitle} title={copy.title} />
      {points.length > 1 ? <Scans points={points} /> : <FirstScan />}
    </View>
  );
}

/**
 * Also stands in when there are no usable scans at all, since the strip needs two points to show a
 * change.
 */
function FirstScan() {
  return (
    <Card style={[RTL_ROW, styles.firstScan]} variant="glass">
      <Tile icon="clock" style={styles.round} />
      <View style={styles.texts}>
        <Text style={textStyles.name}>{copy.singleScanTitle}</Text>
        <Text style={textStyles.mutedText}>{copy.singleScanNotice}</Text>
      </View>
    </Card>
  );
}

/**
 * The rail comes before the scans so that the dots are painted over it. It is positioned
 * absolutely and takes no share of the row, which the scans divide equally.
 */
function Scans({ points }: { points: readonly ProgressStripPoint[] }) {
  return (
    <Card style={styles.card}>
      <View style={[RTL_ROW, styles.changes]}>
        <ChangeMetric change={progressStripChange(points, 'bodyFat')} label={copy.bodyFatChange} unit="٪" />
        <ChangeMetric change={progressStripChange(points, 'weight')} label={copy.weightChange} unit="کیلو" />
      </View>
      <Text style={textStyles.label}>{copy.recentScans}</Text>
      <View role="list" style={RTL_ROW}>
        <View style={styles.rail} />
        {points.map((point) => (
          <Scan key={point.id} point={point} />
        ))}
      </View>
    </Card>
  );
}

/**
 * Null means that the first or last point lacks the figure, and hides the metric. Zero is a real
 * result with its own wording. The change arrives rounded to one decimal, so 22.34 to 22.36 gives
 * 0.02, then 0, and reads as no change; a tiny decrease gives -0, which also equals 0.
 */
function ChangeMetric({ label, change, unit }: { label: string; change: number | null; unit: string }) {
  if (change === null) return null;
  return (
    <View accessible style={styles.change}>
      <Text style={textStyles.label}>{label}</Text>
      {change === 0 ? (
        <Figure size="medium" value={copy.noChange} />
      ) : (
        <Figure signed maximumFractionDigits={1} size="medium" unit={unit} value={change} />
      )}
    </View>
  );
}

/**
 * The outer view is `accessible`, so a screen reader takes the date and both figures as one list
 * item instead of three loose texts.
 */
function Scan({ point: { date, isCurrent, bodyFat, weight } }: { point: ProgressStripPoint }) {
  const figure = (value: number | null, unit: string) => figureText(value, { maximumFractionDigits: 1, unit });
  const current = isCurrent && styles.current;
  return (
    <View accessible role="listitem" style={styles.scan}>
      <View style={[styles.dot, isCurrent && styles.currentDot]} />
      <Text style={[textStyles.label, RTL_CENTER_TEXT, current]}>{date}</Text>
      <Text style={[textStyles.label, RTL_CENTER_TEXT, styles.bodyFat]}>{figure(bodyFat, '٪ BF')}</Text>
      <Text style={[textStyles.label, RTL_CENTER_TEXT]}>{figure(weight, 'کیلو')}</Text>
    </View>
  );
}

const { colors, radii, spacing, typography } = korvantaTokens;

/**
 * The dot's full height, border included. The rail's position follows from it: 16 / 2 - 1 = 7, so
 * the rail of height 2 runs from 7 to 9, around the dot's centre at 8.
 */
const DOT = 16;

/**
 * The rail's inset of 10% suits up to four equal columns: the outer dots are centred at 12.5% of
 * the width with four scans and at 25% with two, so the rail reaches past them. More columns would
 * need a smaller inset.
 */
const styles = StyleSheet.create({
  section: { gap: spacing[3] },
  firstScan: { alignItems: 'center', gap: spacing[3] },
  round: { borderRadius: radii.pill },
  texts: { flex: 1 },
  card: { gap: spacing[4] },
  changes: {
    borderBottomColor: colors.line,
    borderBottomWidth: 1,
    gap: spacing[4],
    paddingBottom: spacing[4],
  },
  change: { flex: 1 },
  rail: {
    backgroundColor: colors.line,
    end: '10%',
    height: 2,
    position: 'absolute',
    start: '10%',
    top: DOT / 2 - 1,
  },
  scan: { alignItems: 'center', flex: 1, gap: spacing[1] },
  // The border has the colour of the card, which leaves a gap between the dot and the rail.
  dot: {
    backgroundColor: colors.muted,
    borderColor: colors.surface,
    borderRadius: radii.pill,
    borderWidth: 2,
    height: DOT,
    width: DOT,
  },
  currentDot: { backgroundColor: colors.aqua },
  current: { color: colors.aqua, fontWeight: typography.fontWeight.bold },
  bodyFat: { color: colors.ink, fontWeight: typography.fontWeight.bold },
});
