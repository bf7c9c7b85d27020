/*
 * Renders the controls for one workout session, either due today or overdue. The buttons are built
 * by `stepButton`, which hands a `CycleStep` to the shared `steps.take` and derives the spinner
 * and the disabled state from the step being taken. The only local state is the date picked for a
 * move. Failures aren't shown here; the surrounding card reports them from the same `steps`.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button, PersianDatePicker } from '@/design';
import { RTL_ROW } from '@/design/text/direction';
import { dottedFacts, unbroken } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type CycleStep, type CycleSteps } from '../cycle/useCycleStep';
import { wholeNumber } from '../plans/wholeNumber';
import { type ProgramTimelineSession } from './programTimelineRecords';
import { DateLine, TimelineHeading } from './TimelineHeading';
import { formatWorkoutDate } from './workoutDate';

type SessionContentProps = {
  kind: 'today' | 'overdue';
  session: ProgramTimelineSession;
  /**
   * The plan's length, used as the second figure in the "week x of y" line.
   */
  durationWeeks: number;
  /**
   * Both the picker's first value and the target date of the button that does an overdue session
   * today.
   */
  today: string;
  steps: CycleSteps;
};

/**
 * Shows today's session with a button to complete it, or an overdue session with a button to do it today. Both can be
 * moved to another day or skipped.
 */
export function SessionContent({ kind, session, durationWeeks, today, steps }: SessionContentProps) {
  // `today` only seeds the state when the component mounts; a later value would not change the
  // picked date. The card therefore puts the day in this component's key, so a new day mounts it
  // afresh.
  const [newDate, setNewDate] = useState(today);
  const sessionId = session.id;
  const isOverdue = kind === 'overdue';

  /** Only one step runs at a time: its button shows a spinner, the others are disabled. */
  const stepButton = (step: CycleStep) => ({
    label: step.label,
    disabled: steps.isBusy && steps.taking !== step.label,
    loading: steps.taking === step.label,
    // The label doubles as the step's identity in `steps.taking`. An overdue session has two
    // buttons of kind `reschedule`, so their labels must differ, or both would show the spinner.
    onPress: () => steps.take(step),
  });

  // Doing an overdue session today is a reschedule to `today`, not a completion. The move button
  // sends the same kind of step with the picked date instead. The heading uses the English title
  // if the Persian one is empty, and an overdue session whose original date can't be formatted
  // gets a text saying so.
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
        <Button {...stepButton({ label: 'انجام امروز', kind: 'reschedule', sessionId, date: today })} />
      ) : (
        <Button {...stepButton({ label: 'تکمیل جلسه', kind: 'complete', sessionId })} />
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
            {...stepButton({ label: 'جابجایی جلسه', kind: 'reschedule', sessionId, date: newDate })}
            style={styles.button}
            variant="secondary"
          />
          <Button
            {...stepButton({ label: 'رد کردن جلسه', kind: 'skip', sessionId })}
            style={styles.button}
            variant="ghost"
          />
        </View>
      </View>
    </>
  );
}

const { colors, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  date: { gap: spacing[2] },
  warning: { color: colors.amber },
  // A line between the main button and the options to move or skip the session.
  move: { borderTopColor: colors.line, borderTopWidth: 1, gap: spacing[4], paddingTop: spacing[4] },
  buttons: { ...RTL_ROW, flexWrap: 'wrap', gap: spacing[2] },
  button: { flexGrow: 1 },
});
