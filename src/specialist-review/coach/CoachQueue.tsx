import { StyleSheet, Text, View } from 'react-native';
import { formatTehranDateTime } from '@/core/calendar/tehranTime';
import { groupWorkoutReviewQueue } from '@/core/reviews/reviewQueue';
import { Card, EmptyState, ReviewQueueGroupHeader, SectionHeader } from '@/design';
import { dottedFacts } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { QueryState } from '@/shell/queries/QueryState';
import { humanize } from '../profileSummary/summaryFacts';
import { QueueCaseFoot } from '../QueueCaseFoot';
import { type WorkoutReviewQueueItem } from './coachReviewRecords';
import { CoachStatusLabel } from './CoachStatusLabel';
import { type CoachDesk } from './useCoachDesk';

/** The cases of the chosen queue, the newest days first. */
export function CoachQueue({ queue, view, isOffline, isBusy, isWorking, open }: CoachDesk) {
  const basis = view === 'approved' ? 'approved_at' : 'created_at';
  return (
    <View style={styles.queue}>
      <SectionHeader small title="صف پرونده‌ها" />
      <QueryState
        audience="coach"
        context="specialist_review"
        notRefreshedMessage={{ offline: 'فهرست نمایش‌داده‌شده آخرین دادهٔ دریافت‌شده است.' }}
        offlineMessage="صف بازبینی در این حالت آفلاین در دسترس نیست."
        placeholder={180}
        query={queue}
      >
        {(items) =>
          items.length === 0 ? (
            <EmptyState title="این صف خالی است" />
          ) : (
            groupWorkoutReviewQueue(items, new Date().toISOString(), basis).map((group) => (
              <ReviewQueueGroupHeader key={group.key} group={group}>
                {group.items.map((item) => (
                  <QueueCase
                    key={item.id}
                    disabled={isOffline || isBusy}
                    isOpening={isWorking(item.id)}
                    item={item}
                    onOpen={() => void open(item.id, item.status === 'pending')}
                  />
                ))}
              </ReviewQueueGroupHeader>
            ))
          )
        }
      </QueryState>
    </View>
  );
}

type QueueCaseProps = { item: WorkoutReviewQueueItem; disabled: boolean; isOpening: boolean; onOpen: () => void };

function QueueCase({ item, disabled, isOpening, onOpen }: QueueCaseProps) {
  const { status, member_display_name, fitness_goal, experience_level, created_at, approved_at } = item;
  return (
    <Card variant="hero">
      <Text style={textStyles.name}>{member_display_name || 'کاربر کروانتی'}</Text>
      <Text style={textStyles.text}>{dottedFacts([humanize(fitness_goal), humanize(experience_level)])}</Text>
      <Text style={textStyles.label}>{`ارسال‌شده: ${formatTehranDateTime(created_at)}`}</Text>
      {approved_at && <Text style={textStyles.label}>{`تاریخ تأیید: ${formatTehranDateTime(approved_at)}`}</Text>}
      <QueueCaseFoot
        disabled={disabled}
        label={status === 'pending' ? 'شروع بازبینی' : 'مشاهده پرونده'}
        loading={isOpening}
        onOpen={onOpen}
        state={<CoachStatusLabel status={status} />}
      />
    </Card>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  queue: { gap: spacing[3] },
});
