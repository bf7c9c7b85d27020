import { useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Badge, Card, Outcome, SectionHeader } from '@/design';
import { CellRows } from '@/design/components/CellRows';
import { choice } from '@/design/components/choice';
import { ChoiceCell } from '@/design/components/ChoiceCells';
import { useScrollAnchor } from '@/design/components/scrollAnchor';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type DailyCheckInStatus } from '@/food-log/dailyTrackingRecords';
import { useNutritionTrackingApi } from '../nutritionTrackingApi';
import { useDayWrite } from './useLogWrite';

const options: { value: DailyCheckInStatus; label: string }[] = [
  { value: 'on_plan', label: 'طبق برنامه' },
  { value: 'mostly_on_plan', label: 'تقریباً طبق برنامه' },
  { value: 'off_plan', label: 'خارج از برنامه' },
  { value: 'not_recorded', label: 'ثبت نمی‌کنم' },
];

type DailyCheckInProps = { date: string; status: DailyCheckInStatus };

/** Asks the member how closely they followed the plan today. */
export function DailyCheckIn({ date, status }: DailyCheckInProps) {
  const api = useNutritionTrackingApi();
  const card = useRef<View>(null);
  const { hold } = useScrollAnchor(card);
  const { failure, isBusy, isRunning, run } = useDayWrite(date, async (chosen: DailyCheckInStatus) => {
    const day = await api.saveDailyCheckIn({ entry_date: date, status: chosen });
    // Keeps this card in place on screen, because the answer "on plan" adds meals to the list above it.
    hold();
    return day;
  });
  const { group, option, isSelected } = choice({
    accessibilityLabel: 'وضعیت امروز',
    actsAtOnce: true,
    disabled: isBusy,
    onChange: run,
    options,
    // Pressing "on plan" again may log planned meals that are still missing.
    repeatable: true,
    selectedValue: status,
  });
  return (
    <Card style={styles.card}>
      <SectionHeader
        eyebrow="آخرین مرحله امروز"
        small
        title="وضعیت امروز را ثبت کن"
        trailing={<Badge label="اختیاری" tone="quiet" />}
      />
      <View {...group} ref={card}>
        <CellRows
          cells={options.map((each) => (
            <ChoiceCell key={each.value} {...option(each)} isSelected={isSelected(each.value)} label={each.label} />
          ))}
          columns={2}
          fontSize={textStyles.text.fontSize}
          gap={spacing[2]}
          inset={spacing[2] + 1}
          texts={options.map(({ label }) => label)}
        />
      </View>
      {isRunning && <Text style={textStyles.mutedText}>در حال ثبت…</Text>}
      <Outcome compact {...failure} variant="danger" />
    </Card>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({ card: { gap: spacing[4] } });
