import { useRouter } from 'expo-router';
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button, Card, Notice } from '@/design';
import { RTL_ROW } from '@/design/direction';
import { textStyles } from '@/design/textStyles';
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
      <Text style={[textStyles.name, readAt && styles.readTitle]}>
        {payload.title ?? 'اعلان'}
        {!readAt && ' · خوانده‌نشده'}
      </Text>
      <Text style={textStyles.mutedText}>{payload.body}</Text>
      <View style={styles.actions}>
        <Button quiet variant="secondary" label="مشاهده" onPress={open} />
        {!readAt && (
          <Button quiet variant="ghost" label="خواندم" loading={read.isPending} onPress={() => read.mutate(id)} />
        )}
      </View>
      {read.isError && <Notice compact variant="danger" message="ثبت خواندن اعلان ناموفق بود." />}
    </Card>
  );
});

const { spacing, typography } = korvantaTokens;

const styles = StyleSheet.create({
  card: { gap: spacing[2] },
  readTitle: { fontWeight: typography.fontWeight.medium },
  actions: { ...RTL_ROW, flexWrap: 'wrap', gap: spacing[2] },
});
