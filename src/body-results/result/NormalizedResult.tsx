/*
 * Renders the older result format as a summary card followed by one card per finding. Confidences
 * are shares from 0 to 1 that `percentText` formats, so 0.82 becomes 82 percent and an absent
 * value a dash. The component holds no state and keeps the findings in the order it receives them.
 */
import { StyleSheet, Text, View } from 'react-native';
import { type BodyAnalysisNormalizedResult } from '@/body-capture/session/bodyPhotoRecords';
import { Card, SectionHeader } from '@/design';
import { RTL_ROW, withDirectionMark } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { bodyAreaLabel } from '../bodyResultCopy';
import { percentText } from '../percentText';

/**
 * A classification that isn't listed here is shown as balanced, by the fallback where the map is
 * read. A `Map` has no inherited keys, so a value such as `constructor` gets the fallback too.
 */
const classifications = new Map<string, string>([
  ['strength', 'نقطه قوت'],
  ['mild_lag', 'نیازمند توجه'],
  ['clear_lag', 'اولویت بالا'],
  ['uncertain', 'نامشخص'],
]);

/**
 * Findings beyond this number are dropped from the end without a notice, so the order of the
 * incoming list decides which ones are seen.
 */
const SHOWN_FINDINGS = 13;

/** Shows a result in the older format, a list of findings. */
export function NormalizedResult({ result }: { result: BodyAnalysisNormalizedResult }) {
  return (
    <View style={styles.result}>
      <Card>
        <SectionHeader small title="خلاصه تحلیل" />
        <Text style={textStyles.text}>{`اعتماد کلی: ${percentText(result.overall_confidence)}`}</Text>
        <Text style={textStyles.mutedText}>نتیجهٔ استاندارد و اعتبارسنجی‌شدهٔ این تحلیل نمایش داده می‌شود.</Text>
      </Card>
      {result.findings.slice(0, SHOWN_FINDINGS).map((finding, index) => (
        <Card key={index}>
          <View style={[RTL_ROW, styles.heading]}>
            <Text style={textStyles.name}>{bodyAreaLabel(finding.body_area)}</Text>
            <Text style={[textStyles.text, styles.classification]}>
              {classifications.get(finding.classification) ?? 'متعادل'}
            </Text>
          </View>
          <Text style={textStyles.text}>{withDirectionMark(finding.explanation)}</Text>
          <Text style={textStyles.label}>{`اعتماد: ${percentText(finding.confidence)}`}</Text>
        </Card>
      ))}
    </View>
  );
}

const { colors, spacing, typography } = korvantaTokens;

/**
 * The heading wraps, so a long area name moves the classification to the next line instead of
 * squeezing it.
 */
const styles = StyleSheet.create({
  result: { gap: spacing[3] },
  heading: { columnGap: spacing[3], flexWrap: 'wrap', justifyContent: 'space-between' },
  classification: { color: colors.aqua, fontWeight: typography.fontWeight.bold },
});
