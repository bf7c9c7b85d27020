/*
 * Draws the member's recorded weights as a line with dots and repeats them as text with the change
 * from first to last. The outer component picks the language and sets the reading direction; the
 * inner one turns measurements into points and builds chart, summary and list from that one array.
 * Without points it shows a short message instead. Wording, date format and number format follow
 * the same language choice.
 */
import { StyleSheet, Text, View } from 'react-native';
import Svg, { Circle, Polyline } from 'react-native-svg';
import { dateFormatter, numberFormatter } from '@/core/calendar/formatters';
import { resolvedIanaTimeZone } from '@/core/calendar/tehranTime';
import { weightTrendPoints } from '@/core/workouts/weightTrend';
import { languageForDirection } from '@/design/text/direction';
import { figureText, unbroken } from '@/design/text/figureText';
import { DirectionArea, useTextDirection } from '@/design/text/pageDirection';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type AdherenceRange } from '@/food-log/dailyTrackingRecords';

/**
 * Both languages need the same keys, because the code picks one of the two objects and reads its
 * fields without a fallback.
 */
const texts = {
  fa: {
    title: 'روند وزن',
    noWeight: 'در این بازه وزنی ثبت نشده است.',
    recorded: 'وزن‌های ثبت‌شده',
    oneWeight: 'یک اندازه‌گیری؛ برای مقایسه وزن دیگری ثبت کن.',
    change: 'تغییر اولین تا آخرین وزن',
    note: 'فقط اندازه‌گیری‌های ثبت‌شده نمایش داده می‌شوند؛ تغییر وزن به‌تنهایی اثر رژیم را ثابت نمی‌کند.',
  },
  en: {
    title: 'Weight trend',
    noWeight: 'No weight recorded in this range.',
    recorded: 'Recorded weights',
    oneWeight: 'One measurement; record another to compare.',
    change: 'Change from first to last',
    note: 'Only recorded measurements are shown; weight changes alone do not prove dietary effects.',
  },
};

type WeightTrendProps = { measurements: AdherenceRange['weight_trend'] };

/** The member's weights over a range, as a chart and as text. */
export function WeightTrend(props: WeightTrendProps) {
  const language = languageForDirection();
  return (
    <DirectionArea
      accessibilityLabel={texts[language].title}
      direction={language === 'fa' ? 'rtl' : 'ltr'}
      role="group"
      style={styles.trend}
    >
      <Trend {...props} />
    </DirectionArea>
  );
}

function Trend({ measurements }: WeightTrendProps) {
  const language = languageForDirection();
  const copy = texts[language];
  const textDirection = useTextDirection();
  const points = weightTrendPoints(measurements);
  // Both are undefined for an empty list, and both are the same point when there is a single one.
  const [first, last] = [points[0], points.at(-1)];
  const title = (
    <Text accessibilityRole="header" aria-level={3} style={[textStyles.name, textDirection]}>
      {copy.title}
    </Text>
  );
  // Covers the empty list and also narrows the types, so first and last can be used below without
  // further checks.
  if (!first || !last) {
    return (
      <>
        {title}
        <Text style={[textStyles.mutedText, textDirection]}>{copy.noWeight}</Text>
      </>
    );
  }
  // Made once per render and shared by all rows. The time zone decides on which day a measurement
  // taken near midnight is listed.
  const day = dateFormatter(language === 'fa' ? 'fa-IR' : 'en-US', {
    dateStyle: 'medium',
    timeZone: resolvedIanaTimeZone(),
  });
  // The viewBox starts at -5 and is 110 wide, which leaves five units beside the span 0 to 100, so
  // a dot of radius 2 at either end isn't cut off. A single point gets its dot but no line. The
  // summary subtracts the first weight from the last: 82.4 followed by 80.1 gives -2.3, and the
  // limit of two decimals hides the tail of floating-point subtraction.
  return (
    <>
      {title}
      <View accessible accessibilityLabel={copy.recorded} accessibilityRole="image">
        <Svg height={140} viewBox="-5 0 110 100" width="100%">
          {points.length > 1 && (
            <Polyline
              fill="none"
              points={points.map(({ x, y }) => `${x},${y}`).join(' ')}
              stroke={LINE_COLOR}
              strokeWidth={1}
            />
          )}
          {points.map(({ x, y }, index) => (
            <Circle key={index} cx={x} cy={y} fill={LINE_COLOR} r={2} />
          ))}
        </Svg>
      </View>
      <Text style={[textStyles.text, textDirection, styles.change]}>
        {points.length === 1
          ? copy.oneWeight
          : `${copy.change}: ${weight(last.weight_kg - first.weight_kg, { maximumFractionDigits: 2, signed: true })}`}
      </Text>
      <View>
        {points.map(({ measured_at, weight_kg }, index) => (
          <Text key={index} style={[textStyles.mutedText, textDirection]}>
            {unbroken(day.format(new Date(measured_at)))} — {weight(weight_kg, { maximumFractionDigits: 3 })}
          </Text>
        ))}
      </View>
      <Text style={[textStyles.label, textDirection]}>{copy.note}</Text>
    </>
  );
}

/**
 * In Persian figureText gets the sign option and the unit. In English the number format writes a
 * minus itself, so just the plus is added here: with signed set, 1.5 becomes "+1.5 kg", while 0
 * stays without a sign. Listed weights leave signed out and so carry no plus.
 */
function weight(value: number, { signed = false, ...format }: { maximumFractionDigits: number; signed?: boolean }) {
  if (languageForDirection() === 'fa') return figureText(value, { ...format, signed, unit: 'kg' });
  const sign = signed && value > 0 ? '+' : '';
  return `${sign}${numberFormatter('en-US', format).format(value)} kg`;
}

const LINE_COLOR = '#19c8b5';

const { spacing, typography } = korvantaTokens;

const styles = StyleSheet.create({
  trend: { gap: spacing[3] },
  change: { fontWeight: typography.fontWeight.bold },
});
