/*
 * Turns the review fields of a plan into one coloured box with a title and at most one line of
 * explanation. The order of the checks decides: no review needed, then rejected, then still open,
 * and what is left counts as approved. A new review status therefore has to be covered by the
 * helpers in planStatus, or it would show as an approval.
 */
import { type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { AppIcon } from '@/design';
import { inWords } from '@/core/calendar/inWords';
import { formatTehranDateTime } from '@/core/calendar/tehranTime';
import { Emoji } from '@/design/components/Emoji';
import { getRowDirectionStyle } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type NutritionPlan } from './nutritionPlanRecords';
import { isRejected, isReviewOpen } from './planStatus';

const { colors, radii, spacing } = korvantaTokens;

/** Whether this version needs a physician's review, and the state of that review. */
export function PhysicianReviewCard({ plan }: { plan: NutritionPlan }) {
  // Ends the decision early: without a required review, the status and the approval date are not
  // looked at.
  if (!plan.physician_review_required) {
    return (
      <ReviewBox
        ground={colors.infoSurface}
        line="این نسخه طبق مسیر خودکار قابل استفاده است."
        mark={<AppIcon color={colors.aqua} name="check" />}
        title="بررسی پزشک لازم نیست"
      />
    );
  }
  if (isRejected(plan)) {
    return (
      <ReviewBox
        color={colors.danger}
        ground={colors.dangerSurface}
        line="این نسخه قابل پیروی نیست؛ نسخه جدیدی بساز."
        mark={<Emoji name="🧑‍⚕️" size={24} />}
        title="ردشده توسط پزشک"
      />
    );
  }
  if (isReviewOpen(plan)) {
    // A plan that was sent back still counts as an open review, so the two are told apart here.
    // Both share the warning colours, but the text for changes_requested points to the physician's
    // note.
    const isSentBack = plan.review_status === 'changes_requested';
    return (
      <ReviewBox
        color={colors.amber}
        ground={colors.warningSurface}
        line={isSentBack ? 'یادداشت پزشک را بخوان.' : 'پیش‌نویس موقت؛ نیازمند بررسی پزشک'}
        mark={<Emoji name="🧑‍⚕️" size={24} />}
        title={isSentBack ? 'پزشک تغییر خواسته است' : 'در انتظار بررسی پزشک'}
      />
    );
  }
  // The date may be missing, and then the line is left out. If it can't be put into words, the raw
  // value is shown.
  const approvedAt = plan.physician_approved_at;
  return (
    <ReviewBox
      color={colors.success}
      ground={colors.successSurface}
      line={approvedAt ? `تاریخ تأیید: ${inWords(approvedAt, formatTehranDateTime) ?? approvedAt}` : null}
      mark={<Emoji name="🧑‍⚕️" size={24} />}
      title="تأییدشده توسط پزشک"
    />
  );
}

type ReviewBoxProps = { mark: ReactNode; title: string; line: string | null; ground: string; color?: string };

/**
 * The box for a plan without review passes no colour and gets the ink default. The mark is hidden
 * from screen readers, since the title already says what it means.
 */
function ReviewBox({ mark, title, line, ground, color = colors.ink }: ReviewBoxProps) {
  return (
    <View style={[styles.box, getRowDirectionStyle(), { backgroundColor: ground }]}>
      <View aria-hidden style={[styles.mark, { backgroundColor: ground }]}>
        {mark}
      </View>
      <View style={styles.texts}>
        <Text style={[textStyles.name, { color }]}>{title}</Text>
        {line && <Text style={textStyles.mutedText}>{line}</Text>}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', borderRadius: radii.card, gap: spacing[3], padding: spacing[4] },
  mark: { alignItems: 'center', borderRadius: radii.pill, height: 44, justifyContent: 'center', width: 44 },
  texts: { flex: 1 },
});
