import { StyleSheet, Text, View } from 'react-native';
import { formatTehranDateTime } from '@/core/calendar/tehranTime';
import { groupReviewQueueByRecency } from '@/core/reviews/reviewQueue';
import { Card, EmptyState, ReviewQueueGroupHeader, SectionHeader } from '@/design';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { QueryState } from '@/shell/queries/QueryState';
import { QueueCaseFoot } from '../QueueCaseFoot';
import { type NutritionReviewQueueItem } from './physicianReviewApi';
import { PhysicianStatusLabel } from './PhysicianStatusLabel';
import { type PhysicianDesk } from './usePhysicianDesk';

/** The cases of the chosen queue, the newest days first. */
export function PhysicianQueue({ queue, view, isOffline, isBusy, isWorking, openCase }: PhysicianDesk) {
  const instantOf = ({ requested_at, reviewed_at }: NutritionReviewQueueItem) =>
    (view === 'approved' && reviewed_at) || requested_at;
  return (
    <View style={styles.queue}>
      <SectionHeader small title="صف پرونده‌ها" />
      <QueryState
        audience="physician"
        context="specialist_review"
        notRefreshedMessage={{ offline: 'این فهرست آخرین دادهٔ دریافت‌شده است.' }}
        offlineMessage="صف پرونده‌ها در حالت آفلاین در دسترس نیست."
        placeholder={180}
        query={queue}
      >
        {(items) =>
          items.length === 0 ? (
            <EmptyState title="این صف خالی است" />
          ) : (
            groupReviewQueueByRecency(items, instantOf, undefined, ({ review_id }) => review_id).map((group) => (
              <ReviewQueueGroupHeader key={group.key} group={group}>
                {group.items.map((item) => (
                  <QueueCase
                    key={item.review_id}
                    disabled={isOffline || isBusy}
                    isOpening={isWorking(item.review_id)}
                    item={item}
                    onOpen={() => void openCase(item)}
                  />
                ))}
              </ReviewQueueGroupHeader>
            ))
          )
        }
      </QueryState>
      <EmptyState title="یک پرونده را از صف انتخاب کن">
        نسخه، آزمایش‌ها، مکمل‌ها و یادداشت‌های بالینی بعد از انتخاب پرونده اینجا نمایش داده می‌شوند.
      </EmptyState>
    </View>
  );
}

type QueueCaseProps = { item: NutritionReviewQueueItem; disabled: boolean; isOpening: boolean; onOpen: () => void };

function QueueCase({ item, disabled, isOpening, onOpen }: QueueCaseProps) {
  const { status, member_display_name, overdue, requested_at, reviewed_at } = item;
  const isToBeClaimed = status === 'pending' || status === 'changes_requested';
  return (
    <Card variant="interactive">
      <Text style={textStyles.name}>{member_display_name || 'کاربر کروانتی'}</Text>
      <Text style={textStyles.text}>
        {overdue && <Text style={styles.overdue}>{'گذشته از موعد · '}</Text>}
        نسخهٔ تغذیه
      </Text>
      <Text style={textStyles.label}>{`درخواست‌شده: ${formatTehranDateTime(requested_at)}`}</Text>
      {/* A case that was sent back has been reviewed too. */}
      {status === 'approved' && reviewed_at && (
        <Text style={[textStyles.label, styles.reviewed]}>{`تاریخ تأیید: ${formatTehranDateTime(reviewed_at)}`}</Text>
      )}
      <QueueCaseFoot
        disabled={disabled}
        label={isToBeClaimed ? 'شروع بررسی' : 'باز کردن پرونده'}
        loading={isOpening}
        onOpen={onOpen}
        state={<PhysicianStatusLabel status={status} />}
      />
    </Card>
  );
}

const { colors, spacing, typography } = korvantaTokens;

const styles = StyleSheet.create({
  queue: { gap: spacing[3] },
  overdue: { color: colors.amber, fontWeight: typography.fontWeight.bold },
  reviewed: { color: colors.success },
});
