/*
 * Draws the small picture on a progress card and picks its form by the data the card carries.
 * Series become lines or paired bars, training weeks become overlaid bars, a recovery status
 * becomes three steps, and a card with none of these gets an outlined placeholder. All forms share
 * one fixed coordinate space, which the view box scales down to the small size on screen.
 */
import { Fragment } from 'react';
import { View } from 'react-native';
import Svg, { Circle, Line, Polyline, Rect } from 'react-native-svg';
import { korvantaTokens } from '@/design/tokens';
import { chartGeometry, type ProgressChartPoint } from './chartGeometry';
import { type ProgressCard } from './progressPresentation';
import { type ProgressTrainingWeek, type RecoveryRating } from './progressRecords';

const { colors } = korvantaTokens;

/**
 * The y of the baseline. SVG's y grows downward, so a bar of height h must start at `BASE - h` to
 * stand on it.
 */
const BASE = 83;
/**
 * With `RIGHT`, the ends of the horizontal baseline. They don't limit the data, whose x positions
 * are computed separately.
 */
const LEFT = 48;
const RIGHT = 206;

/** Hidden from screen readers, since the card's label describes the progress in words. */
export function MiniTrend({ card }: { card: ProgressCard }) {
  return (
    <View accessibilityElementsHidden aria-hidden importantForAccessibility="no-hide-descendants">
      <Svg height={56} viewBox="40 10 180 88" width={100}>
        <Drawing {...card} />
      </Svg>
    </View>
  );
}

/**
 * The first match wins, so a card with both series and a status shows the series. Empty arrays
 * fall through to the next form. Of the training weeks only the last seven are drawn, because more
 * wouldn't fit.
 */
function Drawing({ tab, series, bars, status }: ProgressCard) {
  if (series.length > 0) return <Lines series={series} tab={tab} />;
  if (bars && bars.length > 0) return <Weeks weeks={bars.slice(-7)} />;
  if (status) return <Steps status={status} />;
  return (
    <>
      <Rect {...outline} height={51} rx={13} width={58} x={85} y={25} />
      {tab === 'analysis' ? (
        <Circle {...outline} cx={114} cy={50} r={13} />
      ) : (
        <Line {...outline} x1={104} x2={124} y1={50} y2={50} />
      )}
    </>
  );
}

const outline = { fill: 'none', opacity: 0.5, stroke: colors.muted, strokeWidth: 1.5 };

/**
 * For calories the first series is aqua and shifted 3 to the left, the second coral and shifted 3
 * to the right. Other tabs draw one polyline per segment, so a gap between segments stays open,
 * plus a dot per point. The dots matter for a segment of one point, which has no line to show.
 */
function Lines({ tab, series }: Pick<ProgressCard, 'tab' | 'series'>) {
  // Missing values become 0 here just to find the maximum; the series passed on for drawing still
  // has them missing.
  const values = series.flat().map(({ value }) => value ?? 0);
  // Calories start at 0 and leave a tenth of headroom: a maximum of 2000 gives a top of about
  // 2200. The inner 1 keeps the range from collapsing if all values are 0 or missing. Recovery has
  // a fixed range, so its height means the same on every card. Other tabs get undefined here.
  const ranges: { [Tab in ProgressCard['tab']]?: [number, number] } = {
    calories: [0, 1.1 * Math.max(1, ...values)],
    recovery: [1, 3],
  };
  const { lines } = chartGeometry(series, 220, 115, ranges[tab]);
  return (
    <>
      <Line stroke={colors.line} x1={LEFT} x2={RIGHT} y1={BASE} y2={BASE} />
      {lines.map(({ points, segments }, line) =>
        tab === 'calories' ? (
          <Days
            key={line}
            color={line === 0 ? colors.aqua : colors.coral}
            offset={line === 0 ? -3 : 3}
            points={points}
          />
        ) : (
          <Fragment key={line}>
            {segments.map((segment) => (
              <Polyline
                key={segment[0]!.index}
                fill="none"
                points={segment.map(({ x, y }) => `${x},${y}`).join(' ')}
                stroke={colors.aqua}
                strokeLinejoin="round"
                strokeWidth={2.5}
              />
            ))}
            {points.map(({ index, x, y }) => (
              <Circle key={index} cx={x} cy={y} fill={colors.aqua} r={3} />
            ))}
          </Fragment>
        ),
      )}
    </>
  );
}

/** The bars of one series; `offset` puts target and intake side by side. */
const Days = ({ points, color, offset }: { points: ProgressChartPoint[]; color: string; offset: number }) =>
  points.map(({ index, x, y }) => (
    <Line
      key={index}
      stroke={color}
      strokeLinecap="round"
      strokeWidth={4}
      x1={x + offset}
      x2={x + offset}
      y1={BASE}
      y2={y}
    />
  ));

/**
 * The completed bar is 4 narrower than the planned one, shifted by 2 to sit in its middle, and
 * drawn second so that it lies on top.
 */
function Weeks({ weeks }: { weeks: ProgressTrainingWeek[] }) {
  // Counts both numbers, since more sessions can be completed than planned. The minimum of 1
  // prevents a division by zero when all weeks are empty.
  const most = Math.max(1, ...weeks.flatMap(({ planned, completed }) => [planned, completed]));
  return weeks.map(({ start_date, planned, completed }, week) => {
    // Spreads the weeks over a width of 148. Two weeks start at 55 and 129; with seven the last
    // starts near 182, so its bar of 12 still ends before `RIGHT`.
    const x = 55 + (week * 148) / weeks.length;
    // The largest count gets the full 58. With 4 as the largest, 3 gives a height of 43.5 and a y
    // of 39.5, which add up to `BASE`.
    const bar = (count: number) => ({ height: (count / most) * 58, y: BASE - (count / most) * 58 });
    return (
      <Fragment key={start_date}>
        <Rect fill={colors.line} rx={4} width={12} x={x} {...bar(planned)} />
        <Rect fill={colors.aqua} rx={3} width={8} x={x + 2} {...bar(completed)} />
      </Fragment>
    );
  });
}

/**
 * Ordered from worst to best, because the position in this list sets the height of the step.
 */
const ratings = ['poor', 'average', 'good'] as const;

/**
 * Each step is 9 taller and starts 9 higher than the one before: heights 20, 29 and 38 at y 45, 36
 * and 27. All three therefore end at 65. Only the step of the current rating is coloured.
 */
const Steps = ({ status }: { status: RecoveryRating }) =>
  ratings.map((rating, step) => (
    <Rect
      key={rating}
      fill={rating === status ? colors.aqua : colors.line}
      height={20 + 9 * step}
      rx={7}
      width={25}
      x={65 + 40 * step}
      y={45 - 9 * step}
    />
  ));
