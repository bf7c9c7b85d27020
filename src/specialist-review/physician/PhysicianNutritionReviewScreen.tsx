/*
 * Builds the physician's page: a heading, notices about connection and access, and below them
 * either the queue or the opened case. The desk hook supplies the state, and its `item` is the
 * switch between the two. Access is settled first: while it loads, or if it failed with no data at
 * hand, only the state of that query shows and the desk is not mounted. The button in the heading
 * and Android's back button both follow the desk's state, each through its own handler.
 */
import { BackHandler, StyleSheet } from 'react-native';
import { Button, Card, MetricStrip, Notice, PageHeading, SegmentedControl } from '@/design';
import { formatPersianNumber } from '@/design/text/persianNumber';
import { korvantaTokens } from '@/design/tokens';
import { useAndroidBackHandler } from '@/shell/androidBack';
import { useConnectivityStatus } from '@/shell/connectivity/connectivityMonitor';
import { getMobileViewState } from '@/shell/connectivity/viewState';
import { NotificationsLink } from '@/shell/notifications/NotificationsLink';
import { actionAtTop } from '@/shell/OpenedPageHeading';
import { QueryState } from '@/shell/queries/QueryState';
import { DeskPage, useDeskBack } from '../desk/DeskPage';
import { OpenCase } from '../desk/OpenCase';
import { PhysicianQueue } from './PhysicianQueue';
import { PhysicianReviewDetail } from './PhysicianReviewDetail';
import { type PhysicianDesk, usePhysicianDesk } from './usePhysicianDesk';

/**
 * `as const` keeps the values as literal types. They go unchanged to `showQueue` and come back as
 * `desk.view`, where the queue list compares them with `approved`.
 */
const queues = [
  { value: 'pending', label: 'در انتظار' },
  { value: 'claimed', label: 'در بررسی من' },
  { value: 'approved', label: 'تأییدشده' },
] as const;

/** The physician's desk, for reviewing nutrition plans. */
export function PhysicianNutritionReviewScreen() {
  const desk = usePhysicianDesk();
  const connectivityStatus = useConnectivityStatus();
  const access = getMobileViewState(desk.access, {
    audience: 'physician',
    connectivityStatus,
  });
  // An error with earlier data at hand does not count as a failure, so the desk stays up on that
  // data. Without data, the error state takes its place and the notifications link goes too.
  const hasFailed = access.status === 'error' && access.data === undefined;
  return (
    <DeskPage notice={desk.notice}>
      {!hasFailed && <NotificationsLink />}
      {hasFailed || access.status === 'loading' ? (
        <QueryState audience="physician" offlineMessage="" placeholder={260} query={desk.access} />
      ) : (
        <Desk desk={desk} isAccessConfirmed={access.status !== 'offline'} />
      )}
    </DeskPage>
  );
}

function Desk({ desk, isAccessConfirmed }: { desk: PhysicianDesk; isAccessConfirmed: boolean }) {
  const { view, queue, detail, id, item, isOffline, isBusy, showQueue } = desk;
  const goBack = useDeskBack(desk);
  // Without a previous page, Android's back button exits the app instead of opening the member area, which could start
  // the onboarding.
  const pressBack = useDeskBack(desk, BackHandler.exitApp);
  // Returning true marks the press as handled, so that the default back action does not follow
  // `pressBack`.
  useAndroidBackHandler('wizard', () => {
    pressBack();
    return true;
  });

  // The two offline notices have separate sources, the desk and the access check, and can show
  // together. The queue's count reads 0 until its data is there. `key={id}` gives each case a
  // fresh view, so the selected section and unfolded cards do not carry over to another one.
  return (
    <>
      <Card style={styles.head} variant="hero">
        <PageHeading
          action={<Button label={item ? 'بازگشت به صف' : 'بازگشت'} onPress={goBack} quiet variant="ghost" />}
          compact={false}
          eyebrow="میز کار پزشک"
          style={actionAtTop}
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
      {item ? (
        <OpenCase key={id} audience="physician" kind="nutrition" query={detail}>
          {(plan) => <PhysicianReviewDetail desk={desk} plan={plan} review={item} />}
        </OpenCase>
      ) : (
        <>
          <SegmentedControl
            accessibilityLabel="صف‌های پزشک"
            disabled={isBusy}
            onChange={showQueue}
            options={queues}
            selectedValue={view}
          />
          <PhysicianQueue desk={desk} />
        </>
      )}
    </>
  );
}

const { colors, spacing } = korvantaTokens;

const styles = StyleSheet.create({ head: { gap: spacing[4] } });
