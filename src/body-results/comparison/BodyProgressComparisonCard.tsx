/*
 * Shows how the body has changed between two analysis sessions. The shape of the result decides
 * the path: a version 2.0 result brings the interval, the visual transitions and the measurement
 * deltas, while the other shape brings only its areas. Both paths share the headline about the
 * biggest change, and only the 2.0 path goes on to measurement bars and a disclosure that spells
 * out the transitions. The choices of what counts as a change and what can be compared come from
 * comparisonFacts, so this code holds no state and only turns their answers into text and bars.
 */
import { StyleSheet, Text, View } from 'react-native';
import {
  type BodyComparisonResultV2,
  type BodyMeasurementDelta,
  type BodyProgressComparison,
  type BodyVisualTransition,
} from '@/body-capture/session/bodyPhotoRecords';
import { Card, CardFooter, DisclosureCard, ProgressBar, SectionHeader } from '@/design';
import { RTL_ROW } from '@/design/text/direction';
import { figureText } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { bodyAreaLabel } from '../bodyResultCopy';
import { sessionDate } from '../sessionDate';
import { biggestChange, isAvailableMeasurement, isV2Comparison, visualChangeText } from './comparisonFacts';

/** The changes that the service has found between a session and the one before it. */
export function BodyProgressComparisonCard({ comparison }: { comparison: BodyProgressComparison }) {
  // The two shapes keep their transitions under different names, `visual_transitions` in version
  // 2.0 and `areas` otherwise, so the guard has to narrow the result before either is read.
  const result = comparison.normalized_result;
  return (
    <View style={styles.section}>
      <SectionHeader eyebrow="از جلسه قبلی تا امروز" small title="مقایسه پیشرفت" />
      <Card style={styles.card}>
        {isV2Comparison(result) ? <V2Comparison result={result} /> : <ChangeSummary transitions={result.areas} />}
      </Card>
    </View>
  );
}

function V2Comparison({ result }: { result: BodyComparisonResultV2 }) {
  const { interval_days, measurement_deltas, visual_transitions } = result;
  // Leaves the deltas that have a number for both sessions, which the bars need for their
  // arithmetic. If none is left, a sentence takes the place of the bars.
  const measurements = measurement_deltas.filter(isAvailableMeasurement);
  const days = figureText(interval_days, { maximumFractionDigits: 2 });
  const [previous, current] = [result.previous_session_date, result.current_session_date].map(sessionDate);
  return (
    <>
      <Text style={textStyles.mutedText}>{`${days} روز بین ${previous} و ${current}`}</Text>
      <ChangeSummary transitions={visual_transitions} />
      <View style={styles.measurements}>
        <SectionHeader small title="اندازه‌گیری‌ها" />
        {measurements.map((measurement) => (
          <MeasurementComparison key={measurement.measurement} {...measurement} />
        ))}
        {measurements.length === 0 && (
          <Text style={textStyles.mutedText}>برای این دو بررسی اندازه‌گیری دقیقی ثبت نشده.</Text>
        )}
      </View>
      {visual_transitions.length > 0 && (
        <CardFooter>
          <DisclosureCard
            frameless
            summary="مشاهده‌های تصویری استاندارد، نه اندازه‌گیری مستقیم عضله"
            title="جزئیات تغییرهای تصویری"
          >
            {visual_transitions.map((transition) => (
              <Text key={transition.body_area} style={textStyles.text}>
                {visualChangeText(transition)}
              </Text>
            ))}
          </DisclosureCard>
        </CardFooter>
      )}
    </>
  );
}

function ChangeSummary({ transitions }: { transitions: readonly BodyVisualTransition[] }) {
  // Null for an empty list as well as for one without a clear change, and both lead to the neutral
  // sentence. As biggestChange lets only two states through, the text below treats whatever isn't
  // 'improved' as a decline; a third state let through there would need its own wording here.
  const change = biggestChange(transitions);
  return (
    <View>
      <Text style={textStyles.label}>بیشترین تغییر</Text>
      {change ? (
        <>
          <Text style={[textStyles.sectionTitle, styles.changedArea]}>{bodyAreaLabel(change.body_area)}</Text>
          <Text style={textStyles.text}>
            {change.state === 'improved'
              ? 'نسبت به بررسی قبلی بیشترین تغییر مثبت رو داشته.'
              : 'نسبت به بررسی قبلی ضعیف‌تر دیده شده.'}
          </Text>
        </>
      ) : (
        <Text style={textStyles.text}>تغییر واضحی نسبت به بررسی قبلی دیده نشد.</Text>
      )}
    </View>
  );
}

/**
 * The Record type makes a new measurement name a compile error until it has a label here.
 */
const measurementLabels: Record<BodyMeasurementDelta['measurement'], string> = {
  weight_kg: 'وزن',
  waist_circumference_cm: 'دور کمر',
  shoulder_circumference_cm: 'دور شانه',
  hip_circumference_cm: 'دور باسن',
};

/**
 * Asks for plain numbers, so a delta must pass isAvailableMeasurement before it can be spread into
 * these props.
 */
type MeasurementComparisonProps = Pick<BodyMeasurementDelta, 'measurement' | 'unit'> & {
  previous: number;
  current: number;
};

function MeasurementComparison({ measurement, unit, previous, current }: MeasurementComparisonProps) {
  const label = measurementLabels[measurement];
  // Whatever isn't 'kg' is shown as centimetres, so a further unit would need its own case.
  const unitText = unit === 'kg' ? 'کیلوگرم' : 'سانتی‌متر';
  // Both bars share the larger value as their scale, so their lengths can be compared: 80 before
  // and 76 now give 80 / 80 = 1 and 76 / 80 = 0.95. The floor of 1 keeps two zeros from dividing
  // by zero.
  const scale = Math.max(1, previous, current);
  const measured = (value: number) => figureText(value, { maximumFractionDigits: 2, unit: unitText });
  return (
    <View style={styles.measurement}>
      <View style={[RTL_ROW, styles.spread]}>
        <Text style={textStyles.name}>{label}</Text>
        <Text style={textStyles.label}>{unitText}</Text>
      </View>
      <ProgressBar thin color={colors.muted} label={`قبلی ${label}`} progress={previous / scale} />
      <ProgressBar thin label={`فعلی ${label}`} progress={current / scale} />
      <View style={[RTL_ROW, styles.spread]}>
        <Text style={textStyles.label}>{`قبلی: ${measured(previous)}`}</Text>
        <Text style={textStyles.text}>{`فعلی: ${measured(current)}`}</Text>
      </View>
    </View>
  );
}

/**
 * The components above can use these constants because their bodies run at render time, after the
 * whole module has been evaluated.
 */
const { colors, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  section: { gap: spacing[3] },
  card: { gap: spacing[4] },
  changedArea: { color: colors.aqua },
  measurements: { gap: spacing[4] },
  measurement: { gap: spacing[2] },
  spread: { columnGap: spacing[3], flexWrap: 'wrap', justifyContent: 'space-between' },
});
