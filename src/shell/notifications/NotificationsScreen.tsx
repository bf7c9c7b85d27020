import { useRef } from 'react';
import { FlatList, StyleSheet, Text, View } from 'react-native';
import { Button, Notice, StateSkeleton } from '@/design';
import { announce } from '@/design/accessibility/announce';
import { handOverFocus } from '@/design/accessibility/handOverFocus';
import { Screen } from '@/design/components/Screen';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { openSystemSettings } from '@/platform/urlOpener';
import { type NotificationInboxPage } from '@/session/communicationApi';
import { OpenedPageHeading } from '../OpenedPageHeading';
import { useWrite } from '../queries/useWrite';
import { InboxItem } from './InboxItem';
import { useDeviceRegistration, useNotificationInbox, useNotificationPreferences } from './notificationQueries';
import { type NotificationRegistrationOutcome } from './notificationRuntime';
import { ReminderPreferences } from './ReminderPreferences';

export function NotificationsScreen() {
  const { latest: inbox, older } = useNotificationInbox();
  const footer = useRef<View>(null);
  const preferences = useNotificationPreferences();
  const missing = [inbox, preferences].filter(({ data }) => !data);
  // `isError` would take the notice away for the time of each new try.
  const hasLoadFailed = missing.some(({ errorUpdateCount }) => errorUpdateCount > 0);
  const unreadCount = inbox.data?.unread_count ?? 0;
  const olderLoaded = ({ older_cursor }: NotificationInboxPage) => {
    announce('اعلان‌های قبلی اضافه شد.');
    // With the last page the button goes.
    if (!older_cursor) handOverFocus(footer);
  };
  const loadFailure = hasLoadFailed && (
    <Notice
      variant="danger"
      message="دریافت اعلان‌ها ناموفق بود."
      actionLabel="تلاش دوباره"
      onAction={() => missing.forEach(({ refetch }) => refetch())}
    />
  );

  return (
    <Screen scroll={false} contentWidth="reading">
      <FlatList
        contentContainerStyle={styles.list}
        data={inbox.data?.items}
        keyboardShouldPersistTaps="handled"
        // The fields below the list would lose the focus when the keyboard pushes them out of it.
        removeClippedSubviews={false}
        renderItem={({ item }) => <InboxItem item={item} />}
        showsVerticalScrollIndicator={false}
        ListHeaderComponent={
          <View style={styles.section}>
            <OpenedPageHeading title={`اعلان‌ها و یادآوری‌ها${unreadCount > 0 ? ` (${unreadCount})` : ''}`} />
            {!inbox.data && loadFailure}
            {!inbox.data && inbox.isFetching && <Text style={textStyles.mutedText}>در حال دریافت…</Text>}
            {inbox.data?.items.length === 0 && <Text style={textStyles.mutedText}>اعلانی وجود ندارد.</Text>}
          </View>
        }
        ListFooterComponent={
          // Not before the items, which would push it away from under a finger.
          inbox.data || hasLoadFailed ? (
            <View ref={footer} style={styles.section}>
              {inbox.data?.older_cursor && (
                <Button
                  variant="secondary"
                  label="اعلان‌های قبلی"
                  loading={older.isPending}
                  onPress={() => older.mutate(inbox.data, { onSuccess: olderLoaded })}
                />
              )}
              {older.isError && <Notice compact variant="danger" message="دریافت اعلان‌های قبلی ناموفق بود." />}
              <PhoneNotifications />
              {preferences.data && <ReminderPreferences saved={preferences.data} />}
              {inbox.data && !preferences.data && (loadFailure || <StateSkeleton />)}
            </View>
          ) : null
        }
      />
    </Screen>
  );
}

const registrationMessages: Record<NotificationRegistrationOutcome, string> = {
  registered: 'دستگاه برای دریافت اعلان ثبت شد.',
  permission_denied: 'مجوز اعلان داده نشده؛ تنظیمات گوشی را بررسی کن.',
  token_unavailable: 'شناسه اعلان دستگاه دریافت نشد.',
};

const registrationMessage = (outcome: ReturnType<typeof useDeviceRegistration>['outcome']) =>
  outcome?.isDone ? registrationMessages[outcome.reply] : 'فعال‌سازی اعلان گوشی ناموفق بود.';

function PhoneNotifications() {
  const registration = useDeviceRegistration();
  const settings = useWrite(() => ({ send: openSystemSettings }), { changesNothing: true });
  return (
    <>
      <Button variant="secondary" label="فعال‌سازی اعلان گوشی" onPress={() => registration.run()} />
      {(registration.isBusy || registration.outcome) && (
        <Text accessibilityLiveRegion="polite" style={textStyles.mutedText}>
          {registration.isBusy ? 'در حال بررسی مجوز…' : registrationMessage(registration.outcome)}
        </Text>
      )}
      <Button variant="ghost" label="تنظیمات اعلان گوشی" onPress={() => settings.run()} />
      {settings.outcome?.error !== undefined && (
        <Notice compact variant="danger" message="باز کردن تنظیمات گوشی ناموفق بود." />
      )}
    </>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  list: { gap: spacing[4], paddingVertical: spacing[5] },
  section: { gap: spacing[4] },
});
