import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button, PersianDatePicker } from '@/design';
import { RTL_ROW } from '@/design/text/direction';
import { dottedFacts, unbroken } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type SessionAction, useSessionAction } from '../cycle/cycleWrites';
import { DeedFailure } from '../DeedFailure';
import { wholeNumber } from '../plans/wholeNumber';
import { type ProgramTimelineSession } from './programTimelineRecords';
import { DateLine, TimelineHeading } from './TimelineHeading';
import { formatWorkoutDate } from './workoutDate';

type SessionContentProps = {
  kind: 'today' | 'overdue';
  session: ProgramTimelineSession;
  durationWeeks: number;
  today: string;
};

/** The session that is due or late: done, moved or skipped. */
export function SessionContent({ kind, session, durationWeeks, today }: SessionContentProps) {
  const [newDate, setNewDate] = useState(today);
  const { run, running, isBusy, outcome } = useSessionAction();
  const sessionId = session.id;
  const isOverdue = kind === 'overdue';

  /** The actions share one turn; the button that was pressed shows it. */
  const actionButton = (label: string, action: SessionAction) => ({
    label,
    disabled: isBusy && running?.label !== label,
    loading: running?.label === label,
    onPress: () => run({ label, ...action }),
  });

  return (
    <>
      <TimelineHeading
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
      </TimelineHeading>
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
        <DeedFailure fallback="تغییر وضعیت جلسه انجام نشد؛ دوباره تلاش کن." outcome={outcome} />
      </View>
    </>
  );
}

const { colors, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  date: { gap: spacing[2] },
  warning: { color: colors.amber },
  // Apart from finishing the session.
  move: { borderTopColor: colors.line, borderTopWidth: 1, gap: spacing[4], paddingTop: spacing[4] },
  buttons: { ...RTL_ROW, flexWrap: 'wrap', gap: spacing[2] },
  button: { flexGrow: 1 },
});
