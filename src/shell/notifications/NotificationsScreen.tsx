/*
 * Shows the inbox, the phone's notification settings and the reminder form as one scrolling page.
 * The list's header holds the title and the state of the inbox, and its footer holds everything
 * below the items, because a separate scroll view around the list would compete with its
 * scrolling. The inbox and the preferences are separate queries, so one can be shown while the
 * other has failed. Presses go to the hooks of `notificationQueries`, and their results come back
 * as query data or as an `Outcome` below the button.
 */
import { useRef } from 'react';
import { FlatList, type ScrollView, StyleSheet, Text, View } from 'react-native';
import { Button, Outcome } from '@/design';
import { announce } from '@/design/accessibility/announce';
import { handOverFocus } from '@/design/accessibility/handOverFocus';
import { PageScroller } from '@/design/components/pageScroller';
import { Screen } from '@/design/components/Screen';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { openSystemSettings } from '@/platform/urlOpener';
import { type NotificationInboxPage } from '@/session/communicationApi';
import { OpenedPageHeading } from '../OpenedPageHeading';
import { QueryState } from '../queries/QueryState';
import { useWrite } from '../queries/useWrite';
import { InboxItem } from './InboxItem';
import { useDeviceRegistration, useNotificationInbox, useNotificationPreferences } from './notificationQueries';
import { type NotificationRegistrationOutcome } from './notificationRuntime';
import { ReminderPreferences } from './ReminderPreferences';

/**
 * The footer appears after the first answer or the first failure of the inbox. The reminder
 * settings need data from at least one of the two queries. If both loads fail, the header's error
 * and its retry button therefore stand alone.
 */
export function NotificationsScreen() {
  // `latest` is the query behind the list, and `older` is a mutation that takes the page on screen
  // and continues from its `older_cursor`.
  const { latest: inbox, older } = useNotificationInbox();
  const scroller = useRef<ScrollView>(null);
  const footer = useRef<View>(null);
  const preferences = useNotificationPreferences();
  // Counts as 0 until the inbox has loaded, and the title shows no number for 0.
  const unreadCount = inbox.data?.unread_count ?? 0;
  // Announces the new items, because they are added above the button, where a screen reader user
  // wouldn't notice them.
  const olderLoaded = ({ older_cursor }: NotificationInboxPage) => {
    announce('اعلان‌های قبلی اضافه شد.');
    // The button unmounts after the last page.
    if (!older_cursor) handOverFocus(footer);
  };
  // Shared by both `QueryState` elements, so a retry from either one covers both queries.
  const all = {
    failureMessage: 'دریافت اعلان‌ها ناموفق بود.',
    // Leaves out a query that already has data. If the inbox has loaded and the preferences have
    // failed, only the preferences are requested again.
    onRetry: () => [inbox, preferences].filter(({ data }) => !data).forEach(({ refetch }) => void refetch()),
  };

  return (
    <Screen scroll={false} contentWidth="reading">
      <PageScroller value={scroller}>
        <FlatList
          ref={(list) => {
            // `PageScroller` works with a `ScrollView`, so the one inside the list is taken out
            // here. React calls this with null when the list unmounts, which empties the ref
            // again.
            scroller.current = (list?.getScrollResponder() ?? null) as ScrollView | null;
          }}
          contentContainerStyle={styles.list}
          data={inbox.data?.items}
          keyboardShouldPersistTaps="handled"
          // Otherwise the text fields below the list lose the focus when the keyboard pushes them out of view.
          removeClippedSubviews={false}
          renderItem={({ item }) => <InboxItem item={item} />}
          showsVerticalScrollIndicator={false}
          ListHeaderComponent={
            <View style={styles.section}>
              <OpenedPageHeading title={`اعلان‌ها و یادآوری‌ها${unreadCount > 0 ? ` (${unreadCount})` : ''}`} />
              <QueryState
                {...all}
                notRefreshedMessage={{ offline: 'اتصال اینترنت برقرار نیست؛ اعلان‌های تازه را نمی‌بینی.' }}
                offlineMessage="برای دیدن اعلان‌ها به اینترنت وصل شو."
                placeholder={<Text style={textStyles.mutedText}>در حال دریافت…</Text>}
                query={inbox}
              />
              {inbox.data?.items.length === 0 && <Text style={textStyles.mutedText}>اعلانی وجود ندارد.</Text>}
            </View>
          }
          ListFooterComponent={
            // Waits for the notifications, so that they don't push the footer away from the user's finger.
            inbox.data || inbox.errorUpdateCount > 0 ? (
              <View ref={footer} style={styles.section}>
                {inbox.data?.older_cursor && (
                  <Button
                    variant="secondary"
                    label="اعلان‌های قبلی"
                    loading={older.isPending}
                    onPress={() => older.mutate(inbox.data, { onSuccess: olderLoaded })}
                  />
                )}
                <Outcome
                  compact
                  attempt={older.submittedAt}
                  message={older.isError && 'دریافت اعلان‌های قبلی ناموفق بود.'}
                  variant="danger"
                />
                <PhoneNotifications />
                {(inbox.data || preferences.data) && (
                  <QueryState
                    {...all}
                    offlineMessage="برای دیدن تنظیمات یادآوری به اینترنت وصل شو."
                    query={preferences}
                  >
                    {(saved) => <ReminderPreferences saved={saved} />}
                  </QueryState>
                )}
              </View>
            ) : null
          }
        />
      </PageScroller>
    </Screen>
  );
}

/**
 * These are the replies of a registration that ran to its end, even if the phone wasn't
 * registered. The `Record` type makes a new outcome without a message a type error.
 */
const registrationMessages: Record<NotificationRegistrationOutcome, string> = {
  registered: 'دستگاه برای دریافت اعلان ثبت شد.',
  permission_denied: 'مجوز اعلان داده نشده؛ تنظیمات گوشی را بررسی کن.',
  token_unavailable: 'شناسه اعلان دستگاه دریافت نشد.',
};

/**
 * The registration and the opening of the system settings are two writes, so each keeps its own
 * result below its own button. A denied permission arrives as a reply with `isDone` and gets its
 * message from the table, but is still shown as `danger`. An outcome without `isDone` gets the
 * general failure message.
 */
function PhoneNotifications() {
  const registration = useDeviceRegistration();
  // Only an error gives a message. After a success the user is already looking at the system
  // settings.
  const settings = useWrite(() => ({ send: openSystemSettings }), { changesNothing: true });
  // Undefined until the first attempt has ended, so neither a message nor an attempt is passed on
  // before that.
  const { outcome } = registration;
  return (
    <>
      <Button variant="secondary" label="فعال‌سازی اعلان گوشی" onPress={() => registration.run()} />
      {registration.isBusy && (
        <Text accessibilityLiveRegion="polite" style={textStyles.mutedText}>
          در حال بررسی مجوز…
        </Text>
      )}
      <Outcome
        compact
        attempt={outcome?.at}
        message={outcome && (outcome.isDone ? registrationMessages[outcome.reply] : 'فعال‌سازی اعلان گوشی ناموفق بود.')}
        variant={outcome?.reply === 'registered' ? 'success' : 'danger'}
      />
      <Button variant="ghost" label="تنظیمات اعلان گوشی" onPress={() => settings.run()} />
      <Outcome
        compact
        attempt={settings.outcome?.at}
        message={settings.outcome?.error !== undefined && 'باز کردن تنظیمات گوشی ناموفق بود.'}
        variant="danger"
      />
    </>
  );
}

const { spacing } = korvantaTokens;

/**
 * The list and its sections use the same gap, so the distance between two items equals the one
 * between the parts of the header and the footer.
 */
const styles = StyleSheet.create({
  list: { gap: spacing[4], paddingVertical: spacing[5] },
  section: { gap: spacing[4] },
});
