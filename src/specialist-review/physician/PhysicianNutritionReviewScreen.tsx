import { useRouter } from 'expo-router';
import { useEffect, useRef } from 'react';
import { type ScrollView, StyleSheet } from 'react-native';
import { Button, Card, MetricStrip, Notice, PageHeading, SegmentedControl } from '@/design';
import { formatPersianNumber } from '@/design/text/persianNumber';
import { Screen } from '@/design/components/Screen';
import { korvantaTokens } from '@/design/tokens';
import { useAndroidBackHandler } from '@/shell/androidBack';
import { useConnectivityStatus } from '@/shell/connectivity/connectivityMonitor';
import { getMobileViewState } from '@/shell/connectivity/viewState';
import { ConversationPanel } from '@/shell/conversations/ConversationPanel';
import { AccountPrivacyLinks } from '@/shell/member/AccountPrivacyLinks';
import { NotificationsLink } from '@/shell/notifications/NotificationsLink';
import { QueryState } from '@/shell/queries/QueryState';
import { DeskNotice } from './DeskNotice';
import { PhysicianQueue } from './PhysicianQueue';
import { PhysicianReviewDetail } from './PhysicianReviewDetail';
import { type PhysicianDesk, usePhysicianDesk } from './usePhysicianDesk';

const queues = [
  { value: 'pending', label: 'در انتظار' },
  { value: 'claimed', label: 'در بررسی من' },
  { value: 'approved', label: 'تأییدشده' },
] as const;

/** Where a physician works through the nutrition plans that need one. */
export function PhysicianNutritionReviewScreen() {
  const desk = usePhysicianDesk();
  const connectivityStatus = useConnectivityStatus();
  const access = getMobileViewState(desk.access, {
    audience: 'physician',
    connectivityStatus,
    context: 'specialist_review',
  });
  const { notice, review } = desk;

  // A case that has just opened is read from the top, and so is what is said there.
  const page = useRef<ScrollView>(null);
  const textAbove = notice?.place === undefined ? notice?.text : undefined;
  useEffect(() => page.current?.scrollTo({ y: 0, animated: false }), [review]);
  useEffect(() => {
    if (textAbove) page.current?.scrollTo({ y: 0, animated: false });
  }, [textAbove]);

  const isWaiting = access.status === 'loading' || (access.status === 'error' && access.data === undefined);
  return (
    <Screen keyboardFocusAware contentContainerStyle={styles.page} contentWidth="reading" scrollRef={page}>
      {access.status === 'loading' && <NotificationsLink />}
      {isWaiting ? (
        <QueryState
          audience="physician"
          context="specialist_review"
          offlineMessage=""
          placeholder={260}
          query={desk.access}
        />
      ) : (
        <Desk desk={desk} isAccessConfirmed={access.status !== 'offline'} />
      )}
    </Screen>
  );
}

function Desk({ desk, isAccessConfirmed }: { desk: PhysicianDesk; isAccessConfirmed: boolean }) {
  const router = useRouter();
  const { view, queue, detail, review, isOffline, isBusy, notice, close, showQueue } = desk;

  function handleBack() {
    if (review) close();
    else if (router.canGoBack()) router.back();
    else router.replace('/member');
  }
  useAndroidBackHandler(
    'wizard',
    () => {
      close();
      return true;
    },
    review !== undefined,
  );

  return (
    <>
      <Card style={styles.head} variant="hero">
        <PageHeading
          action={<Button label={review ? 'بازگشت به صف' : 'بازگشت'} onPress={handleBack} quiet variant="ghost" />}
          compact={false}
          eyebrow="میز کار پزشک"
          supportingText="آزمایش‌ها، مکمل‌ها و نسخه را در یک پرونده بررسی کن."
          title="صف بررسی برنامه‌های تغذیه"
        />
        <MetricStrip
          items={[
            { label: 'پرونده‌های این صف', value: formatPersianNumber(queue.data?.length ?? 0), accent: colors.aqua },
          ]}
        />
      </Card>
      {isOffline && (
        <Notice message="حالت آفلاین فعال است؛ پرونده‌های ذخیره‌شده فقط برای مشاهده هستند." variant="offline" />
      )}
      {!isAccessConfirmed && (
        <Notice message="اعتبار دسترسی پزشک در شبکه تأیید نشده است؛ عملیات ویرایشی قفل است." variant="offline" />
      )}
      <DeskNotice notice={notice} />
      {review ? (
        <QueryState
          audience="physician"
          context="specialist_review"
          offlineMessage="جزئیات این پرونده در حافظهٔ فعلی نیست."
          placeholder={260}
          query={detail}
        >
          {(plan) => (
            <>
              {/* By its review, which stays the same when an edit gives the plan a new revision. */}
              <ConversationPanel kind="nutrition" reviewId={review.review_id} />
              <PhysicianReviewDetail key={review.review_id} desk={desk} plan={plan} review={review} />
            </>
          )}
        </QueryState>
      ) : (
        <>
          <SegmentedControl
            accessibilityLabel="صف‌های پزشک"
            disabled={isBusy}
            onChange={showQueue}
            options={queues}
            selectedValue={view}
          />
          <PhysicianQueue {...desk} />
        </>
      )}
      <AccountPrivacyLinks />
    </>
  );
}

const { colors, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  page: { gap: spacing[4], paddingVertical: spacing[5] },
  head: { gap: spacing[4] },
});
