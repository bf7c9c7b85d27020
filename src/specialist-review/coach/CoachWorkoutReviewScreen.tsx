import { useRouter } from 'expo-router';
import { StyleSheet } from 'react-native';
import { Button, Notice, PageHeading, SegmentedControl } from '@/design';
import { Screen } from '@/design/components/Screen';
import { korvantaTokens } from '@/design/tokens';
import { useAndroidBackHandler } from '@/shell/androidBack';
import { ConversationPanel } from '@/shell/conversations/ConversationPanel';
import { AccountPrivacyLinks } from '@/shell/member/AccountPrivacyLinks';
import { NotificationsLink } from '@/shell/notifications/NotificationsLink';
import { QueryState } from '@/shell/queries/QueryState';
import { CoachQueue } from './CoachQueue';
import { CoachReviewDetail } from './CoachReviewDetail';
import { ReviewLeaseCard } from './ReviewLeaseCard';
import { useCoachDesk } from './useCoachDesk';

const queues = [
  { value: 'pending', label: 'در انتظار بررسی' },
  { value: 'mine', label: 'در حال بررسی من' },
  { value: 'approved', label: 'تأییدشده' },
] as const;

/** Where a coach works through the workout plans that wait for a review. */
export function CoachWorkoutReviewScreen() {
  const router = useRouter();
  const desk = useCoachDesk();
  const { view, detail, review, draft, isOffline, isBusy, notice, hasOpenCase, close, showQueue } = desk;

  function goBack() {
    if (hasOpenCase) close();
    else if (router.canGoBack()) router.back();
    else router.replace('/member');
  }
  useAndroidBackHandler('wizard', () => {
    goBack();
    return true;
  });

  return (
    <Screen keyboardFocusAware contentContainerStyle={styles.page} contentWidth="reading">
      <NotificationsLink />
      <PageHeading
        action={<Button label="بازگشت" onPress={goBack} variant="ghost" />}
        eyebrow="میز کار مربی"
        supportingText="نسخه اولیه فعال می‌ماند تا نسخه تو با اعتبارسنجی کامل تأیید شود."
        title="بازبینی برنامه‌های تمرینی"
      />
      <ReviewLeaseCard leaseExpiresAt={review?.lease_expires_at ?? null} />
      {isOffline && <Notice message="حالت آفلاین فعال است؛ پرونده‌ها فقط برای مشاهده هستند." variant="offline" />}
      {notice && <Notice message={notice.text} variant={notice.kind} />}
      <SegmentedControl
        accessibilityLabel="صف‌های بازبینی"
        disabled={isBusy}
        onChange={showQueue}
        options={queues}
        selectedValue={view}
      />
      {hasOpenCase ? (
        <QueryState
          audience="coach"
          context="specialist_review"
          offlineMessage="جزئیات این پرونده در حافظهٔ فعلی نیست."
          placeholder={240}
          query={detail}
        >
          {(shown) => (
            <>
              <ConversationPanel key={shown.id} kind="workout" reviewId={shown.id} />
              {draft && <CoachReviewDetail key={`case ${shown.id}`} desk={desk} draft={draft} review={shown} />}
            </>
          )}
        </QueryState>
      ) : (
        <CoachQueue {...desk} />
      )}
      <AccountPrivacyLinks />
    </Screen>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({ page: { gap: spacing[4], paddingVertical: spacing[5] } });
