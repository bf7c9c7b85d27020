/*
 * Shows how far the doctor's and the coach's reviews of an analysis have come, one row each, with
 * a closing sentence below the card. Each row derives its text and colour from its own review, but
 * the sentence depends only on `fully_reviewed`, not on the two rows.
 */
import { StyleSheet, Text, View } from 'react-native';
import { bodyAnalysisCopy, bodyPhotoCopy } from '@/body-capture/bodyPhotoCopy';
import { type BodyPhotoAnalysis, type BodyReviewDecision } from '@/body-capture/session/bodyPhotoRecords';
import { Card, LabelValueRow, SectionHeader } from '@/design';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';

const { reviewRoles, reviewTitle } = bodyPhotoCopy.results;

export function ReviewStatusCard({ analysis }: { analysis: BodyPhotoAnalysis }) {
  const { approved, provisional } = bodyAnalysisCopy.review;
  return (
    <View style={styles.section}>
      <SectionHeader eyebrow="نظر متخصصان" title={reviewTitle} />
      <Card style={styles.card}>
        <ReviewRow label={reviewRoles.doctor} review={analysis.doctor_review} />
        <ReviewRow divided label={reviewRoles.coach} review={analysis.coach_review} />
      </Card>
      <Text style={textStyles.mutedText}>{analysis.fully_reviewed ? approved : provisional}</Text>
    </View>
  );
}

const states = new Map([
  ['approved', 'تأییدشده'],
  ['changes_required', 'نیازمند اصلاح'],
  ['rejected', 'ردشده'],
]);

type ReviewRowProps = { label: string; review: BodyReviewDecision | null | undefined; divided?: boolean };

/**
 * The wrapper is one accessible element whose label joins role and state, so a screen reader
 * announces them together.
 */
function ReviewRow({ label, review, divided }: ReviewRowProps) {
  // A missing review and a decision that `states` doesn't list both read as pending.
  const state = states.get(review?.decision ?? '') ?? 'در انتظار';
  // Pending, rejected and needing changes share the muted colour, so only the text tells them
  // apart.
  const color = review?.decision === 'approved' ? colors.success : colors.muted;
  return (
    <View accessible accessibilityLabel={`${label}: ${state}`}>
      <LabelValueRow
        divided={divided}
        label={label}
        leading={<View style={[styles.dot, { backgroundColor: color }]} />}
        value={<Text style={[textStyles.text, styles.state, { color }]}>{state}</Text>}
      />
    </View>
  );
}

const { colors, radii, spacing, typography } = korvantaTokens;

const styles = StyleSheet.create({
  section: { gap: spacing[3] },
  card: { paddingVertical: spacing[2] },
  dot: { borderRadius: radii.pill, height: 8, width: 8 },
  state: { fontWeight: typography.fontWeight.bold },
});
