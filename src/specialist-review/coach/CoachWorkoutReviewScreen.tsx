/*
 * Puts the coach's desk together: the heading, the lease card, notices, the choice of queue, and
 * below them either the queue or the open case. `useCoachDesk` holds the state, and its `id`
 * decides which of the two is shown. The same desk object goes to both, so a case opened in the
 * queue appears here without any navigation code.
 */
import { Button, Notice, PageHeading, SegmentedControl } from '@/design';
import { useAndroidBackHandler } from '@/shell/androidBack';
import { NotificationsLink } from '@/shell/notifications/NotificationsLink';
import { actionAtTop } from '@/shell/OpenedPageHeading';
import { DeskPage, useDeskBack } from '../desk/DeskPage';
import { OpenCase } from '../desk/OpenCase';
import { CoachQueue } from './CoachQueue';
import { CoachReviewDetail } from './CoachReviewDetail';
import { ReviewLeaseCard } from './ReviewLeaseCard';
import { useCoachDesk } from './useCoachDesk';

const queues = [
  { value: 'pending', label: 'در انتظار بررسی' },
  { value: 'mine', label: 'در حال بررسی من' },
  { value: 'approved', label: 'تأییدشده' },
] as const;

/** The coach's desk, for reviewing workout plans. */
export function CoachWorkoutReviewScreen() {
  const desk = useCoachDesk();
  const { id, view, detail, review, isOffline, isBusy, notice, claimFailure, showQueue } = desk;
  const goBack = useDeskBack(desk);
  // The Android back button does the same as the button in the heading. Returning true marks the
  // press as handled, so the system doesn't act on it as well.
  useAndroidBackHandler('wizard', () => {
    goBack();
    return true;
  });

  // The key gives another case a new component tree, so an open picker or a discard counter is not
  // carried over. Without a case the lease card gets null. The queues can't be switched while the
  // desk is busy.
  return (
    <DeskPage notice={notice}>
      <NotificationsLink />
      <PageHeading
        action={<Button label="بازگشت" onPress={goBack} variant="ghost" />}
        eyebrow="میز کار مربی"
        style={actionAtTop}
        supportingText="نسخه اولیه فعال می‌ماند تا نسخه تو با اعتبارسنجی کامل تأیید شود."
        title="بازبینی برنامه‌های تمرینی"
      />
      <ReviewLeaseCard leaseExpiresAt={review?.lease_expires_at ?? null} />
      {isOffline && <Notice message="حالت آفلاین فعال است؛ پرونده‌ها فقط برای مشاهده هستند." variant="offline" />}
      {claimFailure && <Notice message={claimFailure} variant="danger" />}
      <SegmentedControl
        accessibilityLabel="صف‌های بازبینی"
        disabled={isBusy}
        onChange={showQueue}
        options={queues}
        selectedValue={view}
      />
      {id === null ? (
        <CoachQueue desk={desk} />
      ) : (
        <OpenCase key={id} audience="coach" kind="workout" query={detail}>
          {(shown) => <CoachReviewDetail desk={desk} review={shown} />}
        </OpenCase>
      )}
    </DeskPage>
  );
}
