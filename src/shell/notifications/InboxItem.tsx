/*
 * Shows one notification as a card with buttons to open it and to mark it as read. Both buttons
 * run the same `useReadNotification` action, whose `outcome` feeds the error message at the
 * bottom. The `read_at` of the item decides how the title looks and whether the second button is
 * there.
 */
import { useRouter } from 'expo-router';
import { memo, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button, Card, Outcome } from '@/design';
import { RTL_ROW, withDirectionMark } from '@/design/text/direction';
import { handOverFocus } from '@/design/accessibility/handOverFocus';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type NotificationInboxItem } from '@/session/communicationApi';
import { inboxItemDestination } from './notificationInbox';
import { useReadNotification } from './notificationQueries';

/**
 * `memo` compares `item` by identity, so a changed notification has to arrive as a new object to
 * be drawn again.
 */
export const InboxItem = memo(function InboxItem({ item }: { item: NotificationInboxItem }) {
  const router = useRouter();
  const read = useReadNotification(item.id);
  const { payload, read_at: readAt } = item;
  // Replaces only a missing title; an empty string stays. The result also goes into the labels of
  // both buttons, which tells the cards apart for a screen reader.
  const title = payload.title ?? 'اعلان';
  const heading = useRef<Text>(null);
  const actions = useRef<View>(null);
  const open = () => {
    // Nothing here waits for the result, so a failure to mark the item as read doesn't keep its
    // page from opening.
    read.run();
    router.push(inboxItemDestination(item));
  };
  // The button unmounts once the notification is read, so it hands over the focus.
  const markRead = () => read.run(() => handOverFocus(actions, heading));

  return (
    <Card style={styles.card}>
      <Text ref={heading} style={[textStyles.name, readAt && styles.readTitle]}>
        {withDirectionMark(title)}
        {!readAt && ' · خوانده‌نشده'}
      </Text>
      <Text style={textStyles.mutedText}>{withDirectionMark(payload.body)}</Text>
      <View ref={actions} style={styles.actions}>
        <Button quiet variant="secondary" label={`مشاهده: ${title}`} onPress={open}>
          مشاهده
        </Button>
        {!readAt && (
          <Button quiet variant="ghost" label={`خواندم: ${title}`} loading={read.isBusy} onPress={markRead}>
            خواندم
          </Button>
        )}
      </View>
      <Outcome
        compact
        attempt={read.outcome?.at}
        message={read.outcome?.error !== undefined && 'ثبت خواندن اعلان ناموفق بود.'}
        variant="danger"
      />
    </Card>
  );
});

const { spacing, typography } = korvantaTokens;

const styles = StyleSheet.create({
  card: { gap: spacing[2] },
  readTitle: { fontWeight: typography.fontWeight.medium },
  actions: { ...RTL_ROW, flexWrap: 'wrap', gap: spacing[2] },
});
