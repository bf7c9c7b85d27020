/*
 * Compares calorie intake with the target over a period. The summary figures come ready from the
 * nutrition record, the chart draws target and actual as two series, and a box below spells out
 * one day. That day is the one selected in the chart or, with no selection, the latest day that
 * isn't in the future. The selection belongs to the caller, so a press in the chart travels up
 * through `onSelectDay` and comes back as `selectedDay`.
 */
import { View } from 'react-native';
import { Card } from '@/design';
import { CardHeading, PageText } from '../PageText';
import { DefinitionCard } from './DefinitionCard';
import { detailStyles } from './detailStyles';
import { progressCopy, progressPresentationCopy } from './progressCopy';
import { calorieSeries } from './progressPresentation';
import { type ProgressContext, type ProgressNutritionDay, type ProgressNutritionSummary } from './progressRecords';
import { type FeatureLanguage, progressCount, progressDate, progressNumber, progressQuantity } from './progressTexts';
import { Statistics } from './Statistics';
import { TrendChart } from './TrendChart';

type CalorieDetailsProps = {
  nutrition: ProgressNutritionSummary;
  context: ProgressContext;
  language: FeatureLanguage;
  /**
   * An index into `nutrition.series`; null means nothing was selected yet.
   */
  selectedDay: number | null;
  onSelectDay: (index: number) => void;
};

export function CalorieDetails({ nutrition, context, language, selectedDay, onSelectDay }: CalorieDetailsProps) {
  const copy = progressCopy[language];
  const { caloriesTitle, averageDifference } = progressPresentationCopy[language];
  const { series, logged_days, elapsed_days, adherent_days, average_difference_kcal } = nutrition;
  // The series can run past today, so its last entry may be a day that hasn't come. In a week of
  // seven days in date order whose fourth day is today, this gives 3. The search relies on that
  // order.
  const latest = series.findLastIndex(({ date }) => date <= context.today);
  // If all days lie after today, `latest` is -1 and `Math.max` turns it into the first day. An
  // empty series gives undefined, and the box is then left out.
  const shown = series[selectedDay ?? Math.max(0, latest)];
  return (
    <Card style={detailStyles.card}>
      <CardHeading>{caloriesTitle}</CardHeading>
      <Statistics
        items={[{ label: copy.coverage, value: progressCount(logged_days, elapsed_days, language, 'days') }]}
      />
      <Statistics
        items={[
          { label: copy.alignment, value: progressNumber(adherent_days, language) },
          { label: averageDifference, value: progressQuantity(average_difference_kcal, 'kcal', language, true) },
        ]}
      />
      <TrendChart
        labels={[copy.target, copy.actual]}
        language={language}
        onSelect={onSelectDay}
        series={calorieSeries(nutrition)}
        timeZone={context.timezone}
        unit="kcal"
      />
      {shown && <DayBox day={shown} language={language} timeZone={context.timezone} />}
      <DefinitionCard language={language} texts={[copy.nutritionRule]} />
    </Card>
  );
}

type DayBoxProps = { day: ProgressNutritionDay; language: FeatureLanguage; timeZone: string };

/**
 * Target and intake can be missing independently, and each gets its own wording. The difference
 * needs both: an intake of 1800 against a target of 2000 gives -200, formatted with the signed
 * option. The loose `== null` checks treat null and undefined alike but let 0 count as a real
 * value.
 */
function DayBox({ day, language, timeZone }: DayBoxProps) {
  const { date, target_kcal: target, actual_kcal: actual, in_progress, logging_state } = day;
  const copy = progressCopy[language];
  const energy = (value: number, signed = false) => progressQuantity(value, 'kcal', language, signed);
  // Used only if there is no intake figure. It tells a log that couldn't be used apart from a day
  // with no log.
  const missing = logging_state === 'invalid' ? copy.invalidIntake : copy.noIntake;
  return (
    <View aria-live="polite" style={detailStyles.box}>
      <PageText as="name">
        {progressDate(date, language, timeZone)}
        {in_progress && ` · ${copy.inProgress}`}
      </PageText>
      <PageText as="mutedText">{`${copy.target}: ${target == null ? copy.missingTarget : energy(target)}`}</PageText>
      <PageText as="mutedText">{actual == null ? missing : `${copy.actual}: ${energy(actual)}`}</PageText>
      {target != null && actual != null && <PageText as="name">{energy(actual - target, true)}</PageText>}
    </View>
  );
}
