/*
 * Draws one or two series as lines and lets the user pick a date. Geometry is computed from the
 * series and the measured width, and the grid, lines, touch handling and buttons all use its
 * coordinates. The dates of the first series serve as the axis, and a date is identified
 * throughout by its index there. Touches go to the chart as a whole, while invisible buttons over
 * the dates serve screen readers and the keyboard. Both ways end in the same selection, which is
 * kept here and reported to the parent.
 */
import { useState } from 'react';
import { type GestureResponderEvent, Pressable, StyleSheet, Text, View } from 'react-native';
import Svg, { Circle, Line, Polyline } from 'react-native-svg';
import { announcedChoice } from '@/design/accessibility/announcedState';
import { getRowDirectionStyle, LTR_LAYOUT } from '@/design/text/direction';
import { useDirection } from '@/design/text/pageDirection';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { PageText } from '../PageText';
import { chartGeometry, type ProgressChartGeometry } from './chartGeometry';
import { type ProgressSeriesPoint } from './progressPresentation';
import { type FeatureLanguage, progressChartDate, progressNumber } from './progressTexts';

type TrendChartProps = {
  /** One or two lines over the same dates. */
  series: readonly (readonly ProgressSeriesPoint[])[];
  /** One for each series. */
  labels: readonly string[];
  /**
   * May be empty, which leaves it out of the legend and the spoken labels.
   */
  unit: string;
  language: FeatureLanguage;
  /** The member's time zone, which decides on which day a timestamp falls. */
  timeZone: string;
  /** Texts for the values 1, 2 and 3, shown instead of the numbers. */
  valueLabels?: Readonly<Record<number, string>>;
  /**
   * Receives the index in the first series, also when that date was already selected.
   */
  onSelect?: (index: number) => void;
};

const HEIGHT = 220;
/**
 * The width of a date's button.
 */
const TOUCH = 48;
/**
 * The vertical range covered by the buttons and by the line that marks the selected date.
 */
const BAND = { top: 14, height: 174 };
/** The buttons for the dates are in several rows: in a single one, neighbours would overlap. */
const BUTTON_ROWS = 3;
/**
 * 174 / 3 = 58, so the rows start at 14, 72 and 130. The fourth date is back in the first row.
 */
const BUTTON_HEIGHT = BAND.height / BUTTON_ROWS;

/** A line chart over time, from left to right in both languages. A press selects the nearest date. */
export function TrendChart(props: TrendChartProps) {
  const { series, labels, unit, language, timeZone, valueLabels, onSelect } = props;
  // A first guess until the layout is known. A layout of width 0 is ignored, so the geometry keeps
  // a usable width.
  const [width, setWidth] = useState(300);
  // An index may outlast its series when shorter data arrives, so the marker is drawn only if that
  // position still exists.
  const [selected, setSelected] = useState<number | null>(null);
  const row = getRowDirectionStyle(useDirection());
  const chart = chartGeometry(series, width, HEIGHT, valueLabels && [1, 3]);
  // Every series must list the same dates in the same order, because the others are read by the
  // index found here.
  const entries = series[0] ?? [];
  // Includes dates without a value, so a gap can be selected too.
  const dateXs = entries.map(({ date }) => xOf(chart, date));

  // Rounds to find a text, so 2.4 gets the text for 2. A value with no matching text falls back to
  // its number.
  const textOf = (value: number) => valueLabels?.[Math.round(value)] ?? progressNumber(value, language);
  const dateOf = (date: string) => progressChartDate(date, language, timeZone);

  function select(index: number) {
    setSelected(index);
    onSelect?.(index);
  }

  // Neither the drawing nor the buttons take touches, so `locationX` is measured from the chart
  // itself, like the dates' positions. With dates at 60, 170 and 280, a press at 120 is 60, 50 and
  // 160 away and selects the second. On a tie the earlier index wins.
  function selectNearest({ nativeEvent: { locationX } }: GestureResponderEvent) {
    if (entries.length === 0 || !Number.isFinite(locationX)) return;
    const distances = dateXs.map((x) => Math.abs(x - locationX));
    select(distances.indexOf(Math.min(...distances)));
  }

  // Builds a label such as "Dec 21: Weight 70.5 kg", with a comma between two series. A missing
  // value becomes a dash, so the date is still announced. The index must be one of `entries`.
  function entryLabel(index: number) {
    const values = series.map((line, which) => {
      const value = line[index]?.value ?? null;
      return [labels[which], value === null ? '—' : textOf(value), unit].filter(Boolean).join(' ');
    });
    return `${dateOf(entries[index]!.date)}: ${values.join(', ')}`;
  }

  // The view box has the measured width and the chart's height, so its units match those of the
  // layout, and the buttons and value texts can use the same coordinates as the lines. Buttons are
  // centred on their dates but kept inside the chart: at a width of 300, a date at 295 would start
  // its button at 271 and gets 252 instead. Their keys include the index, so a repeated date is no
  // problem.
  return (
    <View style={styles.chart}>
      <View
        onLayout={({ nativeEvent }) => nativeEvent.layout.width > 0 && setWidth(nativeEvent.layout.width)}
        onResponderRelease={selectNearest}
        onStartShouldSetResponder={() => true}
        testID="trend-chart"
        style={styles.area}
      >
        <View aria-hidden style={styles.drawing}>
          <Svg height={HEIGHT} viewBox={`0 0 ${width} ${HEIGHT}`} width="100%">
            {gridLines(chart, valueLabels).map(({ y }) => (
              <Line
                key={y}
                stroke={colors.line}
                strokeDasharray={[3, 5]}
                strokeWidth={0.7}
                x1={chart.padding.left}
                x2={width - chart.padding.right}
                y1={y}
                y2={y}
              />
            ))}
            {selected !== null && dateXs[selected] !== undefined && (
              <Line
                opacity={0.5}
                stroke={colors.muted}
                strokeDasharray={[3, 4]}
                x1={dateXs[selected]}
                x2={dateXs[selected]}
                y1={BAND.top}
                y2={BAND.top + BAND.height}
              />
            )}
            <Series chart={chart} selected={selected} />
          </Svg>
          {gridLines(chart, valueLabels).map(({ y, value }) => (
            <View key={y} style={[styles.value, { top: y - 8 }]}>
              <Text maxFontSizeMultiplier={1} style={styles.valueText}>
                {textOf(value)}
              </Text>
            </View>
          ))}
          <DateEnds dateOf={dateOf} entries={entries} />
        </View>
        <View style={styles.buttons}>
          {entries.map(({ date }, index) => (
            <Pressable
              key={`${date} ${index}`}
              accessibilityActions={[{ name: 'activate' }]}
              accessibilityLabel={entryLabel(index)}
              accessibilityRole="button"
              {...announcedChoice(index === selected)}
              onAccessibilityAction={() => select(index)}
              onPress={() => select(index)}
              style={[
                styles.button,
                {
                  left: Math.min(Math.max(0, dateXs[index]! - TOUCH / 2), width - TOUCH),
                  top: BAND.top + (index % BUTTON_ROWS) * BUTTON_HEIGHT,
                },
              ]}
            />
          ))}
        </View>
      </View>
      <View style={[styles.legend, row]}>
        {labels.map((label, which) => (
          <View key={label} style={[styles.legendItem, row]}>
            <View style={[styles.swatch, { backgroundColor: lineColors[which] }]} />
            <PageText as="label">{label}</PageText>
          </View>
        ))}
        {unit !== '' && <PageText as="label">{unit}</PageText>}
      </View>
    </View>
  );
}

/** The x coordinate of a date, even of one without a value. */
function xOf({ minX, maxX, padding, width }: ProgressChartGeometry, date: string): number {
  // A single moment has no range to divide by, so it is placed in the middle.
  const share = minX === maxX ? 0.5 : (Date.parse(date) - minX) / (maxX - minX);
  // With paddings of 40 and 10 in a width of 300, a date halfway lies at 40 + 0.5 × 250 = 165.
  return padding.left + share * (width - padding.left - padding.right);
}

function gridLines(
  { minY, maxY, padding, height }: ProgressChartGeometry,
  valueLabels: TrendChartProps['valueLabels'],
) {
  // One grid line for each labelled value, or else the top, middle and bottom of the range.
  const values = valueLabels ? Object.keys(valueLabels).map(Number) : [maxY, (minY + maxY) / 2, minY];
  const plotHeight = height - padding.top - padding.bottom;
  // Coordinates grow downwards, so the highest value lies at the top padding. In a range from 1 to
  // 3, the value 2 gives (3 - 2) / (3 - 1) = 0.5, half the plot's height. `maxY` has to be greater
  // than `minY`.
  return values.map((value) => ({ value, y: padding.top + ((maxY - value) / (maxY - minY)) * plotHeight }));
}

/**
 * Draws each segment as a separate line, so nothing connects one segment with the next. Points
 * follow their lines and therefore lie on top of them, and the selected one is larger. Segments
 * can't be empty, as their first point supplies the key.
 */
function Series({ chart, selected }: { chart: ProgressChartGeometry; selected: number | null }) {
  return chart.lines.map(({ points, segments }, which) => {
    const color = lineColors[which];
    // With two series the first is dashed, so they can be told apart by more than colour. A lone
    // series is solid.
    const isDashed = which === 0 && chart.lines.length > 1;
    return [
      ...segments.map((segment) => (
        <Polyline
          key={`${which} line ${segment[0]!.index}`}
          fill="none"
          points={segment.map(({ x, y }) => `${x},${y}`).join(' ')}
          stroke={color}
          strokeDasharray={isDashed ? [6, 5] : undefined}
          strokeWidth={2.5}
        />
      )),
      ...points.map(({ index, x, y }) => (
        <Circle
          key={`${which} point ${index}`}
          cx={x}
          cy={y}
          fill={color}
          r={index === selected ? 5.5 : 3.5}
          stroke={colors.surface}
          strokeWidth={2}
        />
      )),
    ];
  });
}

type DateEndsProps = { entries: readonly ProgressSeriesPoint[]; dateOf: (date: string) => string };

/**
 * Shows the first and last date below the chart. They are compared as parsed times, because plain
 * dates and timestamps can be mixed. `map` has already made a new array, so sorting leaves the
 * entries in their order.
 */
function DateEnds({ entries, dateOf }: DateEndsProps) {
  const dates = entries.map(({ date }) => date).sort((one, other) => Date.parse(one) - Date.parse(other));
  const [first, last] = [dates[0], dates.at(-1)];
  // Without entries there are no ends to show.
  if (first === undefined || last === undefined) return null;
  return (
    <View style={styles.dates}>
      <PageText as="label" maxFontSizeMultiplier={1.2} style={styles.date}>
        {dateOf(first)}
      </PageText>
      <PageText as="label" maxFontSizeMultiplier={1.2} style={styles.date}>
        {dateOf(last)}
      </PageText>
    </View>
  );
}

const { colors, spacing } = korvantaTokens;

/**
 * By position in the series, for the lines as well as the legend's swatches.
 */
const lineColors = [colors.aqua, colors.coral];

/**
 * The area is fixed to left-to-right, because the positions of dates and buttons are counted from
 * its left edge.
 */
const styles = StyleSheet.create({
  chart: { gap: spacing[2] },
  area: { ...LTR_LAYOUT, height: HEIGHT },
  drawing: { height: HEIGHT, pointerEvents: 'none' },
  // Extends beyond the left edge of the drawing, to make room for long values.
  value: { flexDirection: 'row', justifyContent: 'flex-end', left: -20, position: 'absolute', width: 60 },
  valueText: { ...textStyles.label, flexShrink: 0, fontSize: 11, lineHeight: 16, writingDirection: 'ltr' },
  dates: {
    bottom: 0,
    flexDirection: 'row',
    justifyContent: 'space-between',
    left: 48,
    position: 'absolute',
    right: 14,
  },
  date: { fontSize: 10, lineHeight: 20 },
  // For screen readers and the keyboard. Touches pass through to the chart, which selects the nearest date.
  buttons: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  button: { height: BUTTON_HEIGHT, position: 'absolute', width: TOUCH },
  legend: { columnGap: spacing[4], flexWrap: 'wrap' },
  legendItem: { alignItems: 'center', gap: spacing[2] },
  swatch: { height: 3, width: 16 },
});
