import { type ReactNode, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { resolvedIanaTimeZone } from '@/core/calendar/tehranTime';
import { Button, CinematicSurface, Notice, PersianDatePicker, SectionHeader } from '@/design';
import { RTL_ROW } from '@/design/text/direction';
import { dottedFacts, unbroken } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { mobileRequestErrorMessage } from '@/shell/connectivity/viewState';
import { type SessionAction, useSessionAction, useStartCycle } from '../cycle/cycleQueries';
import { wholeNumber } from '../plans/wholeNumber';
import { type WorkoutPlan } from '../plans/workoutPlanRecords';
import { workoutTimelinePresentation } from './programTimelinePresentation';
import { type ProgramTimelineSession, type ProgramTimelineWorkout } from './programTimelineRecords';
import { formatWorkoutDate } from './workoutDate';

type WorkoutTimelineCardProps = {
  plan: WorkoutPlan;
  /** The workout part of today's timeline. */
  timeline: ProgramTimelineWorkout;
  /** The member's own date. */
  today: string;
};

/** Where the member stands in the plan today, with what there is to do about it. */
export function WorkoutTimelineCard({ plan, timeline, today }: WorkoutTimelineCardProps) {
  const { state, focusedSession, nextSession } = workoutTimelinePresentation(timeline);
  if (state === 'none') return null;
  const session = focusedSession && {
    key: `${focusedSession.id} ${today}`,
    durationWeeks: plan.plan_duration_weeks,
    session: focusedSession,
    today,
  };
  return (
    <CinematicSurface accent style={styles.card} testID="workout-timeline-card" variant="hero">
      {state === 'ready' && <StartContent key={`${plan.id} ${today}`} planId={plan.id} today={today} />}
      {state === 'scheduled' && <ScheduledContent startDate={timeline.start_date} />}
      {state === 'today' && session && <SessionContent {...session} key={session.key} kind="today" />}
      {state === 'overdue' && session && <SessionContent {...session} key={session.key} kind="overdue" />}
      {state === 'rest' && (
        <Heading title="روز استراحت">
          <NextSession session={nextSession} without="جلسهٔ دیگری برای این برنامه باقی نمانده است." />
        </Heading>
      )}
      {state === 'completed' && (
        <Heading title="تمرین امروز کامل شد">
          <NextSession session={nextSession} without="همهٔ جلسه‌های این برنامه کامل شده‌اند." />
        </Heading>
      )}
      {state === 'legacy' && (
        <Heading title="برنامه فعلی">
          <Text style={textStyles.mutedText}>
            جزئیات روزانهٔ این برنامهٔ قدیمی در دسترس نیست، اما خلاصهٔ هفتگی همچنان فعال است.
          </Text>
        </Heading>
      )}
    </CinematicSurface>
  );
}

type HeadingProps = { title: string; eyebrow?: string; children?: ReactNode };

const Heading = ({ title, eyebrow = 'برنامه تمرینی', children }: HeadingProps) => (
  <View style={styles.heading}>
    <SectionHeader small eyebrow={eyebrow} title={title} />
    {children}
  </View>
);

function NextSession({ session, without }: { session: ProgramTimelineSession | null; without: string }) {
  const text = session
    ? dottedFacts([
        'تمرین بعدی',
        unbroken(`جلسه ${wholeNumber(session.session_number)}`),
        formatWorkoutDate(session.scheduled_date) ?? 'تاریخ نامعتبر',
      ])
    : without;
  return <Text style={textStyles.mutedText}>{text}</Text>;
}

function ScheduledContent({ startDate }: { startDate?: string | null }) {
  return (
    <Heading title="شروع برنامه زمان‌بندی شده است">
      <DateLine date={startDate} label="تاریخ شروع" />
      <Text style={textStyles.mutedText}>با رسیدن تاریخ شروع، وضعیت جلسه‌های برنامه نمایش داده می‌شود.</Text>
    </Heading>
  );
}

function DateLine({ label, date }: { label: string; date?: string | null }) {
  const text = date && formatWorkoutDate(date);
  return text ? <Text style={textStyles.label}>{`${label}: ${text}`}</Text> : null;
}

function StartContent({ planId, today }: { planId: string; today: string }) {
  const [startDate, setStartDate] = useState(today);
  const start = useStartCycle();
  return (
    <>
      <Heading title="برنامه آماده شروع است" />
      <View style={styles.date}>
        <PersianDatePicker
          accessibilityLabel="تاریخ شروع برنامه"
          label="تاریخ شروع"
          onChange={setStartDate}
          testID="workout-start-date"
          value={startDate}
        />
        <DateLine date={startDate} label="تاریخ شروع" />
      </View>
      {start.isError && (
        <Notice
          compact
          message={workoutFailure(start.error, 'شروع برنامه انجام نشد؛ دوباره تلاش کن.')}
          variant="danger"
        />
      )}
      <Button
        label="شروع برنامه"
        loading={start.isPending}
        onPress={() =>
          start.mutate({ start_date: startDate, timezone: resolvedIanaTimeZone(), workout_plan_id: planId })
        }
      />
    </>
  );
}

type SessionContentProps = {
  kind: 'today' | 'overdue';
  session: ProgramTimelineSession;
  durationWeeks: number;
  today: string;
};

function SessionContent({ kind, session, durationWeeks, today }: SessionContentProps) {
  const [newDate, setNewDate] = useState(today);
  const [pressed, setPressed] = useState('');
  const act = useSessionAction();
  const sessionId = session.id;
  const isOverdue = kind === 'overdue';

  /** The actions share one turn; the button that was pressed shows it. */
  const actionButton = (label: string, action: SessionAction) => ({
    label,
    disabled: act.isPending && pressed !== label,
    loading: act.isPending && pressed === label,
    onPress() {
      if (act.isPending) return;
      setPressed(label);
      act.mutate(action);
    },
  });

  return (
    <>
      <Heading
        eyebrow={`هفته ${wholeNumber(session.week_number)} از ${wholeNumber(durationWeeks)}`}
        title={isOverdue ? 'این جلسه عقب افتاده است' : 'تمرین امروز'}
      >
        <Text style={textStyles.mutedText}>
          {dottedFacts([unbroken(`جلسه ${wholeNumber(session.session_number)}`), session.title_fa || session.title_en])}
        </Text>
        {isOverdue && (
          <Text style={[textStyles.text, styles.warning]}>
            {`زمان‌بندی اولیه: ${formatWorkoutDate(session.scheduled_date) ?? 'تاریخ نامعتبر'}`}
          </Text>
        )}
      </Heading>
      {isOverdue ? (
        <Button {...actionButton('انجام امروز', { kind: 'reschedule', sessionId, date: today })} />
      ) : (
        <Button {...actionButton('تکمیل جلسه', { kind: 'complete', sessionId })} />
      )}
      <View style={styles.move}>
        <View style={styles.date}>
          <PersianDatePicker
            accessibilityLabel="تاریخ جدید جلسه"
            label="تاریخ جدید"
            onChange={setNewDate}
            testID="workout-reschedule-date"
            value={newDate}
          />
          <DateLine date={newDate} label="تاریخ جدید" />
        </View>
        <View style={styles.buttons}>
          <Button
            {...actionButton('جابجایی جلسه', { kind: 'reschedule', sessionId, date: newDate })}
            style={styles.button}
            variant="secondary"
          />
          <Button
            {...actionButton('رد کردن جلسه', { kind: 'skip', sessionId })}
            style={styles.button}
            variant="ghost"
          />
        </View>
        {act.isError && (
          <Notice
            compact
            message={workoutFailure(act.error, 'تغییر وضعیت جلسه انجام نشد؛ دوباره تلاش کن.')}
            variant="danger"
          />
        )}
      </View>
    </>
  );
}

const workoutFailure = (error: unknown, fallback: string) =>
  mobileRequestErrorMessage(error, fallback, { audience: 'member', context: 'workout' });

const { colors, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  card: { gap: spacing[4], padding: spacing[4] },
  heading: { gap: spacing[1] },
  date: { gap: spacing[2] },
  warning: { color: colors.amber },
  // Apart from finishing the session.
  move: { borderTopColor: colors.line, borderTopWidth: 1, gap: spacing[4], paddingTop: spacing[4] },
  buttons: { ...RTL_ROW, flexWrap: 'wrap', gap: spacing[2] },
  button: { flexGrow: 1 },
});
