/*
 * Shows two cards from the shared profile it is given: the latest recorded weight with its time,
 * and a button that opens the history of body analyses. It keeps no state and loads nothing
 * itself, so its figures change when the parent passes another record.
 */
import { useRouter } from 'expo-router';
import { StyleSheet, Text } from 'react-native';
import { formatTehranDateTime } from '@/core/calendar/tehranTime';
import { type SharedProfile } from '@/core/profile/profileRecords';
import { Button, Card } from '@/design';
import { figureText } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';

/** The latest weight, and a link to the body analyses. */
export function ProfileMeasurements({ shared }: { shared: SharedProfile }) {
  const router = useRouter();
  // The two values are checked separately. A null weight gives the words for "not recorded", while
  // a missing time just leaves its line out. The weight is compared with null and not tested for
  // truthiness, so a 0 would still be drawn as a figure with its unit.
  const { current_weight_kg, weight_measured_at } = shared;
  return (
    <>
      <Card variant="raised">
        <Text accessibilityRole="header" aria-level={2} style={textStyles.mutedText}>
          آخرین اندازه‌گیری وزن
        </Text>
        <Text style={textStyles.largeFigure}>
          {current_weight_kg === null
            ? 'ثبت نشده'
            : figureText(current_weight_kg, { maximumFractionDigits: 1, unit: 'کیلوگرم' })}
        </Text>
        {weight_measured_at && (
          <Text style={textStyles.label}>{`ثبت‌شده در ${formatTehranDateTime(weight_measured_at)}`}</Text>
        )}
      </Card>
      <Card style={styles.card}>
        <Text accessibilityRole="header" aria-level={2} style={textStyles.sectionTitle}>
          تحلیل بدن
        </Text>
        <Text style={textStyles.mutedText}>
          اختیاری — برای برنامه تمرینی دقیق‌تر و شخصی‌تر، عکس‌های استاندارد بدن را اضافه کن.
        </Text>
        <Button
          label="مشاهده روند بدن"
          onPress={() => router.push('/member/body-analysis-history')}
          variant="secondary"
        />
      </Card>
    </>
  );
}

const styles = StyleSheet.create({ card: { gap: korvantaTokens.spacing[3] } });
