/*
 * Splits the sessions into unfinished and submitted ones and shows each group only when it has
 * entries. Unfinished sessions get a card to resume or delete them; submitted ones become a list
 * of `TimelineItem`. The component holds no state and hands the pressed item back through its
 * callbacks.
 */
import { StyleSheet, Text, View } from 'react-native';
import { type BodyProgressTimelineItem } from '@/body-capture/session/bodyPhotoRecords';
import { Button, Card, SectionHeader } from '@/design';
import { RTL_ROW } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { isUnfinished } from './bodySessionStates';
import { SessionHeading } from './SessionHeading';
import { TimelineItem } from './TimelineItem';

type BodyProgressTimelineProps = {
  /** Newest first. */
  items: readonly BodyProgressTimelineItem[];
  /**
   * Called for unfinished sessions only.
   */
  onResume: (item: BodyProgressTimelineItem) => void;
  /**
   * Called for submitted sessions only.
   */
  onOpen: (item: BodyProgressTimelineItem) => void;
  /**
   * Called from both groups; the caller is responsible for asking for confirmation.
   */
  onDelete: (item: BodyProgressTimelineItem) => void;
};

export function BodyProgressTimeline({ items, onResume, onOpen, onDelete }: BodyProgressTimelineProps) {
  // Both filters keep the incoming order, and `isUnfinished` decides each item one way or the
  // other, so no session is lost or shown twice. For a draft A followed by submitted B and C, the
  // groups are [A] and [B, C]. B then has index 0 and is marked as the latest, although A is
  // newer. This relies on the items arriving newest first.
  const unfinished = items.filter(isUnfinished);
  const submitted = items.filter((item) => !isUnfinished(item));
  return (
    <>
      <View>
        <SectionHeader eyebrow="نمای طولی" title="بدن من در گذر زمان" />
        <Text style={textStyles.mutedText}>
          تغییرهای دقیق ثبت‌شده و مشاهده‌های تصویریِ برچسب‌خورده را از اسکن‌های استانداردت دنبال کن.
        </Text>
      </View>
      {unfinished.length > 0 && (
        <View style={styles.group}>
          <SectionHeader small eyebrow="هنوز برای تحلیل ارسال نشده" title="نشست‌های ناتمام" />
          {unfinished.map((item) => (
            <IncompleteSessionCard
              key={item.session.id}
              item={item}
              onDelete={() => onDelete(item)}
              onResume={() => onResume(item)}
            />
          ))}
        </View>
      )}
      {submitted.length > 0 && (
        <View accessibilityLabel="روند تحلیل‌های ثبت‌شده" role="list">
          {submitted.map((item, index) => (
            <TimelineItem
              key={item.session.id}
              isLatest={index === 0}
              item={item}
              onDelete={() => onDelete(item)}
              onOpen={() => onOpen(item)}
            />
          ))}
        </View>
      )}
    </>
  );
}

type IncompleteSessionCardProps = { item: BodyProgressTimelineItem; onResume: () => void; onDelete: () => void };

/**
 * Offers no way to open a result, since the session has not been submitted for analysis.
 */
function IncompleteSessionCard({ item, onResume, onDelete }: IncompleteSessionCardProps) {
  return (
    <Card style={styles.card}>
      <SessionHeading item={item} />
      <View style={[RTL_ROW, styles.actions]}>
        <Button quiet label="ادامه نشست" onPress={onResume} variant="secondary" />
        <Button quiet label="حذف بارگذاری" onPress={onDelete} variant="danger" />
      </View>
    </Card>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  group: { gap: spacing[3] },
  card: { gap: spacing[4] },
  actions: { flexWrap: 'wrap', gap: spacing[2] },
});
