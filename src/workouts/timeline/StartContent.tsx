/*
 * Lets the member pick a start date and starts the plan with it through `steps.take`. The picker
 * and the line below it show the same local state.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { resolvedIanaTimeZone } from '@/core/calendar/tehranTime';
import { Button, PersianDatePicker } from '@/design';
import { korvantaTokens } from '@/design/tokens';
import { type CycleSteps } from '../cycle/useCycleStep';
import { DateLine, TimelineHeading } from './TimelineHeading';

type StartContentProps = { planId: string; today: string; steps: CycleSteps };

/** Starts the plan on a day that the member chooses. */
export function StartContent({ planId, today, steps }: StartContentProps) {
  // `today` counts only at mount. The card keys this component by plan and day, so a change of
  // either one resets the picked date.
  const [startDate, setStartDate] = useState(today);
  // Rebuilt on each render, so a press sends the date picked last.
  const start = { start_date: startDate, timezone: resolvedIanaTimeZone(), workout_plan_id: planId };
  return (
    <>
      <TimelineHeading title="برنامه آماده شروع است" />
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
      <Button
        label="شروع برنامه"
        loading={steps.isBusy}
        onPress={() => steps.take({ label: 'شروع برنامه', kind: 'start', start })}
      />
    </>
  );
}

const styles = StyleSheet.create({ date: { gap: korvantaTokens.spacing[2] } });
