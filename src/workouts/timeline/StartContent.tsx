import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { resolvedIanaTimeZone } from '@/core/calendar/tehranTime';
import { Button, PersianDatePicker } from '@/design';
import { korvantaTokens } from '@/design/tokens';
import { useStartCycle } from '../cycle/cycleWrites';
import { DeedFailure } from '../DeedFailure';
import { DateLine, TimelineHeading } from './TimelineHeading';

/** Begins the plan on a day that the member chooses. */
export function StartContent({ planId, today }: { planId: string; today: string }) {
  const [startDate, setStartDate] = useState(today);
  const { run, isBusy, outcome } = useStartCycle();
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
        loading={isBusy}
        onPress={() => run({ start_date: startDate, timezone: resolvedIanaTimeZone(), workout_plan_id: planId })}
      />
      <DeedFailure fallback="شروع برنامه انجام نشد؛ دوباره تلاش کن." outcome={outcome} />
    </>
  );
}

const styles = StyleSheet.create({ date: { gap: korvantaTokens.spacing[2] } });
