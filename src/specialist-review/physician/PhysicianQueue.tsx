/*
 * Lists the physician's cases by mapping each queue record to the general shape that `DeskQueue`
 * works with, including its date, facts, status label and button text. The mapping depends on the
 * desk's current view as well as on the record. A hint to choose a case follows below the list.
 */
import { StyleSheet, Text } from 'react-native';
import { formatTehranDateTime } from '@/core/calendar/tehranTime';
import { EmptyState } from '@/design';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { DeskQueue } from '../desk/DeskQueue';
import { type NutritionReviewQueueItem } from './physicianReviewApi';
import { PhysicianStatusLabel } from './PhysicianStatusLabel';
import { type PhysicianDesk } from './usePhysicianDesk';

/**
 * `instant` is the review date only in the approved view. A case there without one falls through
 * `&&` and `||` to `requested_at`, as do the cases of the other views. The button speaks of
 * starting a review for `pending` and `changes_requested`, and of opening the case for other
 * statuses.
 */
export const PhysicianQueue = ({ desk }: { desk: PhysicianDesk }) => (
  <>
    <DeskQueue
      audience="physician"
      caseOf={(item) => ({
        id: item.review_id,
        item,
        member: item.member_display_name,
        instant: (desk.view === 'approved' && item.reviewed_at) || item.requested_at,
        facts: <CaseFacts {...item} />,
        state: <PhysicianStatusLabel status={item.status} />,
        action: item.status === 'pending' || item.status === 'changes_requested' ? 'شروع بررسی' : 'باز کردن پرونده',
      })}
      desk={desk}
      notRefreshedMessage="این فهرست آخرین دادهٔ دریافت‌شده است."
      offlineMessage="صف پرونده‌ها در حالت آفلاین در دسترس نیست."
    />
    <EmptyState title="یک پرونده را از صف انتخاب کن">
      نسخه، آزمایش‌ها، مکمل‌ها و یادداشت‌های بالینی بعد از انتخاب پرونده اینجا نمایش داده می‌شوند.
    </EmptyState>
  </>
);

/**
 * The overdue mark is nested in the outer `Text` so that both run on in one line, and its
 * separator comes and goes with it.
 */
const CaseFacts = ({ status, overdue, requested_at, reviewed_at }: NutritionReviewQueueItem) => (
  <>
    <Text style={textStyles.text}>
      {overdue && <Text style={styles.overdue}>{'گذشته از موعد · '}</Text>}
      نسخهٔ تغذیه
    </Text>
    {requested_at && <Text style={textStyles.label}>{`درخواست‌شده: ${formatTehranDateTime(requested_at)}`}</Text>}
    {/* Cases that were sent back have a review date too, but no approval. */}
    {status === 'approved' && reviewed_at && (
      <Text style={[textStyles.label, styles.reviewed]}>{`تاریخ تأیید: ${formatTehranDateTime(reviewed_at)}`}</Text>
    )}
  </>
);

const { colors, typography } = korvantaTokens;

const styles = StyleSheet.create({
  overdue: { color: colors.amber, fontWeight: typography.fontWeight.bold },
  reviewed: { color: colors.success },
});
