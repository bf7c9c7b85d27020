import { useRouter } from 'expo-router';
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button, Card, Notice } from '@/design';
import { RTL_ROW, RTL_TEXT } from '@/design/direction';
import { korvantaTokens } from '@/design/tokens';
import { type NotificationInboxItem } from '@/session/communicationApi';
import { inboxItemDestination } from './notificationInbox';
import { useReadNotification } from './notificationQueries';

export const InboxItem = memo(function InboxItem({ item }: { item: NotificationInboxItem }) {
  const router = useRouter();
  const read = useReadNotification();
  const { id, payload, read_at: readAt } = item;
  const open = () => {
    read.mutate(id);
    router.push(inboxItemDestination(item));
  };

  return (
    <Card style={styles.card}>
      <Text style={[styles.title, !readAt && styles.unreadTitle]}>
        {payload.title ?? 'اعلان'}
        {!readAt && ' · خوانده‌نشده'}
      </Text>
      <Text style={styles.body}>{payload.body}</Text>
      <View style={styles.actions}>
        <Button variant="secondary" label="مشاهده" onPress={open} />
        {!readAt && <Button variant="ghost" label="خواندم" loading={read.isPending} onPress={() => read.mutate(id)} />}
      </View>
      {read.isError && <Notice compact variant="danger" message="ثبت خواندن اعلان ناموفق بود." />}
    </Card>
  );
});

const { colors, spacing, typography } = korvantaTokens;

const styles = StyleSheet.create({
  card: { gap: spacing[2] },
  title: {
    ...RTL_TEXT,
    color: colors.ink,
    fontFamily: typography.fontFamily.bodyPersian,
    fontSize: typography.fontSize.body,
    fontWeight: typography.fontWeight.medium,
    lineHeight: 24,
  },
  unreadTitle: { fontWeight: typography.fontWeight.bold },
  body: {
    ...RTL_TEXT,
    color: colors.muted,
    fontFamily: typography.fontFamily.bodyPersian,
    fontSize: typography.fontSize.sm,
    lineHeight: 22,
  },
  actions: { ...RTL_ROW, flexWrap: 'wrap', gap: spacing[2] },
});
