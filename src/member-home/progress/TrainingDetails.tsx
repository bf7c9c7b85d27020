/*
 * Shows how the member's training went in the period: figures for completion and adherence, a pair
 * of bars for each week, counts of sessions that didn't go as planned, and the rule behind the
 * numbers. The summary supplies the totals ready-made, and just the bar heights are worked out
 * here. The weekly chart is drawn if any sessions were planned, and a message stands in for it
 * otherwise, while the other parts remain.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { Card } from '@/design';
import { TextIcon } from '@/design/components/AppIcon';
import { getRowDirectionStyle, LTR_LAYOUT, RTL_MARK } from '@/design/text/direction';
import { useDirection } from '@/design/text/pageDirection';
import { korvantaTokens } from '@/design/tokens';
import { CardHeading, PageText } from '../PageText';
import { DefinitionCard } from './DefinitionCard';
import { detailStyles } from './detailStyles';
import { progressCopy, progressPresentationCopy, selfReportedProgressLabels } from './progressCopy';
import { type ProgressTrainingSummary, type ProgressTrainingWeek } from './progressRecords';
import { type FeatureLanguage, progressCount, progressDate, progressNumber } from './progressTexts';
import { Statistics } from './Statistics';

type TrainingDetailsProps = { training: ProgressTrainingSummary; language: FeatureLanguage; timeZone: string };

export function TrainingDetails({ training, language, timeZone }: TrainingDetailsProps) {
  const copy = progressCopy[language];
  const terms = progressPresentationCopy[language];
  // What the member reported is optional. Without it, the definition card contains the rule alone.
  const { completed_sessions, due_sessions, adherence_percent, self_reported_cycle_progress: reported } = training;
  const row = getRowDirectionStyle(useDirection());
  // `as const` keeps each pair a tuple, so the label stays a string and the count a number when
  // they are taken apart below.
  const moved = [
    [terms.skipped, training.skipped_sessions],
    [terms.rescheduled, training.rescheduled_sessions],
    [terms.overdue, training.overdue_sessions],
  ] as const;
  // The loose comparison with null also covers undefined, so missing adherence gives a dash while
  // a real 0 is shown as 0%.
  return (
    <Card style={detailStyles.card}>
      <CardHeading>{copy.training}</CardHeading>
      <Statistics
        items={[
          { label: terms.completed, value: progressCount(completed_sessions, due_sessions, language, 'sessions') },
          {
            label: terms.adherence,
            value: adherence_percent == null ? '—' : `${progressNumber(adherence_percent, language)}%`,
          },
        ]}
      />
      {training.planned_sessions ? (
        <Weeks language={language} timeZone={timeZone} weeks={training.weeks} />
      ) : (
        <PageText as="mutedText">{copy.noTraining}</PageText>
      )}
      <View style={[styles.moved, row]}>
        {moved.map(([label, count]) => (
          <PageText key={label} as="mutedText">
            {`${label} ${progressNumber(count, language)}`}
          </PageText>
        ))}
      </View>
      <DefinitionCard
        language={language}
        texts={[
          copy.trainingRule,
          ...(reported ? [`${copy.selfReported}: ${selfReportedProgressLabels[language][reported]}`] : []),
        ]}
      />
    </Card>
  );
}

/**
 * Weeks are keyed by their start date, so no two may share one.
 */
type WeeksProps = { weeks: ProgressTrainingWeek[]; language: FeatureLanguage; timeZone: string };

/**
 * Draws planned and completed sessions side by side for each week, in a strip that scrolls when
 * there are many. The legend stands outside the strip, so it stays in view and follows the page's
 * direction, unlike the weeks.
 */
function Weeks({ weeks, language, timeZone }: WeeksProps) {
  const { planned: plannedLabel, completed: completedLabel } = progressPresentationCopy[language];
  // One scale for both bars of all weeks, so heights can be compared across the chart. Completed
  // counts are included because they may exceed the planned ones: with 4 planned and 5 completed
  // as the highest, the bars are 100 and 125 high. The 1 prevents a division by zero when every
  // count is 0, and gives a finite result for an empty list.
  const most = Math.max(1, ...weeks.flatMap(({ planned, completed }) => [planned, completed]));
  const row = getRowDirectionStyle(useDirection());
  return (
    <View style={styles.chart}>
      <ScrollView horizontal showsHorizontalScrollIndicator={false} style={styles.strip}>
        <View style={styles.weeks}>
          {weeks.map(({ start_date, planned, completed }) => {
            const date = progressDate(start_date, language, timeZone);
            // The same formatted counts serve the caption and the spoken label.
            const [plannedText, completedText] = [planned, completed].map((count) => progressNumber(count, language));
            // A screen reader gets the week as one image. Its label names both counts, which the
            // short caption doesn't: for 3 of 4 sessions that is just 3 / 4, completed first.
            return (
              <View
                key={start_date}
                accessible
                accessibilityLabel={`${date}: ${plannedLabel} ${plannedText}, ${completedLabel} ${completedText}`}
                role="img"
                style={styles.week}
              >
                <View style={styles.bars}>
                  <View style={[styles.bar, { height: (BARS * planned) / most }]} />
                  <View style={[styles.bar, styles.completed, { height: (BARS * completed) / most }]} />
                </View>
                <PageText as="text">{`${language === 'fa' ? RTL_MARK : ''}${completedText} / ${plannedText}`}</PageText>
                <PageText as="label">{date}</PageText>
              </View>
            );
          })}
        </View>
      </ScrollView>
      <View style={[styles.legend, row]}>
        <PageText as="label">
          <TextIcon name="dot" /> {plannedLabel}
        </PageText>
        <PageText as="label" style={styles.completedLabel}>
          <TextIcon name="dot" /> {completedLabel}
        </PageText>
      </View>
    </View>
  );
}

const { colors, radii, spacing } = korvantaTokens;

/**
 * The height of the tallest bar. The box around the bars is 1 higher, because its bottom border
 * takes up part of its height.
 */
const BARS = 125;

/**
 * Bars stand on the bottom border through `alignItems`, so weeks with different heights share a
 * baseline.
 */
const styles = StyleSheet.create({
  chart: { gap: spacing[3] },
  strip: { flexGrow: 0 },
  // Time runs from left to right in both languages.
  weeks: { ...LTR_LAYOUT, flexDirection: 'row', gap: spacing[4] },
  week: { alignItems: 'center' },
  bars: {
    alignItems: 'flex-end',
    borderBottomColor: colors.line,
    borderBottomWidth: 1,
    flexDirection: 'row',
    gap: spacing[1],
    height: BARS + 1,
    justifyContent: 'center',
    marginBottom: spacing[1],
    minWidth: 64,
  },
  bar: {
    backgroundColor: colors.line,
    borderTopLeftRadius: radii.small / 2,
    borderTopRightRadius: radii.small / 2,
    width: 18,
  },
  completed: { backgroundColor: colors.aqua },
  completedLabel: { color: colors.aqua },
  legend: { flexWrap: 'wrap', gap: spacing[4] },
  moved: { columnGap: spacing[4], flexWrap: 'wrap' },
});
